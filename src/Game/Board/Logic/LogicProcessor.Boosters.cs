namespace TavinWendle;

// Where boosters can be used.
public partial class LogicProcessor
{
    /// <summary>Has the board a behaviour for this booster? The cell does not matter.</summary>
    public bool IsCanUseBoosterAtPoint(PieceType boosterType, CellPoint point) =>
        BoostersUtils.IsBooster(boosterType) && GetBoosterBehaviourByType(boosterType) is not null;

    public bool IsCanUseSawAtCell(CellPoint point, PieceType[,] matrix, CellModifierType[,] modifiersMatrix, Dictionary<object, PieceSoul> souls) =>
        m_saw.IsCanUseSawAtCell(point, matrix, modifiersMatrix, souls);

    /// <summary>What the saw can hit on a cell, the topmost first.</summary>
    public List<ISawUsable> GetSortedISawUsablesInCell(CellPoint point, Dictionary<object, PieceSoul>? souls = null) =>
        m_saw.GetSortedISawUsablesInCell(point, souls);

    public bool IsPlayerCanUseSaw(
        PieceType[,]? matrix = null, CellModifierType[,]? modifiersMatrix = null, Dictionary<object, PieceSoul>? souls = null) =>
        m_saw.IsPlayerCanUseSaw(matrix, modifiersMatrix, souls);

    public PieceType FindBestMatchForCrystal(CellPoint point, PieceType[,]? matrix, Dictionary<object, PieceSoul>? souls) =>
        m_crystals.FindBestMatchForCrystal(point, matrix, souls);

    public PieceType FindBestMatchForCrystal(
        CellPoint point, PieceType[,]? matrix, Dictionary<object, PieceSoul>? souls,
        out int score, out PieceType finalPieceType, out List<MatchStepDef> listOfMatchSteps) =>
        m_crystals.FindBestMatchForCrystal(point, matrix, souls, out score, out finalPieceType, out listOfMatchSteps);

    /// <summary>The types beside a cell, each once, in the order in which they are met.</summary>
    public List<PieceType> GetNeighborsTypes(CellPoint point, bool skipWallAndFree, PieceType[,]? matrix) =>
        m_crystals.GetNeighborsTypes(point, skipWallAndFree, matrix);

    /// <summary>Would a crystal merge on this cell? The answer is kept until the step ends.</summary>
    public bool IsCanMatchUsingCrystalAtPoint(
        CellPoint point, PieceType[,]? matrix = null, CellModifierType[,]? modifiersMatrix = null, Dictionary<object, PieceSoul>? souls = null) =>
        m_crystals.IsCanMatchUsingCrystalAtPoint(point, matrix, modifiersMatrix, souls);

    /// <summary>Would a crystal merge on any free cell?</summary>
    public bool IsPlayerCanUseCrystal(
        PieceType[,]? matrix = null, CellModifierType[,]? modifiersMatrix = null, Dictionary<object, PieceSoul>? souls = null) =>
        m_crystals.IsPlayerCanUseCrystal(matrix, modifiersMatrix, souls);

    /// <summary>The board has changed since somebody asked: a hint, or the player with a crystal in his hand.</summary>
    internal void ForgetCrystalPoints()
    {
        CrystalPointsCache.Clear();
        TargetCrystalMatchDef.Clear();
    }
}
