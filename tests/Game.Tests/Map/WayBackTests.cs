namespace TavinWendle.Tests.Map;

public class WayBackTests
{
    private const string First = "1";
    private const string Won = "2";
    private const string Next = "3";

    [Fact]
    public void A_reward_is_claimed_flies_to_its_counter_and_the_hero_walks_on()
    {
        using TestMap map = new();
        map.Win(First);
        map.FinishRoad();
        int before = TestMap.Stones;
        map.Win(Won);
        Assert.Equal(before + 1, TestMap.Stones);
        Assert.Equal($"{before}", TestMap.ShownStones);

        map.FinishRoad();

        Assert.Equal($"{before + 1}", TestMap.ShownStones);
        Assert.Equal(before + 1, TestMap.Stones);
        Assert.Equal(Next, TestMap.Map.PlayerAvatar.CurrentPosition);
        Assert.Null(TestMap.Bubble);
        Assert.True(InputController.Instance.InputEnabled);
    }

    [Fact]
    public void A_game_that_ends_anywhere_on_the_road_goes_on_from_there_and_pays_once()
    {
        const int Claim = 4;
        const int Moments = 24;
        int paid;
        List<TestInstallation> disks = [];
        using (TestMap map = new())
        {
            map.Win(First);
            map.Win(Won);
            paid = TestMap.Stones;
            for (int i = 0; i < Moments; i++)
            {
                if (i == Claim)
                {
                    TestMap.Bubble!.Button.Press();
                }
                disks.Add(map.Disk());
                map.Game.Seconds(0.25);
            }
        }
        foreach (TestInstallation disk in disks)
        {
            using TestMap again = new(disk);
            again.FinishRoad();

            string moment = $"moment {disks.IndexOf(disk)}";
            Assert.Equal((moment, paid, Next, true), (moment, TestMap.Stones, TestMap.Map.PlayerAvatar.CurrentPosition, InputController.Instance.InputEnabled));
            again.Open();
            again.Game.Seconds(1);
            Assert.Null(TestMap.Bubble);
            Assert.Equal($"{paid}", TestMap.ShownStones);
        }
    }

    [Fact]
    public void A_finished_land_is_celebrated_once()
    {
        using TestMap map = new();
        LevelsController.Instance.CompleteAllLevelsAndAllStages(skipLastStageOfLastLevel: false);
        Config.UserManager.Instance.SetValue(UMFields.CURRENT_MAP_AVATAR_POSITION(), "45");
        foreach (bool isCelebrated in (bool[])[true, false])
        {
            map.Open(new()
            {
                [GlobalParams.ReturnToMapDef] = new ReturnToMapDef { LevelId = "45", Stage = 1, IsCompleted = true, Rewards = [new Price(CurrencyType.Coin, 5)] },
            });
            map.FinishRoad();

            Assert.Equal(isCelebrated, Scene.Find<DialogAllStageComplete>() is not null);
            Scene.Find<DialogAllStageComplete>()?.OnButtonClose();
            map.Game.Seconds(5);
            Assert.True(InputController.Instance.InputEnabled);
            Assert.False(TestMap.Map.TouchCameraControl.ForceEnableTouch);
        }
    }
}
