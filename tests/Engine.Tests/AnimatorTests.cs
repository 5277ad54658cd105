using System.Xml.Linq;

namespace TavinWendle.Tests;

public class AnimatorTests
{
    private const string Counter = """
        <animator>
          <state name="Rest" clip="rest"/>
          <state name="Show" clip="show" on="Show"/>
          <state name="Hide" clip="hide"/>
          <state name="Open" clip="show"/>
          <go from="Show" to="Hide" on="Hide" at="1"/>
          <go from="Rest" to="Open" when="IsOpen"/>
          <go from="Open" to="Rest" when="not IsOpen"/>
          <clip name="rest" length="1"/>
          <clip name="show" length="0.5"> <track of="body" y="0:0 0.5:10,Linear"/> </clip>
          <clip name="hide" length="0.5"> <track of="body" y="0:10 0.5:0,Linear" scale="0:1 0.5:3,Linear"/> </clip>
        </animator>
        """;

    private sealed class Ears : Component
    {
        public List<string> Heard { get; } = [];

        public void OnStep(string which) => Heard.Add(which);

        public void OnLeft() => Heard.Add("left");
    }

    private static Animator Make(string machine)
    {
        SceneObject figure = new("figure");
        new SceneObject("body", figure) { LocalPosition = new Vector3(0, 100, 0), Scale = new Vector3(-2, 2, 1) };
        figure.Add<Ears>();
        Animator animator = new() { Machine = AnimatorMachine.Read(XElement.Parse(machine)) };
        figure.Add(animator);
        return animator;
    }

    [Fact]
    public void A_trigger_set_too_early_waits_for_the_end_of_the_clip()
    {
        using HeadlessGame game = new();
        Animator animator = Make(Counter);
        game.Frame();

        animator.SetTrigger("Show");
        game.Frame();
        animator.SetTrigger("Hide");

        Assert.Equal(0.5, game.Until(() => animator.StateOf() == "Hide"), 0.02);
        Assert.Equal(110, animator.Host.Find("body")!.LocalPosition.Y, 0.5f);
        game.Seconds(0.6);
        Assert.Equal(new Vector3(-6, 6, 1), animator.Host.Find("body")!.Scale);
    }

    [Fact]
    public void One_clip_may_scale_both_ways_and_another_one_way()
    {
        using HeadlessGame game = new();
        Animator animator = Make("""
            <animator>
              <state name="Grow" clip="grow"/>
              <state name="Widen" clip="widen" on="Widen"/>
              <clip name="grow" length="1"> <track of="body" scale="0:2"/> </clip>
              <clip name="widen" length="1"> <track of="body" scaleX="0:3"/> </clip>
            </animator>
            """);
        game.Frame();
        Assert.Equal(new Vector3(-4, 4, 1), animator.Host.Find("body")!.Scale);

        animator.SetTrigger("Widen");
        game.Seconds(1.5);

        Assert.Equal("Widen", animator.StateOf());
        Assert.Equal(new Vector3(-6, 2, 1), animator.Host.Find("body")!.Scale);
    }

    [Fact]
    public void An_object_switched_off_and_on_begins_anew_but_keeps_its_mood()
    {
        using HeadlessGame game = new();
        Animator animator = Make(Counter);
        SceneObject body = animator.Host.Find("body")!;
        animator.SetTrigger("Show");
        game.Seconds(0.3);
        animator.SetTrigger("Hide");

        animator.Enabled = false;
        game.Seconds(0.5);
        Assert.InRange(body.LocalPosition.Y, 105, 107);
        animator.Enabled = true;
        Assert.Equal("Show", animator.StateOf());

        animator.Host.Active = false;
        Assert.False(animator.IsReady);
        animator.Set("IsOpen", true);
        animator.Host.Active = true;
        Assert.Equal(100, body.LocalPosition.Y);
        game.Frame();
        Assert.Equal("Open", animator.StateOf());
        game.Seconds(2);
        Assert.Equal("Open", animator.StateOf());
    }

    [Theory]
    [InlineData("", "1 2 left")]
    [InlineData("loop='true'", "1 2 1 2")]
    public void One_long_step_calls_every_event_once_and_in_order(string loop, string heard)
    {
        using HeadlessGame game = new();
        Animator animator = Make($"""
            <animator>
              <state name="Walk" clip="walk" leave="OnLeft" {loop}/>
              <clip name="walk" length="1"> <event at="0.9" call="OnStep 2"/> <event at="0.2" call="OnStep 1"/> </clip>
            </animator>
            """);
        game.Frame();
        game.Frame(1.95);
        game.Frame(0.01);

        Assert.Equal(heard, string.Join(' ', animator.GetComponent<Ears>()!.Heard));
    }

    [Fact]
    public void Advancing_restores_a_look_at_once()
    {
        using HeadlessGame game = new();
        Animator animator = Make("""
            <animator>
              <state name="Ship"/>
              <state name="Sail" clip="sail" on="Broken" next="Wreck"/>
              <state name="Wreck" clip="wreck"/>
              <go from="Sail" to="Ship" on="Home" fade="0.5"/>
              <clip name="sail" length="3"> <track of="body" turn="0:0 3:90"/> <event at="1" call="OnStep crash"/> </clip>
              <clip name="wreck" length="1"> <track of="body" turn="0:90 1:120"/> </clip>
            </animator>
            """);
        animator.SetTrigger("Broken");
        animator.Advance(0);
        Assert.Equal("Sail", animator.StateOf());
        animator.Advance(1000);

        Assert.Equal("Wreck", animator.StateOf());
        Assert.Equal(120, animator.Host.Find("body")!.Rotation.Z);
        Assert.Empty(animator.GetComponent<Ears>()!.Heard);

        animator.Play("Sail", at: 0.5f);
        game.Frame();
        Assert.Equal(45, animator.Host.Find("body")!.Rotation.Z, 0.01f);
        animator.SetTrigger("Home");
        game.Frame();
        game.Frame(0.25);
        Assert.Equal(22.5f, animator.Host.Find("body")!.Rotation.Z, 0.1f);
    }

    [Fact]
    public void A_scene_that_moves_by_itself_makes_no_garbage()
    {
        using HeadlessGame game = new();
        Animator animator = Make("""
            <animator>
              <state name="Sway" clip="sway" loop="true"/> <state name="Hop" clip="sway" on="Hop" next="Sway"/>
              <go from="Sway" to="Hop" when="Speed > 3"/>
              <clip name="sway" length="0.4"> <track of="body" turn="0:-2 0.2:2 0.4:-2" scale="0:1 0.2:1.1"/> </clip>
            </animator>
            """);
        animator.Host.Add(new ParticleSystem { Rate = 30, Loops = true, Life = 0.5f, Sizes = [1, 2], InWorld = true, WindShare = 1 });
        new SceneObject("wind").Add<Wind>();
        game.Seconds(2);

        long before = GC.GetAllocatedBytesForCurrentThread();
        game.Seconds(1);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    [Theory]
    [InlineData("<state name='A' next='B'/>", "there is no state \"B\"")]
    [InlineData("<state name='A' clip='hop'/>", "there is no clip \"hop\"")]
    [InlineData("<clip name='a'><track x='0.5'/></clip>", "\"0.5\" is no key")]
    [InlineData("<state name='A'/><go to='A' when='Open is 3'/>", "\"Open is 3\" is no condition")]
    public void A_fault_in_the_file_is_named(string content, string message) =>
        Assert.Contains(message, Assert.Throws<FormatException>(
            () => AnimatorMachine.Read(XElement.Parse($"<animator>{content}</animator>"))).Message, StringComparison.Ordinal);

    [Fact]
    public void A_second_clip_wins_over_the_first()
    {
        using HeadlessGame game = new();
        SceneObject hero = new("hero");
        ClipPlayer player = new()
        {
            Machine = AnimatorMachine.Read(XElement.Parse("""
                <animator>
                  <clip name="walk" length="2"> <track x="0:0 2:20,Linear" y="0:0 2:20,Linear"/> </clip>
                  <clip name="wave" length="1"> <track y="0:50"/> </clip>
                </animator>
                """)),
        };
        hero.Add(player);
        player.SetSpeed("walk", 2);
        player.Play("walk");
        player.Blend("wave", loop: true);
        game.Frame();
        game.Seconds(0.5);
        Assert.Equal(10, hero.LocalPosition.X, 0.01f);
        Assert.Equal(50, hero.LocalPosition.Y);
        game.Seconds(1);
        Assert.Equal(20, hero.LocalPosition.X);
    }

    [Fact]
    public void A_figure_far_out_of_sight_plays_on_unseen_and_shows_its_pose_when_the_view_comes_near()
    {
        using HeadlessGame game = new();
        Camera camera = new SceneObject("camera").Add<Camera>();
        Animator animator = Make("""
            <animator>
              <state name="Nod" clip="nod" loop="true"/>
              <state name="Leave" clip="leave" on="Leave"/>
              <clip name="nod" length="1"> <track of="body" turn="0:0 1:90,Linear"/> <event at="0.5" call="OnStep nod"/> </clip>
              <clip name="leave" length="1"> <track of="body" x="0:0 1:-5000,Linear"/> </clip>
            </animator>
            """);
        SceneObject body = animator.Host.Find("body")!;
        animator.Host.Position = new Vector3(5000, 0, 0);
        game.Seconds(0.1);
        float turn = body.Rotation.Z;
        game.Seconds(0.6);
        Assert.Equal(turn, body.Rotation.Z);
        Assert.Equal(["nod"], animator.Host.GetComponent<Ears>()!.Heard);

        camera.Host.Position = new Vector3(4800, 0, 0);
        game.Frame();
        Assert.Equal(63, body.Rotation.Z, 5f);

        camera.Host.Position = Vector3.Zero;
        animator.SetTrigger("Leave");
        game.Seconds(1.1);
        Assert.Equal(-5000, body.LocalPosition.X, 1f);
    }
}
