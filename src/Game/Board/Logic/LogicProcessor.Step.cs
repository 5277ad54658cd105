namespace TavinWendle;

// The order in which everything on the board acts in one step.
public partial class LogicProcessor
{
    /// <summary>Runs a step and those that follow from it. The board gets new copies of its own fields.</summary>
    public void Step(StepDef stepDef, ref PieceType[,] logicMatrix, ref CellModifierType[,] modifiersMatrix, ref Dictionary<object, PieceSoul> souls)
    {
        Records.Forget();
        StepDef? next = stepDef;
        while (next is not null)
        {
            StepOnce(next, ref logicMatrix, ref modifiersMatrix, ref souls);
            next = TakeNextStep();
        }
        IsStepInProgress = false;
    }

    private void StepOnce(StepDef stepDef, ref PieceType[,] logicMatrix, ref CellModifierType[,] modifiersMatrix, ref Dictionary<object, PieceSoul> souls)
    {
        Begin(stepDef, logicMatrix, modifiersMatrix, souls);
        PieceType[,] before = Copy(logicMatrix);
        EventDispatcher.Instance.Raise(new LogicStepStartEvent { CurrentLogicProcessor = this });
        LogStepStart(stepDef);

        ProcessBoosters(stepDef);
        ProcessPlacePiece(stepDef);
        ProcessBombs();
        m_complexPieceSpawnerLogicBehaviour.ProcessStep(this, stepDef, false);
        bool isSaw = stepDef.StepPieceType == PieceType.Saw && m_placement.UsedBooster != PieceType.Saw;
        PieceDragSource source = stepDef.PieceDragSourceDef.Id;
        ProcessWalkingPiecesBlock(stepDef.Point, source, isSaw);
        if (!stepDef.IsSubStep && m_gameBoardRenderer is not null)
        {
            ForeseenField = new FieldState(Copy(LogicMatrix), Souls.Clone());
        }
        ProcessTeleportingPieces(source);
        FogLogicBehaviour.ProcessStep(this, stepDef, false);

        ProcessMatchLevitation(stepDef, out bool levitation, out bool isWin);
        if (CanMenWalk(stepDef, levitation))
        {
            ProcessWalkingPiecesMove(stepDef.Point, source);
        }
        GrowingPiecesLogicBehaviour.ProcessStep(this, stepDef, levitation);
        SwarmLogicBehaviour.ProcessStep(this, stepDef, levitation);
        SpawnerLogicBehaviour.ProcessStep(this, stepDef, levitation);
        m_blizzardLogicBehaviour.ProcessStep(this, stepDef, levitation);
        GboxLogicBehaviour.ProcessStep(this, stepDef, levitation);
        FieldRewardBehaviour.ProcessStep(this, stepDef, levitation);
        m_carouselLogicBehaviour.ProcessStep(this, stepDef, levitation);

        if (levitation && !isWin && IsWonWith([], DiffLogicMatrix(before, LogicMatrix)))
        {
            isWin = true;
            ResetLevitation(IndexOfMatchWithLevitation, false);
            levitation = false;
            IsWinOnCurrentStep = true;
        }
        if (isWin)
        {
            m_winStepLogicBehaviour.ProcessStep(this, stepDef, levitation);
        }
        EventDispatcher.Instance.Raise(new BonusesDroppedEvent { Bonuses = CurrentStepBonuses });
        ProcessRespawnUpdate(stepDef, isWin, levitation);
        ForgetCrystalPoints();

        EventDispatcher.Instance.Raise(new LogicStepStopEvent { CurrentLogicProcessor = this });
        m_endOfStepLogicBehaviour.ProcessStep(this, stepDef, levitation);
        if (m_stepsQueue.Count == 0)
        {
            AnimateAll(false, null);
        }

        logicMatrix = Copy(LogicMatrix);
        modifiersMatrix = Copy(ModifiersMatrix);
        souls = Souls.Clone();
        IsAheadOfBoard = false;
        CheckGameBoardEntities();
        LogStepStop(stepDef);
        if (!stepDef.IsSubStep)
        {
            FinishMove(stepDef, levitation);
        }
        m_fantomHintLogicBehaviour.ProcessStep(this, stepDef, levitation);
        EventDispatcher.Instance.Raise(new LogicStepFinalEvent { CurrentLogicProcessor = this });
    }

    private void Begin(StepDef stepDef, PieceType[,] logicMatrix, CellModifierType[,] modifiersMatrix, Dictionary<object, PieceSoul> souls)
    {
        IsStepInProgress = true;
        StepCounter++;
        if (!stepDef.IsSubStep)
        {
            m_subStepIndex = 0;
        }
        CurrentStepDef = stepDef;
        IsChestUnlocked = false;
        CurrentStepDropPoint = stepDef.Point ?? throw new ArgumentException("a step needs a cell", nameof(stepDef));
        IndexOfMatchWithLevitation = 0;
        CurrentStepPieceDragSourceDef = stepDef.PieceDragSourceDef;
        IsUsedBoosterOnPreviousMove = m_placement.UsedBooster != PieceType.None;
        m_placement.Begin();
        ForgetCrystalPoints();
        m_stepFlags = stepDef.StepStepFlags;
        MergesOfStep.Clear();
        m_currentStepLog.Clear();

        ForceCopyMatrix(logicMatrix, modifiersMatrix, souls);
        IsAheadOfBoard = true;
        m_droppedPieceSoul = Souls.GetValueOrDefault(stepDef.PieceDragSourceDef.Id)?.Clone();
        CurrentStepMatches = [];
        CurrentStepUpgradedPieces = [];
        CurrentStepBonuses = [];
    }

    private StepDef? TakeNextStep()
    {
        if (m_stepsQueue.Count == 0)
        {
            return null;
        }
        StepDef next = m_stepsQueue[0];
        m_stepsQueue.RemoveAt(0);
        next.StepIndex = ++m_subStepIndex;
        return next;
    }

    /// <summary>Trolls stay while a piece floats, and after a move that only carried a piece or used a booster.</summary>
    private bool CanMenWalk(StepDef stepDef, bool levitation)
    {
        PieceSoul? soul = GetSoulAt(CurrentStepDropPoint);
        return !levitation
            && soul is not ({ IsMovedByJohn: true } or { IsUseBoosterClonePiece: true })
            && (!BoostersUtils.IsBooster(stepDef.StepPieceType) || stepDef.StepPieceType == PieceType.Crystal)
            && !stepDef.IsSubStep;
    }

    private void FinishMove(StepDef stepDef, bool levitation)
    {
        PieceDragSource source = stepDef.PieceDragSourceDef.Id;
        bool wasFloating = source == PieceDragSource.RespawnLevitation;
        EventDispatcher.Instance.Raise(new MoveMadeEvent
        {
            LevitationStarted = levitation,
            PiecePlacedFromLevitation = wasFloating,
            UnlockChest = wasFloating && IsChestUnlocked,
            OpenChest = source == PieceDragSource.OpenChest,
            HelipadTake = source == PieceDragSource.Inventory && stepDef.StepPieceType == PieceType.Helicopter,
            PlacedPieceType = stepDef.StepPieceType,
            PlacedPieceSoul = m_droppedPieceSoul,
            IsMatch = CurrentStepMatches.Count > 0,
        });
        IsMatchFromBoosterPiece = levitation
            && m_droppedPieceSoul is { IsUseBoosterClonePiece: true } or { IsMovedByJohn: true };
    }

    /// <summary>Would the goals be met after this move?</summary>
    internal bool IsWonWith(List<PieceType> built, Dictionary<CellPoint, PieceType> destroyed) =>
        GameManager.Instance.MissionController.IsWinOnNextMove(this, 0, built, destroyed, CurrentStepBonuses);
}
