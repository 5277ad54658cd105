namespace TavinWendle;

/// <summary>Ways to go on that the player buys after a loss.</summary>
internal sealed class Rescue(GameBoard board)
{
    private const float SecondsBeforeClearing = 0.5f;
    private const float SecondsBetweenClearedPieces = 0.4f;

    /// <summary>The cheapest pieces go first.</summary>
    private static readonly PieceType[] s_clearedFirst =
    [
        PieceType.A1, PieceType.B2, PieceType.A2, PieceType.A3, PieceType.A4, PieceType.B3, PieceType.A5,
        PieceType.A6, PieceType.B4, PieceType.A7, PieceType.A8, PieceType.B5, PieceType.A9, PieceType.A10,
    ];

    public Dictionary<TimeBombBuffSoul, CellPoint> GetDetonatedBombs()
    {
        // Souls of one class are equal, but each bomb must have its own entry.
        Dictionary<TimeBombBuffSoul, CellPoint> bombs = new(ReferenceEqualityComparer.Instance);
        for (int x = 0; x < board.LogicMatrix.GetLength(0); x++)
        {
            for (int y = 0; y < board.LogicMatrix.GetLength(1); y++)
            {
                CellPoint cell = new(x, y);
                if (board.GetSoulForCellPoint(cell)?.GetSoulForType<TimeBombBuffSoul>() is { } bomb && bomb.IsReadyToDetonate())
                {
                    bombs.Add(bomb, cell);
                }
            }
        }
        return bombs;
    }

    public void DefuseBombs()
    {
        Dictionary<TimeBombBuffSoul, CellPoint> bombs = GetDetonatedBombs();
        if (bombs.Count == 0)
        {
            Log.Warning("nothing to defuse");
            return;
        }
        CellPoint cell = bombs.Values.First();
        if (board.Respawn?.GetContainedPieceType() == PieceType.Saw)
        {
            board.ForcedPlacePiece(PieceType.Saw, new PieceDragSourceDef(PieceDragSource.Respawn, 0), cell);
            return;
        }
        InventoryItem slot = board.GetInventoryItem(PieceType.Saw)!;
        slot.Use();
        board.ForcedPlacePiece(PieceType.Saw, new PieceDragSourceDef(PieceDragSource.Inventory, 0), cell);
        EventDispatcher.Instance.Raise(new UpdateInventoryPieceEvent { Tag = slot.Tag });
        slot.IsBlocked = slot.IsBlocked;
    }

    public void ClearSomePieces()
    {
        IDisposable clearing = board.HoldInput();
        List<CellPoint> cells = ChoosePiecesToClear(GameData.Instanse.InfiniteGameRemoveCount).Shuffle(RandomUtils.Rand);
        foreach (CellPoint cell in cells)
        {
            board.TakePieceOff(cell);
        }
        for (int i = 0; i < cells.Count; i++)
        {
            board.GameBoardRenderer?.RemovePieceFromBoardAnimated(
                cells[i], SecondsBeforeClearing + (SecondsBetweenClearedPieces * i), i == cells.Count - 1 ? Finish : null);
        }
        if (cells.Count > 0)
        {
            LevelUtils.SaveCurrentLevelProgress(true);
        }
        if (cells.Count == 0 || board.GameBoardRenderer is null)
        {
            Finish();
        }

        void Finish()
        {
            clearing.Dispose();
            board.CheckAndProcessSituationOnField();
        }
    }

    private List<CellPoint> ChoosePiecesToClear(int count)
    {
        List<CellPoint> cells = [];
        foreach (PieceType type in s_clearedFirst)
        {
            cells.AddRange(board.LogicProcessor.FindAllCellWithObjectOfType(type, board.LogicMatrix).Take(count - cells.Count));
        }
        return cells;
    }
}
