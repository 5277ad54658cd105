namespace TavinWendle;

/// <summary>While the player has a crystal in hand, the cells glow where it helps most; with John, those whose piece he can lift.</summary>
internal sealed class BoosterGuide(GameBoardRenderer board)
{
    public void Hide() => board.TutorialCellsController!.ClearAllCrystalCells();

    public void Show(Piece? inHand)
    {
        Hide();
        List<CellPoint> cells = inHand?.CurrentType switch
        {
            PieceType.Crystal => FindBest(CellsForCrystal().FindAll(cell => !board.CurrentGameBoard.IsCellLocked(cell))),
            PieceType.Helicopter => board.FindCellsFor(inHand),
            _ => [],
        };
        cells.ForEach(board.TutorialCellsController!.HighlightCrystalCell);
    }

    /// <summary>Those of the cells on which a crystal makes what a goal still asks for, else the biggest piece.</summary>
    public List<CellPoint> FindBest(List<CellPoint> cells)
    {
        List<(CellPoint Point, List<PieceType> Made)> merges =
            [.. cells.Select(cell => (cell, FindMergesOfCrystal(cell))).Where(static merge => merge.Item2.Count > 0)];
        List<string?> goals = GameManager.Instance.MissionController.GetAllMissionsWithFilter(null)
            .FindAll(static goal => goal.GetStatus() == MissionStatus.InProgress).ConvertAll(static goal => goal.Name);
        if (merges.FindAll(merge => merge.Made.Exists(piece => goals.Contains($"{MissionName.Build}_{piece}"))) is { Count: > 0 } wanted)
        {
            merges = wanted;
        }
        PieceType best = PieceTypeUtils.APieces.LastOrDefault(piece => merges.Exists(merge => merge.Made[^1] == piece), merges.LastOrDefault().Made?[^1] ?? PieceType.None);
        return merges.FindAll(merge => merge.Made[^1] == best).ConvertAll(static merge => merge.Point);
    }

    // While the player is being shown a good place, only that one is lit.
    private List<CellPoint> CellsForCrystal() =>
        board.CurrentGameBoard.Level.LevelConfig.FantomHintDef is not null
        && Scene.Find<FantomHintGameBoardEntityView>()?.FantomHintData is { IsUsed: false } hint
            ? [hint.Point]
            : board.LogicProcessor.FindAllCellsWithType(PieceType.Free);

    /// <summary>The new pieces of the whole chain.</summary>
    private List<PieceType> FindMergesOfCrystal(CellPoint point)
    {
        GameBoard field = board.CurrentGameBoard;
        if (!board.LogicProcessor.IsCanMatchUsingCrystalAtPoint(point, field.LogicMatrix, field.ModifiersMatrix, field.Souls))
        {
            return [];
        }
        board.LogicProcessor.FindBestMatchForCrystal(point, board.LogicProcessor.LogicMatrix, board.LogicProcessor.Souls, out _, out _, out List<MatchStepDef> merges);
        return merges.ConvertAll(static merge => merge.newPiece);
    }
}
