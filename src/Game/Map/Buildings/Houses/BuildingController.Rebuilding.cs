using Config;

namespace TavinWendle;

// What happens between the player's tap and the new look.
public sealed partial class BuildingController
{
    private const float QuietSeconds = 5.5f;
    private const float SecondsToFireworks = 0.5f;
    private const float SecondsToLookAtStep = 1.5f;
    private const float SecondsToLookAtHouse = 2.2f;
    private const int StateWithRoof = 2;

    private double m_seenAt;

    /// <summary>The house has had its new look for a moment only: nothing else should cover it.</summary>
    public bool IsBeingMended => Clock.Time < m_seenAt;

    /// <summary>Rebuilds one step at once, while the stones are still on their way to it.</summary>
    /// <param name="autoUpdate">Nobody pressed the button.</param>
    public void OnClickLevelUp(bool autoUpdate)
    {
        if (!IsLevelExist(Desc.State + 1))
        {
            return;
        }
        if (!autoUpdate)
        {
            MapController.DialogsQueue?.ToggleSafeTimeToFalseForSeconds(QuietSeconds, this);
            TaskService.Current?.UpdateTask(TaskType.BUILDING_REBUILD, 1, null);
        }
        BuildingState paid = Desc.GetBuildingLevel();
        EventDispatcher.Instance.Raise(new SpecialBuildingUIEnableEvent());
        FlyResourcesToBuilding();
        LevelUp();
        CurrencyHelper.SubstractResource(paid.CurrencyType, paid.CurrencyAmount, "building");
        if (Desc.IsLastState())
        {
            BookEnd();
        }
        UserManager.ForceSave();
        Celebrate();
    }

    /// <summary>Shows the next state and keeps it.</summary>
    public void LevelUp()
    {
        LoadLevel(Desc.State + 1, force: false);
        Progress.SetValue(Setting, Desc.State);
    }

    /// <summary>What is paid leaves the counter and lands here.</summary>
    public void FlyResourcesToBuilding()
    {
        if (BuildingPanel is not null && Desc.GetBuildingLevel() is { CurrencyType: not CurrencyType.Unknown, CurrencyAmount: > 0 } && Scene.FindTagged("StoneUI") is { } counter)
        {
            const float SecondsOfDust = 1.2f;
            EventDispatcher.Instance.Raise(new StartFlyResourceUiToObjectEvent
            {
                Start = counter, End = Host, Prices = GetListResourceCollected(), OnComplete = static () => { },
            });
            MapController.ParticleEffectAtPos(Library.Current.Template("HouseDust")!, Host.Position, SecondsOfDust);
        }
    }

    /// <summary>The new state can be seen.</summary>
    private void Celebrate()
    {
        m_seenAt = Clock.Time + (Desc.IsLastState() ? SecondsToLookAtHouse : SecondsToLookAtStep);
        if (Desc.State == StateWithRoof && !IsCustomBuilding)
        {
            GameSoundManager.PlayBuildHouseEffect();
        }
        if (Desc.IsLastState())
        {
            CelebrateEnd();
        }
        UpdateBuildingElementPanel(isForceAnimation: false);
        CheckAutoUpdate();
    }

    /// <summary>What the finished house gives waits for the player, even if he leaves before he sees it.</summary>
    private void BookEnd()
    {
        const int UsualSteps = 2;
        SaveToConfigRewardCoins(Desc, Desc.State, clear: false);
        if (Desc.LastStateNumber() > UsualSteps)
        {
            AnalyticsEvents.SendRebuildBuilding(Desc.Guid);
        }
    }

    private void CelebrateEnd()
    {
        if (GetComponent<MapSpawnFireworks>() is not { } fireworks)
        {
            return;
        }
        BuildingState last = Desc.GetBuildingLevel();
        bool givesCoins = last.CoinValueLevelUp >= 1;
        EventDispatcher.Instance.Raise(new BuildingCollectResourceEvent
        {
            Desc = Desc,
            Type = givesCoins ? CurrencyType.Coin : last.BonusType,
            Count = givesCoins ? last.CoinValueLevelUp : last.BonusAmount,
        });
        Later(SecondsToFireworks, fireworks.SpawnFireworks);
    }

    /// <summary>Some steps come by themselves. They wait until the player is there.</summary>
    private void CheckAutoUpdate()
    {
        // Asked last: while the window of the event is open, the levels are those of the event.
        if (Desc.GetBuildingLevel().IsAutoUpgradeState && IsLevelExist(Desc.State + 1) && IsUnlocked)
        {
            CoroutineExecuter.Execute(() =>
            {
                if (this.Exists())
                {
                    OnClickLevelUp(autoUpdate: true);
                }
            }, Desc.GetBuildingLevel().UpgradeDelay);
        }
    }

    private void OnLessonClicked(TutorialMapBuildingClickBuildEvent e)
    {
        BuildingState next = Desc.GetBuildingLevel();
        if (e.Guiid == Desc.Guid && CurrencyHelper.GetResourceAmount(next.CurrencyType) >= next.CurrencyAmount)
        {
            OnClickLevelUp(autoUpdate: true);
        }
    }
}
