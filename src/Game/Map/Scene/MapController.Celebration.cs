namespace TavinWendle;

// What else may come on the way back: rewards of tasks, levels of events, and the end of a land.
public sealed partial class MapController
{
    /// <summary>Shows the reward of a finished task, then calls.</summary>
    public void DropRewardForTask(BaseTask? task, Action onComplete)
    {
        const float MainLineDelay = 1.2f;
        if (task is null)
        {
            Log.Warning("MapController: DropRewardForTask called with null task");
        }
        if (task is null or { State: TaskStatus.Claimed })
        {
            onComplete();
            return;
        }
        TaskManager tasks = TaskService.Current!;
        bool isMainLine = tasks.IsTaskMainLine(task);
        tasks.MarkAsClaimed(task);
        DialogQuestReward.CreateAndShow(task.Reward[0], onComplete, isMainLine, isMainLine ? MainLineDelay : 0);
    }

    /// <summary>An event chooses the levels that pay its energy anew each day.</summary>
    public void UpdateSpecialEventLevelsCache(bool allowReinitLevelsEngine)
    {
        if (SpecialEventsUtils.GetDataForActiveEvent() is not { } active || !SpecialEventsLevelsSelector.IsCacheExpired(active))
        {
            return;
        }
        if (allowReinitLevelsEngine)
        {
            LevelsController.Instance.InitRewardsDictionary(isInitSpecialEventRewards: true);
        }
        else
        {
            SpecialEventsLevelsSelector.ClearCacheForSpecialEvent(active);
        }
    }

    /// <summary>
    /// Two volleys over the whole map, the praise, and volleys without end behind it. A game that ends before the praise
    /// begins with it again.
    /// </summary>
    private void CelebrateWorld(ReturnToMapDef data, bool skipped)
    {
        const float QuietSeconds = 10;
        const float ScrollSeconds = 2;
        RememberDelivery(data);
        DialogsQueue?.ToggleSafeTimeToFalseForSeconds(QuietSeconds, this);
        EventDispatcher.Instance.Raise(new MapFsmNextStepCalledEvent());
        CompleteSpawnFireworks fireworks = Scene.Find<CompleteSpawnFireworks>()!;
        fireworks.CloseCallback = () => fireworks.CloseCallback = OnSecondVolleyEnded;
        fireworks.SpawnFireworks();
        fireworks.SpawnFireworks();
        ScrollToPositionInWorld(Vector3.Zero, true, ScrollSeconds, Ease.InOutCubic, ZoomState.Max);

        void OnSecondVolleyEnded()
        {
            GiveInputBack();
            Progress.SetValue(UMFields.PENDING_DELIVERY_CALLBACK, "");
            DialogAllStageComplete.CreateAndShow()?.SetCallbackOnCloseButton(() =>
            {
                fireworks.CloseCallback = fireworks.SpawnFireworks;
                fireworks.Lag();
                fireworks.SpawnFireworks();
                GiveInputBack();
                NextFsmStep(!skipped);
            });
        }
    }

    private static void HighlightEnergyIfNeeded()
    {
        if (ScenesManager.Instance.SceneParams?.GetValueOrDefault(GlobalParams.Tags) is not List<string> tags)
        {
            return;
        }
        if (CurrencyHelper.GetResourceAmount(CurrencyType.InfiniteGameEnergy) < GameData.Instanse.InfiniteGameEnergyMaxCount && tags.Contains(SpecialLevelsHighlighter.EnergyTag))
        {
            Scenes map = SpecialEventsUtils.GetMapWithEnergy();
            if (map == ScenesManager.Instance.GetCurrentMapScene())
            {
                LevelUtils.HighlightLevelsForSpecialEvent();
            }
            else if (map != Scenes.Unknown && DialogMiniMap.CreateAndShow(storyCompleted: false, map) is { } miniMap)
            {
                miniMap.HighlightEnergyAfterSceneLoad = true;
            }
        }
        tags.Remove(SpecialLevelsHighlighter.EnergyTag);
    }
}
