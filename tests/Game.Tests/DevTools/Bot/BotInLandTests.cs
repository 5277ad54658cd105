using Automator;

namespace TavinWendle.Tests.DevTools;

/// <summary>The proof that every story can be finished: the bot knows who speaks after which level, and nobody else helps.</summary>
[Collection(LongestFirst.LongGames)]
public abstract class BotInLandTests(string level)
{
    [Fact]
    public void The_bot_plays_the_land_to_its_end()
    {
        using BotOnMap land = new(level);
        land.Play();
        MapInfo info = MapUtils.GetMapInfo(ScenesManager.Instance.GetCurrentMapScene())!;
        Assert.Equal(info.FsmStateWhenStoryCompleted, FsmController.Instance.GetStateOfObject(info.FsmStateWhenStoryCompleted.GetObjectName()));
        Assert.True(Scene.Find<SpecialBuildingController>()!.IsCompletelyRebuilded, "the monument is not finished");
        Assert.StartsWith("Bot progress: 100.0%", BotStatus.Text);
    }
}

// The lands run side by side.
public sealed class BotInLand1Tests() : BotInLandTests("2");

public sealed class BotInLand2Tests() : BotInLandTests("w2-1");

public sealed class BotInLand3Tests() : BotInLandTests("w3-1");

public sealed class BotInLand4Tests() : BotInLandTests("w4-1");

public sealed class BotInLand5Tests() : BotInLandTests("w5-1");

public sealed class BotInLand6Tests() : BotInLandTests("w6-1");

public sealed class BotInLand7Tests() : BotInLandTests("w7-1");
