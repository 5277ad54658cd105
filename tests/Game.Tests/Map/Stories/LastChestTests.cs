/*
 * Ends the game around the payment of a task's chest and starts another from the same disk, then
 * compares the coins with those from before plus one chest. The first test saves while the chest
 * is still owed. The second saves while the reward window stands open, and lets both games run the
 * story to its end.
 */
namespace TavinWendle.Tests.Map;

/// <summary>The chest of a finished task is the player's once, whenever the game ends.</summary>
public sealed class LastChestTests
{
    private const int InTheChest = 100;

    private static int Coins => CurrencyHelper.GetResourceAmount(CurrencyType.Coin);

    [Fact]
    public void A_chest_that_had_no_time_to_come_is_paid_at_the_next_start()
    {
        const int InThisChest = 40;
        using TestMap map = new();
        TaskService.Current!.SetMainLineTaskByUid(1, "World1Donkey");
        int before = Coins;
        Config.UserManager.ForceSave();

        using TestMap again = new(map.Disk());
        // Compared before Open, so the 40 coins must have come while the second TestMap was being
        // made. Opening the map afterwards must not add them again.
        Assert.Equal((before + InThisChest, "Sailor"), (Coins, TaskService.Current!.GetMainLineTask()?.Uid));
        again.Open();
        Assert.Equal(before + InThisChest, Coins);
    }

    [Theory]
    [InlineData(Scenes.MapFrance, 2, "FinalBattleBlackKnight", "Sharing", "Final2")]
    [InlineData(Scenes.MapWorld7, 7, "World7Cannon", "WKBubble", "DropReward")]
    public void The_last_chest_is_paid_once(Scenes land, int world, string story, string before, string paying)
    {
        FsmState end = new($"{story}:Disabled");
        int paid;
        TestInstallation disk;
        using (TestMap map = new(map: land))
        {
            TaskService.Current!.SetMainLineTaskByUid(world, story);
            paid = Coins + InTheChest;
            BeginReward();
            map.Game.Until(static () => Scene.Find<DialogQuestReward>() is { CurrentDialogState: DialogState.Displayed });
            Config.UserManager.ForceSave();
            // Taken before the window is closed: the second game begins with the story not yet
            // ended, although this one goes on to its end.
            disk = map.Disk();
            Scene.Find<DialogQuestReward>()!.CloseDialog();
            map.Game.Until(HasEnded);
            map.Open();
            // Three more seconds on the reopened map give a second payment time to show.
            map.Game.Seconds(3);
            Assert.Equal((paid, null), (Coins, TaskService.Current!.GetMainLineTask()));
        }

        using TestMap again = new(disk, land);
        Assert.False(HasEnded());
        // The same scene is played again from the save, and the sum must stay at one chest of 100.
        BeginReward();
        again.Game.Until(HasEnded);
        Assert.Equal((paid, null), (Coins, TaskService.Current!.GetMainLineTask()));

        bool HasEnded() => FsmController.Instance.GetStateOfObject(story) is { } now && now == end;

        void BeginReward()
        {
            FsmController.Instance.SetStateForObject(FsmController.Instance.GetFsmObject(story)!, new FsmState($"{story}:{before}"));
            StoryVerbs.Next(new FsmState($"{story}:{paying}"));
        }
    }
}
