using static TavinWendle.PieceKinds;

namespace TavinWendle;

// What the dropped piece does first: it acts as a booster, or it is placed.
public partial class LogicProcessor
{
    public virtual void ProcessBoosters(StepDef stepDef)
    {
        if (stepDef.Point is not { } point)
        {
            return;
        }
        foreach (IBoosterBehaviour booster in m_boosterBehaviours)
        {
            if (!booster.TryUseBooster(this, stepDef.StepPieceType, stepDef.PieceDragSourceDef, point))
            {
                continue;
            }
            m_isUsedBooster = true;
            m_lastUsedBooster = booster.BoosterType;
            if (m_matchAnimations is [GameBoardAnimationMatch first, ..])
            {
                first.StartedByBooster = m_lastUsedBooster;
            }
            m_isSawUsedDuringStep |= m_lastUsedBooster == PieceType.Saw;
            return;
        }
    }

    public virtual void ProcessPlacePiece(StepDef stepDef)
    {
        if (stepDef.Point is not { } point || stepDef.StepPieceType == PieceType.None || m_isUsedBooster)
        {
            return;
        }
        PieceDragSource source = stepDef.PieceDragSourceDef.Id;
        if (!TryToPlaceWalkingOrTeleportingPiece(stepDef.StepPieceType, source, point))
        {
            PlaceCommonPiece(stepDef.StepPieceType, source, point);
        }
    }

    /// <summary>A man is set down and never merges on arrival. Answers false for every other piece.</summary>
    public bool TryToPlaceWalkingOrTeleportingPiece(PieceType pieceType, PieceDragSource pieceDragSource, CellPoint point)
    {
        if (BehaviourOf(pieceType) != PieceBehaviour.Walking)
        {
            return false;
        }
        LogicMatrix[point.x, point.y] = pieceType;
        RenameSoulKeyByDependency(SoulDependency.Piece, pieceDragSource, point);
        EventDispatcher.Instance.Raise(new PieceBuildedEvent(pieceType, null, pieceDragSource, point, 0));
        AddAnimationToQueue(new GameBoardAnimationSpawn { PieceType = pieceType, Point = point, Skin = CurrentStepDef.StepPieceSkinIndex });
        return true;
    }

    public void PlaceCommonPiece(PieceType pieceType, PieceDragSource pieceDragSource, CellPoint point)
    {
        if (pieceDragSource == PieceDragSource.OpenChest || Piece.IsPieceIsBooster(pieceType) || Piece.IsPieceIsComplex(pieceType))
        {
            return;
        }
        LogicMatrix[point.x, point.y] = pieceType;
        RenameSoulKeyByDependency(SoulDependency.Piece, pieceDragSource, point);
        PlacePieceAndCheckMatches(pieceType, pieceDragSource, point, false);
    }
}
