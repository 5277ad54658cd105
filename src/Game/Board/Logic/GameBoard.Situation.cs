using Tarnwick.Core;

namespace TavinWendle;

// After every move: is the level won or lost, or what can the player still do?
public partial class GameBoard
{
    private const int FirstFreeStepOfStorageTutorial = 4;

    /// <summary>False while the level goes on.</summary>
    public bool CheckAndProcessSituationOnField()
    {
        if (CheckSuccess())
        {
            GameOverWin();
            return true;
        }
        FieldSituation situation = GetSituationOnField();
        LastFieldSituation = situation;
        if (!situation.Has(FieldSituation.CanDoSomeMove))
        {
            if (!IsStorageBeingExplained() && !IsEventGoalMet())
            {
                GameOverFail(GameOverReason.OutOfFreeCells);
            }
            return true;
        }

        ShowRemaindersAboutRegionsIfNeeded(situation);
        bool isFloating = situation.Has(FieldSituation.LevitationInProgress);
        if (CheckMissionFailed() && !isFloating)
        {
            if (!IsEventGoalMet())
            {
                GameOverFail(GameOverReason.OutOfMoves);
            }
            return true;
        }
        if (CheckTimeBombFailed() && !isFloating)
        {
            GameOverFail(GameOverReason.TimeBomb);
            return true;
        }
        if (!isFloating)
        {
            CellsKiller?.NextStep(situation);
        }
        return false;
    }

    public bool CheckSuccess() => GameManager.Instance.MissionController.Status == MissionStatus.Success;

    public bool CheckMissionFailed() => GameManager.Instance.MissionController.Status == MissionStatus.Failed;

    public virtual bool CheckTimeBombFailed()
    {
        foreach (PieceSoul soul in m_souls.Values)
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
        FieldSituation situation = IsLevitationOnLastStep ? FieldSituation.LevitationInProgress : FieldSituation.Standard;
        PieceType stored = Storage?.GetContainedPieceType() ?? PieceType.None;
        if (Storage is not null && stored == PieceType.None)
        {
            situation |= FieldSituation.CanUseStorage;
        }
        bool hasHelicopter = IsInStock(PieceType.Helicopter);
        bool hasSaw = stored == PieceType.Saw || Respawn?.GetContainedPieceType() == PieceType.Saw || IsInStock(PieceType.Saw);
        situation |= LookForUsableCells(hasSaw, hasHelicopter);
        return (situation & (FieldSituation.CanUseStorage | FieldSituation.CanUseSaw | FieldSituation.FreeCellsWithoutFog)) == 0
            ? situation
            : situation | FieldSituation.CanDoSomeMove;
    }

    public void ShowRemaindersAboutRegionsIfNeeded() => ShowRemaindersAboutRegionsIfNeeded(GetSituationOnField());

    /// <summary>On a full board, points at the storage or at the saw.</summary>
    public void ShowRemaindersAboutRegionsIfNeeded(FieldSituation situation)
    {
        Storage?.HideArrow();
        ToggleArrowForInventory(CurrencyType.VazaSaw, false);
        if (situation.Has(FieldSituation.FreeCellsWithoutFog)
            || GameManager.Instance.GameBoardBuilding?.GetComponent<BlackKnightController>() is { IsReady: true })
        {
            return;
        }
        if (situation.Has(FieldSituation.CanUseStorage))
        {
            if (Config.UserManager.Instance.GetValue("TutorialStorageState", 0) == 0)
            {
                TutorialController?.RunStorageTutorial(false);
            }
            Storage!.ShowArrow();
        }
        else if (situation.Has(FieldSituation.CanUseSaw))
        {
            if (Storage?.GetContainedPieceType() == PieceType.Saw)
            {
                Storage.ShowArrow();
            }
            else
            {
                ToggleArrowForInventory(CurrencyType.VazaSaw, true);
            }
        }
    }

    public void ToggleArrowForInventory(CurrencyType type, bool isEnabled)
    {
        if (GetInventoryItem(type) is not { } slot || slot.GetPiece() is null)
        {
            return;
        }
        if (isEnabled)
        {
            slot.ShowArrow();
        }
        else
        {
            slot.HideArrow();
        }
    }

    /// <summary>Stops at the first free cell: what else can be used then no longer matters.</summary>
    private FieldSituation LookForUsableCells(bool hasSaw, bool hasHelicopter)
    {
        FieldSituation found = FieldSituation.Standard;
        for (int x = 0; x < LogicMatrix.GetLength(0); x++)
        {
            for (int y = 0; y < LogicMatrix.GetLength(1); y++)
            {
                CellPoint cell = new(x, y);
                PieceType type = LogicMatrix[x, y];
                bool isFogged = GetCellModifiers(cell).Has(CellModifierType.FogOfWar);
                if (type == PieceType.Free && !isFogged && !LogicProcessor.IsCellIsBlockedFor(cell, PieceType.None, m_souls))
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

    private bool IsInStock(PieceType booster) => m_inventoryItems.Exists(slot => slot.CurrentType == booster && slot.AvailableCount > 0);

    private bool IsStorageBeingExplained() =>
        TutorialController?.GetCurrentTutorial() is TutorialStorage tutorial && tutorial.GetStep() < FirstFreeStepOfStorageTutorial;

    private bool IsEventGoalMet() =>
        GameBoardRenderer?.CurrentSpecialEventViewController?.ActiveMission?.GetStatus() == MissionStatus.Success;
}
