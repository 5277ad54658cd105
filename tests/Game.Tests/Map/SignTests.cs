namespace TavinWendle.Tests.Map;

public class SignTests
{
    /// <summary>Beside the hero, beside each other and over the pictures of friends.</summary>
    [Theory]
    [InlineData(Scenes.MapEngland, "16", "16", "15")]
    [InlineData(Scenes.MapWorld3, "w3-45", "w3-28", "w3-28")]
    [InlineData(Scenes.MapWorld5, "w5-15", "w5-11 w5-12 w5-13", "w5-11 w5-12 w5-13")]
    [InlineData(Scenes.MapWorld7, "w7-30", "w7-27 w7-28 w7-29", "w7-28")]
    public void What_a_level_gives_is_told_without_hiding_the_number_of_any_other(Scenes land, string reached, string lit, string friends)
    {
        using TestMap map = new(map: land);
        CheatSheetLevelsController.ForceUnlockLevel(reached);
        map.Open();
        map.FinishRoad();
        TestMap.Map.FriendsPositionsController!.CreateAvatars(friends.Split(' ').GroupBy(static level => level, static _ => ""));
        foreach (string level in lit.Split(' '))
        {
            EventDispatcher.Instance.Raise(new ToggleLevelAwardBubbleEvent { Level = level, Award = new Price(CurrencyType.Wood, 1), IsEnabled = true });
        }
        map.Game.Seconds(1);

        Rect[] signs = [.. Sights.BoxesOf(SightKind.Promises)];
        Assert.NotEmpty(signs);
        Assert.DoesNotContain(Sights.Of(SightKind.Numbers), number => Sights.IsHidden(number.Box, signs));
    }
}
