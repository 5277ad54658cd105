namespace TavinWendle.Tests.Map;

/// <summary>The chest at the end of the last land is the player's once, however often its scene is played.</summary>
public sealed class LastChestTests
{
    private const int InTheChest = 100;

    private static int Coins => CurrencyHelper.GetResourceAmount(CurrencyType.Coin);

    [Fact]
    public void The_last_chest_is_paid_once()
    {
        int paid;
        TestInstallation disk;
        using (TestMap map = new(map: Scenes.MapWorld7))
        {
            TaskService.Current!.SetMainLineTaskByUid(7, "World7Cannon");
            paid = Coins + InTheChest;
            BeginReward();
            map.Game.Until(static () => Scene.Find<DialogQuestReward>() is { CurrentDialogState: DialogState.Displayed });
            Config.UserManager.ForceSave();
            disk = map.Disk();
            Scene.Find<DialogQuestReward>()!.CloseDialog();
            map.Game.Until(static () => StoryVerbs.IsIn(FsmStateWorld7Cannon.Disabled));
            map.Open();
            map.Game.Seconds(3);
            Assert.Equal((paid, null), (Coins, TaskService.Current!.GetMainLineTask()));
        }

        using TestMap again = new(disk, Scenes.MapWorld7);
        Assert.True(StoryVerbs.IsIn(FsmStateWorld7Cannon.HasResources));
        BeginReward();
        again.Game.Until(static () => StoryVerbs.IsIn(FsmStateWorld7Cannon.Disabled));
        Assert.Equal((paid, null), (Coins, TaskService.Current!.GetMainLineTask()));
    }

    private static void BeginReward()
    {
        FsmController.Instance.SetStateForObject(FsmController.Instance.GetFsmObject("World7Cannon")!, new FsmState(FsmStateWorld7Cannon.WKBubble));
        StoryVerbs.Next(FsmStateWorld7Cannon.DropReward);
    }
}
