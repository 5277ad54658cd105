namespace TavinWendle;

/// <summary>
/// While the player has a crystal in hand, all cells glow that take it, most those where it helps most, and on the best of them stands a
/// shadow of what it makes there; with John, those whose piece he can lift; with lightning, those where something is in the way, or all that it can strike.
/// </summary>
internal sealed class BoosterGuide(GameBoardRenderer board)
{
    public void Hide() => board.TutorialCellsController!.ClearAllCrystalCells();

    public void Show(Piece? inHand)
    {
        Hide();
        if (GameManager.Instance.MissionController.Status == MissionStatus.Success)
        {
            return;
        }
        List<CellPoint> cells = inHand?.CurrentType switch
        {
            PieceType.Crystal => FindBest(CellsForCrystal()),
            PieceType.Helicopter => board.FindCellsFor(inHand),
            PieceType.Saw => FindObstacles(board.FindCellsFor(inHand)),
            _ => [],
        };
        cells.ForEach(cell => board.TutorialCellsController!.HighlightCrystalCell(cell, isFaint: false));
        if (inHand?.CurrentType == PieceType.Crystal && cells.Count > 0)
        {
            board.FindCellsFor(inHand).ForEach(cell => board.TutorialCellsController!.HighlightCrystalCell(cell, isFaint: true));
            board.TutorialCellsController!.ShowOutcome(cells[0], FindOutcome(cells[0]));
        }
    }

    /// <summary>The cells on which a crystal makes the biggest piece. The one that scores most is the first.</summary>
    public List<CellPoint> FindBest(List<CellPoint> cells)
    {
        List<(CellPoint Point, List<PieceType> Made, int Score)> merges =
            [.. cells.Select(FindMergesOfCrystal).Where(static merge => merge.Made.Count > 0).OrderByDescending(static merge => merge.Score)];
        PieceType best = PieceTypeUtils.APieces.LastOrDefault(piece => merges.Exists(merge => merge.Made[^1] == piece), merges.LastOrDefault().Made?[^1] ?? PieceType.None);
        return merges.FindAll(merge => merge.Made[^1] == best).ConvertAll(static merge => merge.Point);
    }

    /// <summary>What a crystal makes on this cell; where nothing merges, it stays what it is.</summary>
    public PieceType FindOutcome(CellPoint cell) => FindMergesOfCrystal(cell).Made.LastOrDefault(PieceType.Crystal);

    private List<CellPoint> FindObstacles(List<CellPoint> cells) =>
        cells.FindAll(cell => LightingLogicBehaviour.IsInTheWay(board.CurrentGameBoard, cell)) is { Count: > 0 } obstacles ? obstacles : cells;

    // While the player is being shown a good place, that one is the best.
    private List<CellPoint> CellsForCrystal() =>
        (board.CurrentGameBoard.Level.LevelConfig.FantomHintDef is not null
        && Scene.Find<FantomHintGameBoardEntityView>()?.FantomHintData is { IsUsed: false } hint
            ? [hint.Point]
            : board.LogicProcessor.FindAllCellsWithType(PieceType.Free)).FindAll(cell => !board.CurrentGameBoard.IsCellLocked(cell));

    /// <summary>The new pieces of the whole chain.</summary>
    private (CellPoint Point, List<PieceType> Made, int Score) FindMergesOfCrystal(CellPoint point)
    {
        GameBoard field = board.CurrentGameBoard;
        if (!board.LogicProcessor.IsCanMatchUsingCrystalAtPoint(point, field.LogicMatrix, field.ModifiersMatrix, field.Souls))
        {
            return (point, [], 0);
        }
        board.LogicProcessor.FindBestMatchForCrystal(point, board.LogicProcessor.LogicMatrix, board.LogicProcessor.Souls, out int score, out _, out List<MatchStepDef> merges);
        return (point, merges.ConvertAll(static merge => merge.newPiece), score);
    }
}
