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
        // Each story has a game and a thread of its own.
        string[] faults = [.. StoryPlayer.NamesOn(map).AsParallel().Select(Play).OfType<string>()];
        Assert.True(faults.Length == 0, string.Join("\n", faults));

        string? Play(string name)
        {
            using StoryPlayer player = new(map, name, isEndedByForce);
            return player.Play();
        }
    }
}

public sealed class MillbrookStoryTests() : EveryStoryTests(Scenes.MapEngland);

public sealed class KipperseaStoryTests() : EveryStoryTests(Scenes.MapFrance);

public sealed class OtterwoldStoryTests() : EveryStoryTests(Scenes.MapWorld3);

public sealed class SandpocketStoryTests() : EveryStoryTests(Scenes.MapWorld4);

public sealed class ClinkstoneStoryTests() : EveryStoryTests(Scenes.MapWorld5);

public sealed class MittenfellStoryTests() : EveryStoryTests(Scenes.MapWorld6);

public sealed class NorthbellStoryTests() : EveryStoryTests(Scenes.MapWorld7);
