namespace TavinWendle.Tests.Map;

/// <summary>
/// Each story of each land goes from its first state to its last, also if the game ends in the middle of every scene.
/// A class for each land lets them run side by side; new stories are found by themselves.
/// </summary>
public abstract class EveryStoryTests(Scenes map)
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Its_stories_come_to_their_end(bool isEndedByForce)
    {
        List<string> faults = [];
        foreach (string name in StoryPlayer.NamesOn(map))
        {
            using StoryPlayer player = new(map, name, isEndedByForce);
            if (player.Play() is { } fault)
            {
                faults.Add(fault);
            }
        }
        Assert.True(faults.Count == 0, string.Join("\n", faults));
    }
}

public sealed class MillbrookStoryTests() : EveryStoryTests(Scenes.MapEngland);

public sealed class KipperseaStoryTests() : EveryStoryTests(Scenes.MapFrance);

public sealed class OtterwoldStoryTests() : EveryStoryTests(Scenes.MapWorld3);

public sealed class SandpocketStoryTests() : EveryStoryTests(Scenes.MapWorld4);

public sealed class ClinkstoneStoryTests() : EveryStoryTests(Scenes.MapWorld5);

public sealed class MittenfellStoryTests() : EveryStoryTests(Scenes.MapWorld6);

public sealed class NorthbellStoryTests() : EveryStoryTests(Scenes.MapWorld7);
