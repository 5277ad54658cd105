using static TavinWendle.PieceKinds;

namespace TavinWendle;

/// <summary>What the dropped piece does first: it acts as a booster, or it is placed.</summary>
internal sealed class Placement(LogicProcessor rules)
{
    /// <summary>The booster that this step has used.</summary>
    public PieceType UsedBooster { get; private set; }

    public void Begin() => UsedBooster = PieceType.None;

    public void ProcessBoosters(StepDef stepDef)
    {
        if (stepDef.Point is not { } point)
        {
            return;
        }
        foreach (IBoosterBehaviour booster in rules.BoosterBehaviours)
        {
            if (!booster.TryUseBooster(rules, stepDef.StepPieceType, stepDef.PieceDragSourceDef, point))
            {
                continue;
            }
            UsedBooster = booster.BoosterType;
            if (rules.MergesOfStep is [GameBoardAnimationMatch first, ..])
            {
                first.StartedByBooster = UsedBooster;
            }
            return;
        }
    }

    public void ProcessPlacePiece(StepDef stepDef)
    {
        if (stepDef.Point is not { } point || stepDef.StepPieceType == PieceType.None || UsedBooster != PieceType.None)
        {
            return;
        }
        PieceDragSource source = stepDef.PieceDragSourceDef.Id;
        if (!TryToPlaceWalkingOrTeleportingPiece(stepDef.StepPieceType, source, point))
        {
            PlaceCommonPiece(stepDef.StepPieceType, source, point);
        }
    }

    public bool TryToPlaceWalkingOrTeleportingPiece(PieceType pieceType, PieceDragSource pieceDragSource, CellPoint point)
    {
        if (BehaviourOf(pieceType) != PieceBehaviour.Walking)
        {
            return false;
        }
        rules.LogicMatrix[point.x, point.y] = pieceType;
        rules.RenameSoulKeyByDependency(SoulDependency.Piece, pieceDragSource, point);
        EventDispatcher.Instance.Raise(new PieceBuildedEvent(pieceType, null, pieceDragSource, point, 0));
        rules.AddAnimationToQueue(new GameBoardAnimationSpawn { PieceType = pieceType, Point = point, Skin = rules.CurrentStepDef.StepPieceSkinIndex });
        return true;
    }

    public void PlaceCommonPiece(PieceType pieceType, PieceDragSource pieceDragSource, CellPoint point)
    {
        if (pieceDragSource == PieceDragSource.OpenChest || Piece.IsPieceIsBooster(pieceType) || Piece.IsPieceIsComplex(pieceType))
        {
            return;
        }
        rules.LogicMatrix[point.x, point.y] = pieceType;
        rules.RenameSoulKeyByDependency(SoulDependency.Piece, pieceDragSource, point);
        rules.PlacePieceAndCheckMatches(pieceType, pieceDragSource, point, false);
    }
}
