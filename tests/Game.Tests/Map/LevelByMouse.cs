namespace TavinWendle.Tests.Map;

/// <summary>
/// The level in the picture, played with the mouse: one piece is dragged to its cell, the next one goes by a click there.
/// </summary>
internal sealed class LevelByMouse(HeadlessGame game) : LevelInPlay
{
    // A dragged piece hangs above the pointer by this share of its height.
    private const float HangsAbove = 0.455f;

    private readonly Mouse m_mouse = new(game);
    private bool m_isDragged;

    public override GameBoard Board => GameManager.Instance.GameBoard;

    public bool IsAnythingMoving => View.CurrentlyPlaingAnimationsCount > 0;

    /// <summary>Nothing keeps the player from the next move, though something may still move. A piece that floats is put down even after the last move.</summary>
    public bool CanMove =>
        InputController.Instance.InputEnabled
        && DialogsController.Instance.GetCountDialogs() == 0
        && (GameManager.Instance.MissionController.Status == MissionStatus.InProgress || IsFloating)
        && NextPiece is not null
        && Board.GetLockedCellsCount() < Board.LogicMatrix.Length;

    private GameBoardRenderer View => Board.GameBoardRenderer!;

    /// <summary>The picture shows the pieces that the rules know.</summary>
    public void CheckPieces()
    {
        foreach (CellPoint cell in BoardCells.Of(Board.LogicMatrix))
        {
            PieceType? piece = Board.GetPieceAtCell(cell) is not (PieceType.Free or PieceType.Wall) and var known ? known : null;
            Assert.Equal((cell, piece), (cell, View.GetPieceAt(cell)?.CurrentType));
        }
    }

    /// <summary>Once all that flies has landed, every counter shows what it counts.</summary>
    public static void CheckCounters()
    {
        foreach (TargetUIObject counter in Scene.FindAll<TargetUIObject>())
        {
            Mission goal = counter.GetCurrentMission()!;
            string value = counter.MissionName == MissionName.MovesLimit
                ? $"{goal.CurrentValue}"
                : counter.CreateTextForProgressbar(goal.CurrentValue, goal.TargetValue);
            Assert.Equal((goal.Name, value), (goal.Name, counter.Text.Value));
        }
        int toCome = Bonus.OnTheirWay(CurrencyType.Coin) + GameManager.Instance.CoinsOfWin;
        Assert.Equal($"{CurrencyHelper.GetResourceAmount(CurrencyType.Coin) - toCome}", Scene.Find<GamePlayTopPanelCoins>()!.GetComponent<Text>()!.Value);
    }

    public override void Drop(CellPoint cell)
    {
        m_isDragged = !m_isDragged;
        if (m_isDragged)
        {
            Drag(Board.Respawn!, cell);
        }
        else
        {
            Tap(cell);
        }
    }

    public override void DropStored(CellPoint cell) => Drag(Board.Storage!, cell);

    public override void Store() => m_mouse.Click(Board.Storage!);

    public override void ThrowAwayNextPiece() => Assert.Fail($"there is no room for {NextPiece?.CurrentType}, and the level goes on");

    protected override void Tap(CellPoint cell) => m_mouse.Click(PlaceOf(cell), $"cell {cell}");

    private void Drag(RegionForPiece from, CellPoint cell)
    {
        float height = from.GetContainedPiece()!.GetHeight();
        m_mouse.Drag(from.Host.Position, PlaceOf(cell) - new Vector3(0, height * HangsAbove, 0));
    }

    private Vector3 PlaceOf(CellPoint cell) => new(View.GetCellWorldPositionInUnits(cell), 0);
}
