namespace TavinWendle;

// What the parts of a step do. Each has a class of its own.
public partial class LogicProcessor
{
    public virtual void ProcessBoosters(StepDef stepDef) => m_placement.ProcessBoosters(stepDef);

    public virtual void ProcessPlacePiece(StepDef stepDef) => m_placement.ProcessPlacePiece(stepDef);

    /// <summary>A troll is set down and never merges on arrival. Answers false for every other piece.</summary>
    public bool TryToPlaceWalkingOrTeleportingPiece(PieceType pieceType, PieceDragSource pieceDragSource, CellPoint point) =>
        m_placement.TryToPlaceWalkingOrTeleportingPiece(pieceType, pieceDragSource, point);

    public void PlaceCommonPiece(PieceType pieceType, PieceDragSource pieceDragSource, CellPoint point) =>
        m_placement.PlaceCommonPiece(pieceType, pieceDragSource, point);

    /// <summary>Takes the defused bombs off the board. They count on the live board, while the step runs on copies.</summary>
    public virtual void ProcessBombs() => m_bombs.ProcessBombs();

    /// <summary>Decides whether a merge of this step floats, and announces all others.</summary>
    public virtual void ProcessMatchLevitation(StepDef stepDef, out bool levitation, out bool isWin) =>
        m_levitation.ProcessMatchLevitation(stepDef, out levitation, out isWin);

    /// <summary>The piece that floats, and the cell on which it lands by itself.</summary>
    public (PieceType Type, CellPoint Home)? FloatingPiece => m_levitation.Floating;

    /// <summary>Lifts the piece of a merge. Called again when a cell beside it becomes free in the same step.</summary>
    public void ProcessLevitation(int indexOfMatchWithLevitation, bool currentLevitation) =>
        m_levitation.ProcessLevitation(indexOfMatchWithLevitation, currentLevitation);

    /// <summary>Puts the lifted piece back, because the move wins.</summary>
    public void ResetLevitation(int indexOfMatchWithLevitation, bool currentLevitation) =>
        m_levitation.ResetLevitation(indexOfMatchWithLevitation, currentLevitation);

    public virtual void ProcessRespawnUpdate(StepDef stepDef, bool isWin, bool levitation) =>
        m_refill.ProcessRespawnUpdate(stepDef, isWin, levitation);

    /// <summary>The cargo of the merged pieces; without any, what the new piece drops, and coins for every piece beyond three.</summary>
    public List<BonusDef> GetBonusesForMatch(MatchStepDef match) => m_prizes.GetBonusesForMatch(match);

    /// <summary>The reward for so many merges in one chain.</summary>
    public List<BonusDef> GetBonusesForSuperMatch(int count) => m_prizes.GetBonusesForSuperMatch(count);

    /// <summary>The cargo that the piece with this soul carries.</summary>
    public List<BonusDef>? GetBonusForSoul(PieceSoul? soul) => m_prizes.GetBonusForSoul(soul);

    public List<BonusDef>? GetBonusForSoul(CellPoint point) => m_prizes.GetBonusForSoul(point);
}
