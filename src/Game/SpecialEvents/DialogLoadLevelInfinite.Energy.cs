/*
 * Carries out the dialog's buttons. Playing needs at least one energy; the click locks the button
 * and closes the dialog, and LoadLevel loads the game scene after hiding. Looking for energy first
 * gives the map its own levels back, then chooses what follows the dialog. The daily portion is
 * added only when the timer grants it, after which label and buttons are refreshed.
 */
namespace TavinWendle;

// What its buttons do: play, look for more energy, take today's portion.
public partial class DialogLoadLevelInfinite
{
    // From here on nobody is sent to look for more.
    private const int PlentyOfEnergy = 100;

    private static int Energy => CurrencyHelper.GetResourceAmount(CurrencyType.InfiniteGameEnergy);

    private static int MostEnergy => GameData.Instanse.InfiniteGameEnergyMaxCount;

    private static int DailyPortion => GameData.Instanse.InfiniteGameEnergyDailyBonus;

    public void OnClickLoadLevel()
    {
        // Closing takes time, and a second click must not start the loading again. OnEnabled
        // releases the lock.
        if (m_isLevelLoading)
        {
            return;
        }
        GameSoundManager.PlayButtonClickEffect();
        // The dialog stays open here; the button of the message leads to GetMovesButtonEvent.
        if (Energy < 1)
        {
            StandardDialogsFactory.ShowWithTitleMessageAndButton(Translate("dialog.eventgame.outmoves.title"),
                Translate("dialog.eventgame.outmoves.message"), Translate("button.label.get.moves"), isShowCloseButton: true, GetMovesButtonEvent);
            return;
        }
        m_isLevelLoading = true;
        // Held while the dialog hides, and released at the end of LoadLevel.
        HoldInput(true);
        GameBoardBackModifier.Expect($"{Scenes.Infinite}");
        SetCallbackOnEvent(DialogState.EndHideAnimation, LoadLevel);
        CloseDialog();
    }

    /// <summary>Leads to the levels that pay energy, on this map or another.</summary>
    public void GetMovesButtonEvent()
    {
        GameSoundManager.PlayButtonClickEffect();
        // Must come before the search: until now the event's engine has answered all questions
        // about levels, and the map's levels are what is searched.
        RestoreActualLevelsController();
        MapController.Instance?.UpdateSpecialEventLevelsCache(allowReinitLevelsEngine: true);
        // If the current world has none, the number it gives back is used to find another map,
        // which opens in the mini map. Without such a map only a message is shown.
        if (SpecialEventsLevelsSelector.IsEnergyInCurrentWorld(out int world))
        {
            SetCallbackOnEvent(DialogState.EndHideAnimation, LevelUtils.HighlightLevelsForSpecialEvent);
        }
        else if (MapUtils.GetMapInfo(world) is { Scene: var map })
        {
            SetCallbackOnEvent(DialogState.EndHideAnimation, () => DialogMiniMap.CreateAndShow(storyCompleted: false, map)?.HighlightEnergyAfterSceneLoad = true);
        }
        else
        {
            StandardDialogsFactory.ShowWithTitleMessageAndOk(Translate("dialog.load.level.infinite.cant.get.more.energy.title"),
                Translate("dialog.load.level.infinite.cant.get.more.energy.message"));
        }
        CloseDialog();
    }

    public void OnBtnClaimDailyClick()
    {
        // A portion that doesn't fit is refused whole, not cut. With a maximum of 100 and a
        // portion of 10, it is taken at 90 but refused at 91.
        if (Energy + DailyPortion > MostEnergy)
        {
            StandardDialogsFactory.ShowWithTitleMessageAndOk(Translate("dialog.load.level.infinite.error.energy.limit.exceeded.title"),
                Translate("dialog.load.level.infinite.error.energy.limit.exceeded.message"));
            return;
        }
        SpecialEventsUtils.ResetDailyEnergyTimer(isGranted =>
        {
            if (isGranted)
            {
                ProvideDailyReward();
            }
        });
    }

    private void ProvideDailyReward()
    {
        CurrencyHelper.AddResource(CurrencyType.InfiniteGameEnergy, DailyPortion, "special_event_daily_bonus_map", isUpdateEvent: true);
        StandardDialogsFactory.ShowWithTitleMessageAndOk(
            Translate("dialog.eventgame.claim.daily.energy.title"), Translate("dialog.eventgame.claim.daily.energy.message"));
        UpdateMovesLabel();
        CheckDailyEnergyAndUpdateUi();
        SpecialEventButtonViewController.CreateOrFind()?.CheckDailyBonus();
    }

    private void LoadLevel()
    {
        UseLevelsOfEvent();
        // The first start in this event clears what another event left on the shared board, then
        // marks the second run. From then on the progress is kept and the dialog offers to resume.
        if (Active is { } active && !SpecialEventsUtils.IsSpecialEventSecondRun(active))
        {
            LevelUtils.ClearLevelProgress(LevelUtils.GetLevelFileName(m_level, Stage), Stage);
            SpecialEventsUtils.BeginSecondRun(active);
        }
        Dictionary<GlobalParams, object> parameters = new() { [GlobalParams.Level] = m_level, [GlobalParams.Stage] = "1" };
        ScenesManager.Instance.LoadScene(Scenes.Game, parameters, LifeController.Instance.LockLife, UISceneTransitionGameBoard.SecondsToBuild);
        HoldInput(false);
    }

    private void UpdateMovesLabel() => MovesLabel.Value = $"{Energy}/{MostEnergy}";

    private void CheckDailyEnergyAndUpdateUi()
    {
        bool isServed = SpecialEventsUtils.IsNotClaimedDailyEnergyAvailable();
        // The two buttons never show together, since a portion that can be claimed hides the other
        // one.
        bool mayEat = isServed && SpecialEventsUtils.IsDailyEnergyCanClaim();
        BtnClaimDailyEnergy.Active = mayEat;
        // If energy is 60 and the maximum 50, the button is seen only while isServed holds; from
        // 100 on it is hidden in either case.
        BtnGetMoves.Active = !mayEat && Energy < PlentyOfEnergy && (isServed || Energy < MostEnergy);
    }
}
