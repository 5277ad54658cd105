using System.Globalization;
using Automator;
using Config;

namespace TavinWendle;

// The way back from a level: claim the reward, see it fly, walk on, hear the story's next step. Each stage leaves a
// mark in the progress and on the disk, so a game that ends on the way goes on from there.
public sealed partial class MapController
{
    private const string EnergyLevelsTag = "HighlightSpecialEventLevels";
    private const float AboveHero = 86;
    private const float AbovePin = 26;

    private bool m_isClaimOpen;

    private static Container Progress => UserManager.Instance;

    private static SafeDialogsQueue? DialogsQueue => ApplicationController.Instance?.SafeDialogsQueue;

    /// <summary>Asks the story for its next step. Without one, what it waits for is shown again.</summary>
    public static void NextFsmStep(bool noCameraScrollOnHighlight)
    {
        if (!FsmController.Instance.Step())
        {
            EventDispatcher.Instance.Raise(new ShowFsmObjectsCurrentBubbleEvent());
            EventDispatcher.Instance.Raise(new HighlightFsmObjectsCurrentLevelsEvent { Animated = true, NoScroll = noCameraScrollOnHighlight });
        }
        EventDispatcher.Instance.Raise(new MapFsmNextStepCalledEvent());
    }

    /// <summary>Goes on after icons that were flying when the game ended. Their rewards were booked before.</summary>
    public bool CheckFailedResourcesDelivery()
    {
        if (ReadPending(UMFields.PENDING_DELIVERY_CALLBACK) is not { } level)
        {
            return false;
        }
        Progress.SetValue(UMFields.PENDING_DELIVERY_CALLBACK, "");
        AfterResourcesDelivery(new ReturnToMapDef { LevelId = level.Id, Stage = level.Stage, IsCompleted = true, Rewards = [] }, skipped: true);
        return true;
    }

    /// <summary>Shows the reward of a finished task, then calls.</summary>
    public void DropRewardForTask(BaseTask? task, Action onComplete)
    {
        const float MainLineDelay = 1.2f;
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

    private static ReturnToMapDef? GetReturnToMapDef() =>
        ScenesManager.Instance.SceneParams?.GetValueOrDefault(GlobalParams.ReturnToMapDef) as ReturnToMapDef?;

    private void OnSceneTransitionEndedEvent(SceneTransitionEndedEvent e)
    {
        if (e.State != SceneTransitionState.Hided)
        {
            return;
        }
        UserManager.ForceSave();
        if (ScenesManager.Instance.SceneParams is null)
        {
            ArriveAfterStart();
        }
        else if (GetReturnToMapDef() is not { } def)
        {
            NextFsmStep(false);
            HighlightEnergyIfNeeded();
        }
        else if (def is { IsCompleted: true, Rewards: not { Count: > 0 } })
        {
            ArriveWithoutReward(def);
        }
        else if (!def.IsCompleted)
        {
            HighlightEnergyIfNeeded();
        }
        else
        {
            ArriveWithReward(def);
        }
    }

    /// <summary>The story comes first; where it has nothing to say, the hero just walks on.</summary>
    private void ArriveWithoutReward(ReturnToMapDef def)
    {
        if (FsmController.Instance.IsNextStepCauseTransition() || !TryToMoveAvatarToNextLevel(NextLevelOf(def), static () => NextFsmStep(false)))
        {
            NextFsmStep(false);
        }
        HighlightEnergyIfNeeded();
    }

    private static string? NextLevelOf(ReturnToMapDef def)
    {
        LevelsControllerEngine levels = LevelsController.Instance;
        return levels.GetLevelById(def.LevelId) is { IsSide: false } level ? level.Next?.Id : levels.GetLastUnlockedLevelId();
    }

    private void ArriveWithReward(ReturnToMapDef def)
    {
        if (ShowClaimDialog(def) is null)
        {
            NextFsmStep(false);
            return;
        }
        if (Bot.Instance.Mode == BotMode.Playing)
        {
            EventDispatcher.Instance.Raise(new ToggleMapDialogEvent { IsDialogVisible = true });
        }
        SignalpostEvents.SendMapLevelSuccess();
    }

    private void ArriveAfterStart()
    {
        const float SecondsToClaim = 0.3f;
        if (GetPendingClaim() is { } def && HasPlaceForClaim(def))
        {
            CorrectUiTargetSendEvent(def);
            SceneObject bubble = ShowClaimDialog(def)!;
            ScrollToPositionInWorld(bubble.Position, true, SecondsToClaim, Ease.InOutCubic, ZoomState.Def);
        }
        else if (!CheckFailedResourcesDelivery())
        {
            NextFsmStep(false);
            PiggyService.Current?.CreateDialogIfRewardNotClaim();
        }
    }

    private static ReturnToMapDef? GetPendingClaim()
    {
        List<Price>? rewards = null;
        LevelDef? level = ReadPending(UMFields.PENDING_CLAIM_LEVEL);
        if (level is not null)
        {
            rewards = ListPriceJsonHelper.Deserialize(Progress.GetValue(UMFields.PENDING_CLAIM_REWARD, ""));
        }
        else if ((level = ReadPending(UMFields.PENDING_REWARD)) is { } old)
        {
            rewards = LevelsController.Instance.GetRewardForLevel(old.Id, old.Stage);
        }
        return level is { } won ? new ReturnToMapDef { LevelId = won.Id, Stage = won.Stage, IsCompleted = true, Rewards = rewards } : null;
    }

    /// <summary>Reads "level@stage". Anything else is dropped.</summary>
    private static LevelDef? ReadPending(Key<string> key)
    {
        string text = Progress.GetValue(key, "");
        if (text.Length == 0)
        {
            return null;
        }
        if (text.Split('@') is [{ Length: > 0 } level, { } stage] && int.TryParse(stage, NumberStyles.None, CultureInfo.InvariantCulture, out int number))
        {
            return new LevelDef(level, number);
        }
        Progress.Remove(key);
        return null;
    }

    /// <summary>Another map may show while the reward of a level elsewhere waits.</summary>
    private bool HasPlaceForClaim(ReturnToMapDef def) => IsHeroAt(def) || GetLevelButton(def.LevelId) is not null;

    private bool IsHeroAt(ReturnToMapDef def) => PlayerAvatar.IsVisible && PlayerAvatar.CurrentPosition == def.LevelId;

    private SceneObject? ShowClaimDialog(ReturnToMapDef def)
    {
        if (!HasPlaceForClaim(def))
        {
            return null;
        }
        DialogsQueue?.ToggleSafeTime(false, this);
        m_isClaimOpen = true;
        Localizator texts = Localizator.Instance;
        SceneObject bubble = DialogRebuildPrefab.Copy();
        DialogRebuild dialog = bubble.Find<DialogRebuild>()!;
        dialog.Init(new DialogRebuildDef
        {
            Mode = DialogRebuildMode.Claim,
            Text = string.Format(CultureInfo.InvariantCulture, texts.Get("dialog.claim.title"), LevelUtils.GetUserFriendlyLevelName(def.LevelId!, def.Stage)),
            BtnText = texts.Get("dialog.claim.button"),
            Prieces = def.Rewards ?? [],
            DisableOnCancel = true,
        });
        bool isOverHero = IsHeroAt(def);
        SceneObject under = isOverHero ? PlayerAvatar.Host : GetLevelButton(def.LevelId)!.Host;
        bubble.SetParent(under.Parent, keepPlace: true);
        bubble.LocalPosition = under.LocalPosition + new Vector3(0, isOverHero ? AboveHero : AbovePin, 0);
        dialog.OnOkPlinthAction = _ => OnClaimed(def);
        return bubble;
    }

    private void OnClaimed(ReturnToMapDef def)
    {
        m_isClaimOpen = false;
        InputController.Instance.ToggleInput(false, this);
        TouchCameraControl.ForceEnableTouch = true;
        Progress.SetValue(UMFields.PENDING_DELIVERY_CALLBACK, $"{def.LevelId}@{def.Stage}");
        UserManager.ForceSave();
        ResourcesDelivery(def, skipped =>
        {
            InputController.Instance.ToggleInput(true, this);
            Progress.SetValue(UMFields.PENDING_DELIVERY_CALLBACK, "");
            AfterResourcesDelivery(def, skipped);
            UserManager.ForceSave();
            DialogsQueue?.ToggleSafeTime(true, this);
        });
    }

    /// <summary>The player left the map without claiming: waiting dialogs must not wait for ever.</summary>
    private void ForgetClaim()
    {
        if (m_isClaimOpen)
        {
            DialogsQueue?.ToggleSafeTime(true, this);
        }
    }

    private void AfterResourcesDelivery(ReturnToMapDef data, bool skipped)
    {
        const string LevelOfFirstSecondaryTasks = "7";
        EventDispatcher.Instance.Raise(new ResourcesDeliveryCompletedEvent { LevelDef = new LevelDef(data.LevelId!, data.Stage) });
        UpdateSpecialEventLevelsCache(allowReinitLevelsEngine: false);
        LevelsControllerEngine levels = LevelsController.Instance;
        string? next = NextLevelOf(data);
        bool isWalking = TryToMoveAvatarToNextLevel(next, () =>
        {
            if (next == LevelOfFirstSecondaryTasks)
            {
                TaskService.Current?.SelectFirstSecondaryQueststIfNeeded();
            }
            NextFsmStep(!skipped);
        });
        if (isWalking)
        {
            return;
        }
        if (levels.IsAllStageInCurrentWorldComplete() && !levels.IsAllStageComplete && Bot.Instance.Mode != BotMode.Playing)
        {
            CelebrateWorld(skipped);
            return;
        }
        GiveInputBack();
        NextFsmStep(!skipped);
        HighlightEnergyIfNeeded();
    }

    /// <summary>Two volleys over the whole map, the praise, and volleys without end behind it.</summary>
    private void CelebrateWorld(bool skipped)
    {
        const float QuietSeconds = 10;
        const float ScrollSeconds = 2;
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

    private void GiveInputBack()
    {
        InputController.Instance.ToggleInput(true, this);
        TouchCameraControl.ForceEnableTouch = false;
    }

    private static void HighlightEnergyIfNeeded()
    {
        if (ScenesManager.Instance.SceneParams?.GetValueOrDefault(GlobalParams.Tags) is not List<string> tags)
        {
            return;
        }
        if (CurrencyHelper.GetResourceAmount(CurrencyType.InfiniteGameEnergy) < GameData.Instanse.InfiniteGameEnergyMaxCount && tags.Contains(EnergyLevelsTag))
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
        tags.Remove(EnergyLevelsTag);
    }
}
