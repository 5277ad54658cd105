namespace TavinWendle;

/// <summary>Lifts the fog around merges, around raised pieces and where lightning strikes.</summary>
public class FogCellModifierLogicBehaviour : ILogicBehaviour
{
    public virtual void ProcessStep(LogicProcessor logicProcessor, StepDef stepDef, bool levitation)
    {
        if (stepDef.PieceDragSourceDef.Id == PieceDragSource.OpenChest || logicProcessor.ModifiersMatrix is not { } modifiers)
        {
            return;
        }
        HashSet<CellPoint> cleared = [];
        foreach (CellPoint cell in FindRevealed(logicProcessor, stepDef))
        {
            if (modifiers[cell.x, cell.y].Has(CellModifierType.FogOfWar))
            {
                modifiers[cell.x, cell.y] = modifiers[cell.x, cell.y].Remove(CellModifierType.FogOfWar);
                cleared.Add(cell);
            }
        }
        if (cleared.Count > 0)
        {
            logicProcessor.AddAnimationToQueue(new GameBoardClearFogAnimation().Init(
                new GameBoardClearFogAnimationData { Points = cleared }));
        }
    }

    private static List<CellPoint> FindRevealed(LogicProcessor logicProcessor, StepDef stepDef)
    {
        List<CellPoint> revealed = [];
        if (stepDef.StepPieceType == PieceType.Saw && stepDef.Point is { } struck)
        {
            AddWithNeighbours(struck);
        }
        foreach (MatchStepDef match in logicProcessor.CurrentStepMatches)
        {
            revealed.Add(match.matchPoint);
            foreach (CellPoint cell in match.matchedPieces.Keys)
            {
                revealed.AddRange(logicProcessor.GetCellsNearPoint(cell));
            }
            revealed.AddRange(logicProcessor.GetCellsNearPoint(match.matchPoint));
        }
        logicProcessor.CurrentStepUpgradedPieces.ForEach(AddWithNeighbours);
        return revealed;

        void AddWithNeighbours(CellPoint cell)
        {
            revealed.Add(cell);
            revealed.AddRange(logicProcessor.GetCellsNearPoint(cell));
        }
    }
}
