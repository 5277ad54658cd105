using Config;

namespace TavinWendle;

// The end of a level: what it pays, what is remembered, and the way back to the map.
public partial class GameManager
{
    /// <summary>What an easy stage puts into the piggy bank. Medium ones bring twice as much, hard ones three times.</summary>
    private const int GoldOfEasyStage = 10;

    private ReturnToMapDef m_levelCompletedMapDef;
    private bool m_isWinPaid;

    /// <summary>What the win has paid.</summary>
    public List<Price>? LevelCompletedRewards { get; private set; }

    private LevelsControllerEngine Levels => LevelsController.Instance;

    /// <summary>Back to the map after a lost or abandoned level.</summary>
    public void ReturnToMapAfterLevelFailOrCancel()
    {
        Dictionary<GlobalParams, object>? scene = CurrentLevel is { } level && PaysEnergy(Levels.GetActualRewardsForLevel(level.Id, CurrentStage))
            ? new() { [GlobalParams.Tags] = new List<string> { SpecialLevelsHighlighter.EnergyTag } }
            : null;
        ScenesManager.Instance.LoadScene(ScenesManager.Instance.GetCurrentMapScene(), scene);
    }

    /// <summary>Back to the map after a win, with what was won.</summary>
    private void ReturnToMapAfterWin()
    {
        Dictionary<GlobalParams, object> scene = new()
        {
            [GlobalParams.ReturnToMapDef] = m_levelCompletedMapDef,
            [GlobalParams.ReturnToMapFromLevel] = new LevelDef(CurrentLevel!.Id, CurrentStage),
        };
        if (LevelCompletedRewards is { } rewards)
        {
            scene[GlobalParams.Reward] = rewards;
        }
        if (PaysEnergy(LevelCompletedRewards))
        {
            scene[GlobalParams.Tags] = new List<string> { SpecialLevelsHighlighter.EnergyTag };
        }
        AnalyticsEvents.SendTapDragEvent(CurrentLevel, CurrentStage, true);
        AnalyticsEvents.SendPiggyLevelComplete(true);
        ScenesManager.Instance.LoadScene(ScenesManager.Instance.GetCurrentMapScene(), scene);
    }

    private void OnLevelCompletedShowBoberEvent(LevelCompletedShowBoberEvent e)
    {
        EventDispatcher.Instance.Raise(new ToggleShopButtonEvent { Enabled = false });
        Scene.Find<ChangeStateBottomPanel>()?.OnHideShop();
        LockTouch();
        // Each of the two has a frame of its own.
        Tweens.After(0, static () =>
        {
            EventDispatcher.Instance.Raise(new AutocollectAllResourecesEvent());
            Tweens.After(0, static () => EventDispatcher.Instance.Raise(new LevelCompletedShowDialogEvent()));
        });
    }

    /// <summary>A win that developers have called for is paid here.</summary>
    private void OnLevelCompletedShowDialogEvent(LevelCompletedShowDialogEvent e)
    {
        PayWin();
        ShowWellDone();
    }

    /// <summary>Pays the level, once. What it pays must be known before it counts as won.</summary>
    public void PayWin()
    {
        if (m_isWinPaid || CurrentLevel is not { } level)
        {
            return;
        }
        m_isWinPaid = true;
        // The file's coins and those of the stage are handed over as one heap.
        List<Price>? rewards = Levels.GetActualRewardsForLevel(level.Id, CurrentStage) is { } due ? Price.Sum(due) : null;
        LevelCompletedRewards = rewards;
        bool isPlayed = ScenesManager.Instance.CurrentScene == Scenes.Game;
        if (isPlayed && rewards is { Count: > 0 })
        {
            // It is taken on the map. Until then counters leave it out.
            UserManager.Instance.SetValue(UMFields.PENDING_CLAIM_LEVEL, $"{level.Id}@{CurrentStage}");
            UserManager.Instance.SetValue(UMFields.PENDING_CLAIM_REWARD, ListPriceJsonHelper.Serialize(rewards));
        }
        foreach (Price reward in rewards ?? [])
        {
            CurrencyHelper.AddResource(reward.Currency, reward.Amount, "dlg_lvl_completed", true);
            if (reward.Currency == CurrencyType.Coin)
            {
                EventDispatcher.Instance.Raise(new UpdateAccordanceWithMapDefForUiEvent { ItemType = CurrencyType.Coin, RewardValue = reward.Amount });
            }
        }
        if (!Levels.IsStageCompleted(level.Id, CurrentStage))
        {
            CurrencyHelper.AddResource(CurrencyType.PiggyGold, GoldOfEasyStage * Math.Max(1, GameBoard.Level.LevelConfig.Complexity), null, isUpdateEvent: false);
        }
        m_levelCompletedMapDef = new ReturnToMapDef { LevelId = level.Id, Stage = CurrentStage, IsCompleted = true, Rewards = rewards };
        if (isPlayed)
        {
            Levels.SetStageCompleted(level.Id, CurrentStage, CurrentStats.GetValue(LevelStatsFields.SCORE, 0));
            SocialUtils.SendUserPosition(level.Id, CurrentStage);
        }
        UserManager.ForceSave();
        Social.SyncController.Instance.OnImportantEvent();
    }

    private static bool PaysEnergy(List<Price>? rewards) => rewards?.Exists(static reward => reward.Currency == CurrencyType.InfiniteGameEnergy) == true;
}
