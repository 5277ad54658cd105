using Config;

namespace TavinWendle;

// The end of a level: what it pays, what is remembered, and the way back to the map.
public partial class GameManager
{
    private const string EnergyLevelsTag = "HighlightSpecialEventLevels";

    private List<Price>? m_levelCompletedRewards;
    private ReturnToMapDef m_levelCompletedMapDef;

    private LevelsControllerEngine Levels => LevelsController.Instance;

    /// <summary>Back to the map after a lost or abandoned level.</summary>
    public void ReturnToMapAfterLevelFailOrCancel()
    {
        Dictionary<GlobalParams, object>? scene = CurrentLevel is { } level && PaysEnergy(Levels.GetActualRewardsForLevel(level.Id, CurrentStage))
            ? new() { [GlobalParams.Tags] = new List<string> { EnergyLevelsTag } }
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
        if (m_levelCompletedRewards is { } rewards)
        {
            scene[GlobalParams.Reward] = rewards;
        }
        if (PaysEnergy(m_levelCompletedRewards))
        {
            scene[GlobalParams.Tags] = new List<string> { EnergyLevelsTag };
        }
        AnalyticsEvents.SendTapDragEvent(CurrentLevel, CurrentStage, true);
        AnalyticsEvents.SendPiggyLevelComplete(true);
        ScenesManager.Instance.LoadScene(ScenesManager.Instance.GetCurrentMapScene(), scene);
    }

    private void OnLevelCompletedShowBoberEvent(LevelCompletedShowBoberEvent e)
    {
        EventDispatcher.Instance.Raise(new ToggleShopButtonEvent { Enabled = false });
        LockTouch();
        // Each of the two has a frame of its own.
        Tweens.After(0, static () =>
        {
            EventDispatcher.Instance.Raise(new AutocollectAllResourecesEvent());
            Tweens.After(0, static () => EventDispatcher.Instance.Raise(new LevelCompletedShowDialogEvent()));
        });
    }

    /// <summary>Pays the level. What it pays must be known before it counts as won.</summary>
    private void OnLevelCompletedShowDialogEvent(LevelCompletedShowDialogEvent e)
    {
        ShowWellDone();
        if (CurrentLevel is not { } level)
        {
            return;
        }
        List<Price>? rewards = Levels.GetActualRewardsForLevel(level.Id, CurrentStage);
        m_levelCompletedRewards = rewards;
        foreach (Price reward in rewards ?? [])
        {
            CurrencyHelper.AddResource(reward.Currency, reward.Amount, "dlg_lvl_completed", true);
            if (reward.Currency == CurrencyType.Coin)
            {
                EventDispatcher.Instance.Raise(new UpdateAccordanceWithMapDefForUiEvent { ItemType = CurrencyType.Coin, RewardValue = reward.Amount });
            }
        }
        m_levelCompletedMapDef = new ReturnToMapDef { LevelId = level.Id, Stage = CurrentStage, IsCompleted = true, Rewards = rewards };
        if (ScenesManager.Instance.CurrentScene == Scenes.Game)
        {
            RecordWin(level, rewards);
        }
    }

    private void RecordWin(LevelData level, List<Price>? rewards)
    {
        Levels.SetStageCompleted(level.Id, CurrentStage, CurrentStats.GetValue(LevelStatsFields.SCORE, 0));
        if (rewards is { Count: > 0 })
        {
            UserManager.Instance.SetValue(UMFields.PENDING_CLAIM_LEVEL, $"{level.Id}@{CurrentStage}");
            UserManager.Instance.SetValue(UMFields.PENDING_CLAIM_REWARD, ListPriceJsonHelper.Serialize(rewards));
        }
    }

    private static bool PaysEnergy(List<Price>? rewards) => rewards?.Exists(static reward => reward.Currency == CurrencyType.InfiniteGameEnergy) == true;
}
