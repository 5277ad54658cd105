using Automator;
using Config;

namespace TavinWendle;

// The way back from a level: take the reward, see it fly, walk on, hear the story's next step. Each stage leaves a
// mark in the progress and on the disk, so a game that ends on the way goes on from there.
public sealed partial class MapController
{
    private static Container Progress => UserManager.Instance;

    internal static SafeDialogsQueue? DialogsQueue => ApplicationController.Instance?.SafeDialogsQueue;

    /// <summary>Asks the story for its next step. Without one, what it waits for is shown again.</summary>
    public static void NextFsmStep(bool noCameraScrollOnHighlight)
    {
        if (Instance?.SpecialBuildingController is { } monument)
        {
            monument.AfterWords(() => Step(noCameraScrollOnHighlight));
        }
        else
        {
            Step(noCameraScrollOnHighlight);
        }
    }

    private static void Step(bool noCameraScrollOnHighlight)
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

    private static ReturnToMapDef? GetReturnToMapDef() =>
        ScenesManager.Instance.SceneParams?.GetValueOrDefault(GlobalParams.ReturnToMapDef) as ReturnToMapDef?;

    private void OnSceneTransitionEndedEvent(SceneTransitionEndedEvent e)
    {
        if (e.State != SceneTransitionState.Hided)
        {
            return;
        }
        UserManager.ForceSave();
        ReturnToMapDef? def = GetReturnToMapDef();
        if (ScenesManager.Instance.SceneParams is null)
        {
            ArriveAfterStart();
        }
        else if (def is { IsCompleted: false })
        {
            HighlightEnergyIfNeeded();
        }
        else if (def is { Rewards.Count: > 0 } won && ShowClaimDialog(won))
        {
            if (Bot.Instance.Mode == BotMode.Playing)
            {
                EventDispatcher.Instance.Raise(new ToggleMapDialogEvent { IsDialogVisible = true });
            }
            SignalpostEvents.SendMapLevelSuccess();
        }
        else
        {
            NextFsmStep(false);
            HighlightEnergyIfNeeded();
        }
    }

    private static string? NextLevelOf(ReturnToMapDef def)
    {
        LevelsControllerEngine levels = LevelsController.Instance;
        return levels.GetLevelById(def.LevelId) is { IsSide: false } level ? level.Next?.Id : levels.GetLastUnlockedLevelId();
    }

    private void ArriveAfterStart()
    {
        if (GetPendingClaim() is { } def && ShowClaimDialog(def))
        {
            CorrectUiTargetSendEvent(def);
        }
        else if (!CheckFailedResourcesDelivery())
        {
            NextFsmStep(false);
            PiggyService.Current?.CreateDialogIfRewardNotClaim();
        }
    }

    private void AfterResourcesDelivery(ReturnToMapDef data, bool skipped)
    {
        EventDispatcher.Instance.Raise(new ResourcesDeliveryCompletedEvent { LevelDef = new LevelDef(data.LevelId!, data.Stage) });
        UpdateSpecialEventLevelsCache(allowReinitLevelsEngine: false);
        LevelsControllerEngine levels = LevelsController.Instance;
        string? next = NextLevelOf(data);
        bool isWalking = TryToMoveAvatarToNextLevel(next, () =>
        {
            if (next == TaskManager.SECONDARY_LEVEL_START)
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
            CelebrateWorld(data, skipped);
            return;
        }
        GiveInputBack();
        NextFsmStep(!skipped);
        HighlightEnergyIfNeeded();
    }

    private void GiveInputBack()
    {
        Locks.GiveBack();
        TouchCameraControl.ForceEnableTouch = false;
    }
}
