namespace TavinWendle.Tests.Map;

public class IntroTests
{
    [Fact]
    public void A_land_begins_with_its_scene_until_the_player_has_seen_it()
    {
        using TestMap map = new();
        Config.UserManager.Instance.SetValue(UMFields.MAP_IS_INTRO_COMPLETED, false);
        SceneObject left = Begin(map);
        Assert.True(BasicIntro.IsIntro);
        left.Destroy();
        map.Game.Frame();
        Assert.False(BasicIntro.IsIntro);

        Intro intro = Begin(map).GetComponent<Intro>()!;
        Tell(SceneTransitionState.Showed);
        Assert.True(BasicIntro.IsIntro);
        Tell(SceneTransitionState.Hided);
        Assert.Equal((false, true), (BasicIntro.IsIntro, intro.IsCurrentTutorialCompleted()));

        Begin(map);
        Assert.False(BasicIntro.IsIntro);
    }

    private static SceneObject Begin(TestMap map)
    {
        SceneObject land = new("land");
        land.Add<Intro>();
        map.Game.Frame();
        return land;
    }

    private static void Tell(SceneTransitionState state) => EventDispatcher.Instance.Raise(new SceneTransitionEndedEvent { State = state });
}
