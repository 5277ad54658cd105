/*
 * Gives those who work on the map shortcuts: buttons that take all lives, offer to share or start
 * the bot, and methods that win a stage, place heroes at pins or try out walks. They act on the
 * real game state through the game's own managers, so lives, rewards and progress truly change.
 * Most of them need a map to be there, since Map takes MapController.Instance for granted. Winning
 * a stage ends by loading the map scene again with the result, as a return from a level.
 */
using Automator;
using Config;

namespace TavinWendle;

// For whoever works on the map.
public partial class MapTopPanelController
{
    [Doc("Opens the offer to share.")]
    public SceneObject? BtnDebug1 { get; set; }

    [Doc("Takes all lives.")]
    public SceneObject? BtnDebug2 { get; set; }

    [Doc("Starts the bot.")]
    public SceneObject? BtnBot { get; set; }

    [Doc("Opens and closes the row of these buttons.")]
    public SceneObject? BtnExpand { get; set; }

    private static MapController Map => MapController.Instance!;

    /// <summary>Shows what only developers see on a map.</summary>
    public static void EnableDebugMenu()
    {
        Preferences.SetBool("Debug/Active", true);
        Map.ToogleDbg(true);
    }

    public void OnExpandPanelClick()
    {
        // Each button flips its own state, so buttons that differ at first go on differing. A
        // missing one is passed over.
        foreach (SceneObject? button in (SceneObject?[])[BtnDebug1, BtnDebug2, BtnBot])
        {
            button?.Active = !button.Active;
        }
        // The arrow follows the new state of BtnDebug1 alone, and is "<" if that button is
        // missing.
        BtnExpand?.Find<Text>()?.Value = BtnDebug1 is { Active: true } ? ">" : "<";
    }

    /// <summary>Offers to share, without a story that would have to come that far.</summary>
    public void OnDebug1Click()
    {
        // If no offer has this Uid, nothing happens.
        if (GameData.Instanse.SharingData.Find(static offer => offer.Uid == "World1John") is { } john)
        {
            DialogShare.CreateAndShow(john.MessageKey, john.ImageUrl, john.FeedUrl, "", static () => StandardDialogsFactory.ShowWithTitleMessageAndOk("OK", "YO!"));
        }
    }

    /// <summary>Takes all lives, so that a video is offered for one.</summary>
    public void OnDebug2Click()
    {
        UserManager.Instance.SetValue(UMFields.AD_COUNT, 3);
        UserManager.Instance.SetValue(UMFields.AD_USED_FOR_LIFE_TIMESTEMP, DateTime.MinValue);
        LifeController lives = LifeController.Instance;
        // The loop also ends when a round takes nothing. From 3 lives it goes 2, 1, 0; if the
        // count stays at 5, the second check finds 5 < 5 false and stops, where it would otherwise
        // run forever.
        for (int before = int.MaxValue; lives.CurrentLivesCount > 0 && lives.CurrentLivesCount < before;)
        {
            before = lives.CurrentLivesCount;
            lives.LockLife();
            lives.ConsumeLockedLife();
        }
        // The lives were taken without going through the counters, so this event makes
        // MapLivesController write the new number.
        EventDispatcher.Instance.Raise(new UpdateResourceValueCompleteEvent { Currency = CurrencyType.Life });
    }

    public void OnBtnReloadSceneClick()
    {
        // The parameters go first, so that the scene does not start again with those of the last
        // load.
        ScenesManager.Instance.ClearSceneParams();
        ScenesManager.Instance.ReloadCurrentScene();
    }

    public void OnForceFsmControllerStep() => FsmController.Instance.Step();

    /// <summary>Whoever welcomes the hero is heard out first: the scenario begins behind the welcome.</summary>
    public void OnBtnBotClick() => Run(HearWelcome());

    /// <summary>The next stage of the last open level is won as if it had been played.</summary>
    public void CompleteCurrentLevel()
    {
        const int LastStage = 3;
        const int Score = 1024;
        LevelsControllerEngine levels = LevelsController.Instance;
        string level = levels.GetLastUnlockedLevelId();
        // A blocker at or before the level stops this, since progress must not pass it.
        if (MapController.GetFirstBlockedLevelId() is { } blocked && LevelUtils.CompareLevelsPositions(level, blocked, LevelComparsionResult.AfterOrSame))
        {
            Log.Warning("Release blocker first!");
            return;
        }
        // After stage 2 comes 3. After stage 3 comes 4, which is above LastStage, so a finished
        // level is left alone.
        int stage = levels.GetLastCompletedStageForLevel(level) + 1;
        if (stage > LastStage || !levels.IsStageExist(level, stage))
        {
            return;
        }
        List<Price> rewards = levels.GetRewardForLevel(level, stage);
        rewards.ForEach(static reward => CurrencyHelper.AddResource(reward.Currency, reward.Amount, "debug", isUpdateEvent: true));
        levels.SetStageCompleted(level, stage, Score);
        SocialUtils.SendUserPosition(level, stage);
        // The building's state is set before the scene loads, so that the new map can start from
        // it.
        MendBuildingOf(LevelUtils.GetLevelFileName(level, stage));
        TaskService.Current?.MarkAsViewedAll();
        ScenesManager.Instance.LoadScene(ScenesManager.Instance.GetCurrentMapScene(), new()
        {
            [GlobalParams.ReturnToMapDef] = new ReturnToMapDef { LevelId = level, Stage = stage, IsCompleted = true, Rewards = rewards },
        });
    }

    /// <summary>Puts the hero on both sides of every pin, to see how he stands there.</summary>
    public void ShowAllTavin()
    {
        SceneObject hero = ResourcesManager.Instance.Load<SceneObject>("Map/PlayerAvatar")!;
        // Nested levels are left out. A pin whose level is not found is kept, because the pattern
        // fails on null too.
        foreach (LevelButton pin in Map.LevelButtons.Where(static pin => LevelsController.Instance.GetLevelById(pin.Level) is not { NestingIndex: > 0 }))
        {
            pin.Host.Active = true;
            pin.Button.Interactable = true;
            pin.UpdateImage(MapLevelState.Gold, pressed: false, refreshText: false);
            Stand(hero, pin.PlayerPointOut, $"PlayerAvatar_{pin.Level}_Out");
            Stand(hero, pin.PlayerPointIn, $"PlayerAvatar_{pin.Level}_In");
        }
    }

    /// <summary>The hero walks from point to point, there and back.</summary>
    public void OnBtnDebugFuncClick()
    {
        const float SecondsOfWalk = 4;
        int[] way = [1, 2, 3, 4, 1, 4, 3, 2, 1];
        SceneObject?[] points = Array.ConvertAll(way, static number => Scene.Find($"TST_{number}"));
        // All points are checked before the first step. If the fourth is the first one missing,
        // way[3] names it as TST_4.
        if (Array.IndexOf(points, null) is var missing and >= 0)
        {
            Log.Warning($"This map has no point TST_{way[missing]}");
            return;
        }
        Sequence walks = Tweens.Sequence();
        for (int i = 1; i < points.Length; i++)
        {
            (SceneObject from, SceneObject to) = (points[i - 1]!, points[i]!);
            // Nine points make eight walks. The pair is declared inside the loop, so each step
            // keeps its own two points, and the map is asked for again at each step because it may
            // be gone by then.
            walks.Then(() => Map.OrNone()?.PlayerAvatar.FreeMove(from, to, null, scrollCameraToStartPoint: true, forceToggleVisibility: true)).Delay(SecondsOfWalk);
        }
    }

    private static IEnumerable<Wait> HearWelcome()
    {
        const float Quiet = 2;
        const float Pause = 0.1f;
        // The scenario needs two unbroken seconds of quiet. Any dialog or locked input sets the
        // count back to 0, so a second speech that follows the first is waited for as well.
        for (float quiet = 0; quiet < Quiet; quiet += Pause)
        {
            // A dialog still on its way in is left until its animation has ended, and closed on a
            // later round.
            if (DialogRebuild.Open is { IsShowAnimationCompleted: true } speech)
            {
                speech.OnClose(DialogResult.Cancel, isFromButton: false);
            }
            if (DialogRebuild.IsAnyDialogRebuildDisplayed || !InputController.Instance.InputEnabled)
            {
                quiet = 0;
            }
            yield return Wait.Seconds(Pause);
        }
        BotScenarios.ExecuteScenarioCurrentWorld();
    }

    /// <summary>What is repaired beside the board is repaired on the map too.</summary>
    private static void MendBuildingOf(string file)
    {
        LevelConfig level = LevelConfig.Load(file);
        if (level.LevelType != LevelType.Collect || level.GameBoardBuildingDef is not { } def)
        {
            return;
        }
        // A missing object or component gives None, and then the map stays as it is.
        FsmState won = ResourcesManager.Instance.Load<SceneObject>($"GameBoard/Buildings/GameBoard{def.TargetType}")?.Find<GameBoardBuilding>()?.StateToSetOnWin ?? FsmState.None;
        if (won != FsmState.None && FsmController.Instance.GetFsmObject(won.GetObjectName()) is { } story)
        {
            FsmController.Instance.SetStateForObject(story, won);
        }
    }

    private static void Stand(SceneObject hero, SceneObject point, string name)
    {
        // Copies from an earlier call are removed so that they don't pile up. The real hero may be
        // standing at this point and must stay.
        foreach (SceneObject before in point.Children.Where(static thing => thing != Map.PlayerAvatar.Host))
        {
            before.Destroy();
        }
        SceneObject copy = hero.Copy();
        copy.SetParent(point, keepPlace: false);
        copy.Name = name;
    }
}
