namespace TavinWendle;

/// <summary>Looks at the backend's clock whenever a map opens: what begins or ends is told there.</summary>
public sealed class SpecialEventStateController : Component
{
    public void CheckRefillTimer()
    {
        if (SpecialEventsUtils.GetDataForActiveEvent() is { Uid: var uid })
        {
            SpecialEventsUtils.CheckEnergyRefillTimer(uid);
        }
    }

    public bool CheckEventFinish() => SpecialEventsUtils.GetEventsWaitingResult().Count > 0;

    /// <summary>The player has not heard of the event yet. Its button comes to the map either way, also while the end of another one is told.</summary>
    public bool CheckEventStart()
    {
        if (SpecialEventsUtils.GetDataForActiveEvent() is not { } active)
        {
            return false;
        }
        SpecialEventButtonViewController.CreateOrFind()?.TryToShow(isAnimate: false);
        return !SpecialEventsUtils.IsSpecialEventEntered(active);
    }

    public bool ProcessEventFinish()
    {
        if (SpecialEventsUtils.GetEventsWaitingResult() is not [var over, ..])
        {
            return false;
        }
        SpecialEventsLevelsSelector.ClearCacheForSpecialEvent(over);
        LevelsController.Instance.InitRewardsDictionary(isInitSpecialEventRewards: true);
        Queue("DialogEventGameFinish", () =>
        {
            if (SpecialEventsUtils.GetCurrentLevel(over.Uid) < SpecialEventsUtils.GetMaxLevel(over.Uid))
            {
                DialogEventGameFinish.CreateAndShow().Init(over);
            }
            else
            {
                DialogEventGameFinishFull.CreateAndShow().Init(over);
            }
        });
        return true;
    }

    public bool ProcessEventStart()
    {
        if (SpecialEventsUtils.GetDataForActiveEvent() is not { } active || SpecialEventsUtils.IsSpecialEventEntered(active))
        {
            return false;
        }
        Queue("DialogEventGameStart", static () =>
        {
            if (SpecialEventsUtils.GetDataForActiveEvent() is { } now)
            {
                AnalyticsEvents.SendEventGameUnlockedEvent(now.Uid);
                DialogEventGameStart.CreateAndShow().Init(now);
            }
        });
        return true;
    }

    protected override void OnStarted()
    {
        SpecialEventsUtils.UpdateStateForSpecialEventsAsync(OnUpdated);
        CheckRefillTimer();
        CheckEventStart();
    }

    private void OnUpdated(bool isOk, List<string> started, List<string> finished)
    {
        if (!this.Exists())
        {
            // The answer came after the player had left the map.
            return;
        }
        CheckRefillTimer();
        bool isNew = CheckEventStart();
        Func<bool>? tell = CheckEventFinish() ? ProcessEventFinish : isNew ? ProcessEventStart : null;
        if (tell is not null && BundleLoader.Instance.IsCached(BundleName.EventGamePack))
        {
            BundleLoader.Instance.Load(BundleName.EventGamePack, _ => tell(), isSilent: false);
        }
    }

    private static void Queue(string uid, Action action) => MapController.DialogsQueue?.AddNewOrReplaceExisting(
        new SafeDialogsQueueItem { Uid = uid, SceneType = SafeDialogsQueueSceneType.Maps, Action = action });
}
