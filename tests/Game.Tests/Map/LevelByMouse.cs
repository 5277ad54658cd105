namespace TavinWendle.Tests.Map;

/// <summary>The level in the picture, played with the mouse: every second piece is dragged, the others go by a click on their cell.</summary>
internal sealed class LevelByMouse(HeadlessGame game) : LevelInPlay
{
    // A dragged piece hangs above the pointer.
    private const float HangsAbove = 0.455f;

    private readonly Mouse m_mouse = new(game);
    private int m_drops;

    public override GameBoard Board => GameManager.Instance.GameBoard;

    /// <summary>The next move can be made.</summary>
    public bool IsAtRest =>
        InputController.Instance.InputEnabled
        && GameManager.Instance.MissionController.Status == MissionStatus.InProgress
        && Board.GameBoardRenderer!.CurrentlyPlaingAnimationsCount == 0
        && NextPiece is not null;

    public override void Drop(CellPoint cell)
    {
        if (m_drops++ % 2 == 0)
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

    public override void ThrowAwayNextPiece() => Assert.Fail($"there is no room for {NextPiece?.CurrentType}");

    protected override void Tap(CellPoint cell) => m_mouse.Click(PlaceOf(cell), $"cell {cell}");

    private void Drag(RegionForPiece from, CellPoint cell)
    {
        float height = from.GetContainedPiece()!.GetHeight();
        m_mouse.Drag(from.Host.Position, PlaceOf(cell) - new Vector3(0, height * HangsAbove, 0), from.Host.Path);
    }

    private Vector3 PlaceOf(CellPoint cell) => new(Board.GameBoardRenderer!.GetCellWorldPositionInUnits(cell), 0);
}
