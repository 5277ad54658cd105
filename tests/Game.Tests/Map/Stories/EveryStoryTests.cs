namespace TavinWendle.Tests.Map;

/// <summary>
/// Each story of each land goes from its first state to its last, also if the game ends in the middle of every scene.
/// A class for each land lets them run side by side; new stories are found by themselves.
/// </summary>
[Collection(LongestFirst.LongGames)]
public abstract class EveryStoryTests(Scenes map)
{
    [Fact]
    public void Its_stories_come_to_their_end_and_pay_the_same_whether_or_not_the_game_ends_by_force()
    {
        // Each story has a game and a thread of its own.
        string[] faults = [.. StoryPlayer.NamesOn(map).AsParallel().Select(PlayTwice).OfType<string>()];
        Assert.True(faults.Length == 0, string.Join("\n", faults));

        string? PlayTwice(string name)
        {
            using StoryPlayer calm = new(map, name, isRough: false);
            if (calm.Play() is { } fault)
            {
                return fault;
            }
            string purse = calm.Purse;
            using StoryPlayer rough = new(map, name, isRough: true);
            return rough.Play() ?? (rough.Purse == purse ? null : $"{name}: leaves {purse}, but after forced ends {rough.Purse}");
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
