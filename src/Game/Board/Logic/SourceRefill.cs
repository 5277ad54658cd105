namespace TavinWendle;

/// <summary>After a move the place that the piece came from is refilled, and the sources open or close.</summary>
internal sealed class SourceRefill(LogicProcessor rules)
{
    public void ProcessRespawnUpdate(StepDef stepDef, bool isWin, bool levitation)
    {
        if (stepDef.IsSubStep)
        {
            return;
        }
        if (isWin)
        {
            rules.CurrentStepFlags = rules.CurrentStepFlags.Add(StepFlags.SkipSpawnNewPieceInRespawn);
        }
        PieceDragSource source = stepDef.PieceDragSourceDef.Id;
        EventDispatcher.Instance.Raise(new LogicStepUpdateRespawnEvent { LevitationStarted = levitation, PieceSource = source });
        RefillSource(stepDef, levitation);
        if (levitation && source != PieceDragSource.RespawnLevitation)
        {
            EmptyRespawn(preserveQueue: true);
        }
        if (levitation)
        {
            ToggleSources(false, [PieceDragSource.Storage, PieceDragSource.Helipad, PieceDragSource.Respawn, PieceDragSource.Inventory]);
            EventDispatcher.Instance.Raise(new StartPieceLevitation());
        }
        else
        {
            ToggleSources(true, [PieceDragSource.Storage, PieceDragSource.Helipad, PieceDragSource.Inventory]);
        }
    }

    private void RefillSource(StepDef stepDef, bool levitation)
    {
        EventDispatcher events = EventDispatcher.Instance;
        int tag = stepDef.PieceDragSourceDef.Tag;
        switch (stepDef.PieceDragSourceDef.Id)
        {
            case PieceDragSource.Storage:
                events.Raise(new CleanStorageEvent());
                SelectSource(PieceDragSource.Respawn);
                break;
            case PieceDragSource.Respawn or PieceDragSource.RespawnLevitation:
                RefillRespawn(stepDef.StepPieceType, levitation);
                break;
            case PieceDragSource.Shop:
                events.Raise(new UpdateItemShopEvent { PieceType = stepDef.StepPieceType });
                break;
            case PieceDragSource.Helipad when stepDef.StepPieceType == PieceType.Helicopter:
                SelectSource(PieceDragSource.Helipad);
                break;
            case PieceDragSource.Helipad:
                events.Raise(new UpdateHelipadPieceEvent { Tag = tag });
                SelectSource(PieceDragSource.Respawn);
                break;
            case PieceDragSource.Inventory:
                events.Raise(new UpdateInventoryPieceEvent { Tag = tag });
                SelectSource(PieceDragSource.Respawn);
                break;
        }
    }

    private void RefillRespawn(PieceType placed, bool levitation)
    {
        if (BoostersUtils.IsBooster(placed))
        {
            return;
        }
        bool dropsQueue = rules.CurrentStepFlags.Has(StepFlags.SkipSpawnNewPieceInRespawnAndNotPreserveQueue);
        if (dropsQueue || rules.CurrentStepFlags.Has(StepFlags.SkipSpawnNewPieceInRespawn))
        {
            EmptyRespawn(!dropsQueue);
        }
        else if (levitation)
        {
            EmptyRespawn(preserveQueue: false);
        }
        else
        {
            EventDispatcher.Instance.Raise(new UpdateRespawnPieceEvent { Matrix = rules.LogicMatrix, ModifiersMatrix = rules.ModifiersMatrix, Souls = rules.Souls });
        }
    }

    private void EmptyRespawn(bool preserveQueue) =>
        EventDispatcher.Instance.Raise(new RespawnSetNoneEvent { PreserveQueue = preserveQueue, Souls = rules.Souls });

    private static void SelectSource(PieceDragSource source) => EventDispatcher.Instance.Raise(new SelectPieceInRegionEvent { Source = source });

    private static void ToggleSources(bool enabled, HashSet<PieceDragSource> sources) =>
        EventDispatcher.Instance.Raise(new ToggleRegionsForPieceEvent { Enabled = enabled, Animated = !enabled, Sources = sources });
}
