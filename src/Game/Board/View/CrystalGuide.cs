namespace TavinWendle;

/// <summary>While the player drags a crystal, the cells glow where it merges best.</summary>
internal sealed class CrystalGuide(GameBoardRenderer board)
{
    public void Hide() => board.TutorialCellsController!.ClearAllCrystalCells();

    public void Show(Piece? dragged)
    {
        if (dragged is not { CurrentType: PieceType.Crystal })
        {
            Hide();
            return;
        }
        List<(PieceType Result, CellPoint Point)> merges = [];
        foreach (CellPoint point in CellsForCrystal())
        {
            if (!board.CurrentGameBoard.IsCellLocked(point) && BestMergeOfCrystal(point) is var result and not PieceType.None)
            {
                merges.Add((result, point));
            }
        }
        if (merges.Count == 0)
        {
            return;
        }
        PieceType best = PieceTypeUtils.APieces.LastOrDefault(piece => merges.Exists(merge => merge.Result == piece), merges[^1].Result);
        foreach ((PieceType result, CellPoint point) in merges)
        {
            if (result == best)
            {
                board.TutorialCellsController!.HighlightCrystalCell(point);
            }
        }
    }

    // While the player is being shown a good place, only that one is lit.
    private List<CellPoint> CellsForCrystal() =>
        board.CurrentGameBoard.Level.LevelConfig.FantomHintDef is not null
        && Scene.Find<FantomHintGameBoardEntityView>()?.FantomHintData is { IsUsed: false } hint
            ? [hint.Point]
            : board.LogicProcessor.FindAllCellsWithType(PieceType.Free);

    private PieceType BestMergeOfCrystal(CellPoint point)
    {
        GameBoard field = board.CurrentGameBoard;
        board.LogicProcessor.FindBestMatchForCrystal(point, board.LogicProcessor.LogicMatrix, board.LogicProcessor.Souls, out _, out PieceType result, out _);
        return result != PieceType.None && board.LogicProcessor.IsCanMatchUsingCrystalAtPoint(point, field.LogicMatrix, field.ModifiersMatrix, field.Souls)
            ? result
            : PieceType.None;
    }
}
