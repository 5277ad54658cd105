using TavinWendle.Tests.Map;

namespace TavinWendle.Tests.App;

public class MovingThingsTests
{
    [Theory]
    [InlineData("Rockfall", "Fall", "mine_crack")]
    [InlineData("Rockfall", "Fall", "figure_set")]
    [InlineData("BlackFlag", "Fall", "target")]
    [InlineData("TomatoSoldier", "Fight", "tomatoes_throw")]
    [InlineData("ArmyTorches", "Spawn", "torch")]
    public void What_moves_on_a_map_is_heard(string thing, string trigger, string clip)
    {
        using TestMap map = new();
        SceneObject copy = Library.Current.Template(thing)!.Copy();
        map.Game.Seconds(1);
        Assert.False(AudioManager.Instance!.ClipIsPaying(clip));
        copy.GetComponent<Animator>()!.SetTrigger(trigger);
        map.Game.Until(() => AudioManager.Instance!.ClipIsPaying(clip), atMost: 3);
    }
}
