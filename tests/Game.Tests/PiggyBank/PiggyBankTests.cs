using TavinWendle.Tests.GameplayUi;
using TavinWendle.Tests.Map;

namespace TavinWendle.Tests.PiggyBank;

public class PiggyBankTests
{
    private const int Savings = 900;

    private static PiggyManager Piggy => PiggyService.Current!;

    /// <summary>The countdown of 45 minutes stands still while the window is away.</summary>
    [Theory]
    [InlineData(40, 1800)]
    [InlineData(50, 1125)]
    public void Whoever_is_in_time_doubles_the_coins_and_whoever_is_late_keeps_a_share(int minutes, int coins)
    {
        using TestMap map = new();
        PiggyService.Instance.SetManager(new PiggyManager());
        Reach(map, 22);
        map.Game.Seconds(1);
        Assert.True(Piggy.IsOffered);
        Scene.Find<PiggyOnMap>()!.ShowFirstTutorial();
        map.Game.Seconds(2);
        map.Picture("piggy-intro");
        new Mouse(map.Game).Click(Scene.Find<MapBlockerRegion>()!.TouchRegion.Host.Position, "the piggy");
        map.Game.Seconds(2);
        map.Picture("piggy-start");
        map.Click(Dialog.BottomButton);
        map.Game.Until(static () => Scene.Find<DialogLoadLevel>() is { CurrentDialogState: DialogState.Displayed });
        Assert.Empty(InputController.Instance.InputBlockers);
        Assert.Equal(2700, Piggy.GetTimer()!.GetTotalSeconds(), 10f);

        Piggy.TimerPause();
        Clock.Set(Clock.UtcNow.AddHours(3));
        Piggy.TimerResume();
        Clock.Set(Clock.UtcNow.AddMinutes(minutes));
        Reach(map, minutes < 45 ? 26 : 24);
        map.Game.Seconds(2);
        map.Picture($"piggy-map-{minutes}");
        Scene.Find<PiggyOnMap>()!.OnClick();
        map.Game.Seconds(1);
        map.Picture($"piggy-race-{minutes}");
        map.Game.Until(static () => Dialog is { TapToClaimView.Alpha: >= 1 });
        map.Game.Seconds(1);
        map.Picture($"piggy-claim-{minutes}");
        for (int taps = 0; taps < 3; taps++)
        {
            new Mouse(map.Game).Click(Screen.Size / 2);
        }
        map.Game.Seconds(5);

        Assert.Equal(coins, CurrencyHelper.GetResourceAmount(CurrencyType.Coin));
        Assert.Equal(PiggyStateType.Ready, Piggy.PiggyState);
        Assert.Equal(3, Piggy.GetPiggy()!.WorldIndex);
        Assert.Null(Scene.Find<DialogPiggyBank>());
        Assert.Empty(InputController.Instance.InputBlockers);
    }

    /// <summary>The last story wants the view for its level, which is far away.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(0.2)]
    [InlineData(1.2)]
    [InlineData(2)]
    public void The_bright_place_on_the_dark_map_stays_in_view_whoever_else_leads_it(double after)
    {
        using TestMap map = new();
        PiggyService.Instance.SetManager(new PiggyManager());
        Reach(map, 22);
        map.Game.Seconds(1);
        Scene.Find<PiggyOnMap>()!.ShowFirstTutorial();
        map.Game.Seconds(after);
        EventDispatcher.Instance.Raise(new ScrollMapToTransformEvent { Transform = MapController.GetLevelButton("1")!.Host, Animated = true, AnimationTime = 0.5f });
        map.Game.Seconds(4);

        new Mouse(map.Game).Click(Scene.Find<MapBlockerRegion>()!.TouchRegion.Host.Position, "the piggy");
        map.Game.Seconds(2);

        Assert.Equal(DialogState.Displayed, Dialog.CurrentDialogState);
    }

    /// <summary>The thieves need 45 minutes, and level 26 is the last of the run.</summary>
    [Theory]
    [InlineData(23, null, null)]
    [InlineData(24, 10, "dialog.piggybank.outOff.message")]
    [InlineData(24, 50, null)]
    [InlineData(26, 50, "dialog.piggybank.outOffLastLevel.message")]
    public void Whoever_gives_a_level_up_is_told_that_the_piggy_is_in_danger(int level, int? minutes, string? words)
    {
        using PlayedLevel played = new();
        PiggyService.Instance.SetManager(new PiggyManager());
        Piggy.Create();
        for (int won = 1; won < level; won++)
        {
            LevelsController.Instance.SetStageCompleted($"{won}", 1, 0);
        }
        if (minutes is { } late)
        {
            Piggy.StartTimer();
            Clock.Set(Clock.UtcNow.AddMinutes(late));
        }
        DialogLevelFailed.CreateAndShow(isExit: true);
        played.Game.Seconds(2);
        played.Picture($"piggy-at-stake-{level}-{minutes}");

        PiggyDialogContent? reminder = Scene.Find<PiggyDialogContent>();
        Assert.Equal(words is null ? null : Localizator.Instance.Get(words), reminder?.Message.Value);
        Assert.Equal(level == 24 && words is not null, reminder?.Timer.Exists() == true);
    }

    [Theory]
    [InlineData(1, "The piggy waits at level 24 in another land.")]
    [InlineData(4, null)]
    public void The_piggy_tells_of_the_land_where_it_waits_until_none_has_anything_left_to_save(int run, string? words)
    {
        using TestMap map = new();
        PiggyService.Instance.SetManager(new PiggyManager());
        Reach(map, 22);
        Assert.NotNull(Scene.Find<PiggyOnMap>());

        Config.UserManager.Instance.SetValue(UMFields.PIGGY, run);
        map.Open();

        Scene.Find<PiggyOnMap>()?.OnClick();
        map.Game.Seconds(1);
        Assert.Equal(words, Scene.Find<TextBober>()?.TextBubble.Value);
    }

    /// <summary>His newest land has no piggy of its own.</summary>
    [Theory]
    [InlineData("", "w3-24")]
    [InlineData("w3-24", "w5-35")]
    [InlineData("w3-24 w5-35", "w7-14")]
    [InlineData("w3-24 w5-35 w7-14", null)]
    public void Whoever_has_passed_runs_without_a_race_is_told_of_the_first_that_he_can_still_win(string passed, string? next)
    {
        using TestMap map = new();
        PiggyService.Instance.SetManager(new PiggyManager());
        Config.UserManager.Instance.SetValue(UMFields.PIGGY, 0);
        int newestLand = 2;
        foreach (string last in passed.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            Config.UserManager.Instance.SetValue($"Levels/World_{LevelUtils.GetWorldFromLevelId(last)}/StageCompleted", $"{last}:1");
            newestLand += 2;
        }
        Config.UserManager.Instance.SetValue(UMFields.LEVELS_LAST_UNLOCKED($"World_{newestLand}"), 1);
        Reach(map, 26);
        Assert.Equal(next, Piggy.GetPiggy()?.Level);
    }

    private static DialogPiggyBank Dialog => Scene.Find<DialogPiggyBank>()!;

    private static void Reach(TestMap map, int lastLevel)
    {
        for (int level = 1; level <= lastLevel; level++)
        {
            LevelsController.Instance.SetStageCompleted($"{level}", 1, 0);
        }
        CurrencyHelper.AddResource(CurrencyType.Coin, Savings - CurrencyHelper.GetResourceAmount(CurrencyType.Coin), "test", true);
        Config.UserManager.Instance.SetValue(UMFields.CURRENT_MAP_AVATAR_POSITION(), $"{lastLevel + 1}");
        map.Open();
    }
}
