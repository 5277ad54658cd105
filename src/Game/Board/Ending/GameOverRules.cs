namespace TavinWendle;

/// <summary>After every move: is the level won or lost, or what can the player still do?</summary>
internal sealed class GameOverRules(GameBoard board)
{
    private const int FirstFreeStepOfStorageTutorial = 4;

    public bool CheckAndProcessSituationOnField()
    {
        if (CheckSuccess())
        {
            board.GameOverWin();
            return true;
        }
        FieldSituation situation = GetSituationOnField();
        board.LastFieldSituation = situation;
        if (!situation.Has(FieldSituation.CanDoSomeMove))
        {
            if (!IsStorageBeingExplained() && !IsEventLeadingOn())
            {
                // Without moves, a free cell would help nobody. Whoever buys moves gets room for them.
                board.GameOverFail(CheckMissionFailed() ? GameOverReason.OutOfMoves : GameOverReason.OutOfFreeCells);
            }
            return true;
        }

        ShowRemaindersAboutRegionsIfNeeded(situation);
        bool isFloating = situation.Has(FieldSituation.LevitationInProgress);
        if (CheckMissionFailed() && !isFloating)
        {
            if (!IsEventLeadingOn())
            {
                board.GameOverFail(GameOverReason.OutOfMoves);
            }
            return true;
        }
        if (CheckTimeBombFailed() && !isFloating)
        {
            board.GameOverFail(GameOverReason.TimeBomb);
            return true;
        }
        if (!isFloating)
        {
            board.CellsKiller?.NextStep(situation);
        }
        return false;
    }

    public bool CheckSuccess() => GameManager.Instance.MissionController.Status == MissionStatus.Success;

    public bool CheckMissionFailed() => GameManager.Instance.MissionController.Status == MissionStatus.Failed;

    public bool CheckTimeBombFailed()
    {
        foreach (PieceSoul soul in board.Souls.Values)
        {
            if (soul.GetSoulForType<TimeBombBuffSoul>()?.IsReadyToDetonate() == true)
            {
                return true;
            }
        }
        return false;
    }

    public FieldSituation GetSituationOnField()
    {
        FieldSituation situation = board.IsLevitationOnLastStep ? FieldSituation.LevitationInProgress : FieldSituation.Standard;
        PieceType stored = board.Storage?.GetContainedPieceType() ?? PieceType.None;
        if (board.Storage is not null && stored == PieceType.None)
        {
            situation |= FieldSituation.CanUseStorage;
        }
        bool hasHelicopter = IsInStock(PieceType.Helicopter);
        bool hasSaw = stored == PieceType.Saw || board.Respawn?.GetContainedPieceType() == PieceType.Saw || IsInStock(PieceType.Saw);
        situation |= LookForUsableCells(hasSaw, hasHelicopter);
        return (situation & (FieldSituation.CanUseStorage | FieldSituation.CanUseSaw | FieldSituation.FreeCellsWithoutFog)) == 0
            ? situation
            : situation | FieldSituation.CanDoSomeMove;
    }

    public void ShowRemaindersAboutRegionsIfNeeded() => ShowRemaindersAboutRegionsIfNeeded(GetSituationOnField());

    public void ShowRemaindersAboutRegionsIfNeeded(FieldSituation situation)
    {
        board.Storage?.HideArrow();
        ToggleArrowForInventory(CurrencyType.VazaSaw, false);
        if (situation.Has(FieldSituation.FreeCellsWithoutFog)
            || GameManager.Instance.GameBoardBuilding?.GetComponent<BlackKnightController>() is { IsReady: true })
        {
            return;
        }
        if (situation.Has(FieldSituation.CanUseStorage))
        {
            // Who has no move left has another question to answer first.
            if (Config.UserManager.Instance.GetValue(UMFields.TUTORIAL_STORAGE_STATE) == 0 && !CheckMissionFailed())
            {
                board.TutorialController?.RunStorageTutorial(false);
            }
            board.Storage!.ShowArrow();
        }
        else if (situation.Has(FieldSituation.CanUseSaw))
        {
            if (board.Storage?.GetContainedPieceType() == PieceType.Saw)
            {
                board.Storage.ShowArrow();
            }
            else
            {
                ToggleArrowForInventory(CurrencyType.VazaSaw, true);
            }
        }
    }

    public void ToggleArrowForInventory(CurrencyType type, bool isEnabled)
    {
        InventoryItem? slot = board.GetInventoryItem(type);
        if (!isEnabled)
        {
            slot?.HideArrow();
        }
        else if (slot?.GetPiece() is not null)
        {
            slot.ShowArrow();
        }
    }

    /// <summary>Stops at the first free cell: what else can be used then no longer matters.</summary>
    private FieldSituation LookForUsableCells(bool hasSaw, bool hasHelicopter)
    {
        FieldSituation found = FieldSituation.Standard;
        for (int x = 0; x < board.LogicMatrix.GetLength(0); x++)
        {
            for (int y = 0; y < board.LogicMatrix.GetLength(1); y++)
            {
                CellPoint cell = new(x, y);
                PieceType type = board.LogicMatrix[x, y];
                bool isFogged = board.GetCellModifiers(cell).Has(CellModifierType.FogOfWar);
                if (type == PieceType.Free && !isFogged && !board.LogicProcessor.IsCellIsBlockedFor(cell, PieceType.None, board.Souls))
                {
                    return found | FieldSituation.FreeCellsWithoutFog;
                }
                bool isOccupied = type is not (PieceType.Free or PieceType.Wall);
                if (hasSaw && (isFogged || isOccupied))
                {
                    found |= FieldSituation.CanUseSaw;
                }
                if (hasHelicopter && isOccupied && !isFogged)
                {
                    found |= FieldSituation.CanUseHelicopter;
                }
            }
        }
        return found;
    }

    private bool IsInStock(PieceType booster) => board.GetInventoryItems().Exists(slot => slot.CurrentType == booster && slot.AvailableCount > 0);

    private bool IsStorageBeingExplained() =>
        board.TutorialController?.GetCurrentTutorial() is TutorialStorage tutorial && tutorial.GetStep() < FirstFreeStepOfStorageTutorial;

    private bool IsEventLeadingOn() => board.GameBoardRenderer?.CurrentSpecialEventViewController?.LeadOnIfMet() == true;
}
