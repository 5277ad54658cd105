namespace TavinWendle.Tests;

/// <summary>What the game's waits, sequences and movements promise.</summary>
public sealed class TweenTests : IDisposable
{
    private readonly HeadlessGame m_game = new();
    private readonly List<string> m_heard = [];

    public void Dispose() => m_game.Dispose();

    private Action Say(string word) => () => m_heard.Add(word);

    private SceneObject Thing(string name = "thing") => new(name);

    private Sequence WaitCallWait() => (Sequence)Tweens.Sequence("row").Delay(0.5f).Then(Say("call")).Delay(0.5f).OnEnd(Say("end"));

    [Theory]
    [InlineData("kill", 0.6, "call")]
    [InlineData("complete", 0.3, "end")]
    [InlineData("complete with calls", 0.3, "call end")]
    [InlineData("nothing", 1.2, "call end")]
    public void A_sequence_can_be_cut_short(string how, double after, string heard)
    {
        WaitCallWait();
        m_game.Seconds(after);
        int found = how switch
        {
            "kill" => Tweens.Kill("row"),
            "complete" => Tweens.Complete("row"),
            "complete with calls" => Tweens.Complete("row", runCalls: true),
            _ => 1,
        };
        m_game.Seconds(1);
        Assert.Equal(1, found);
        Assert.Equal(heard, string.Join(' ', m_heard));
    }

    [Fact]
    public void Completing_reaches_only_what_was_alive()
    {
        Tweens.After(0.01f, () => { Say("first")(); Tweens.After(1, Say("third")).Id("x"); }).Id("x");
        Tweens.After(0.01f, Say("second")).Id("x");

        Assert.Equal(2, Tweens.Complete("x"));
        Assert.Equal(["first", "second"], m_heard);
        Assert.True(Tweens.IsRunning("x"));
    }

    [Fact]
    public void At_its_end_a_tween_is_already_forgotten()
    {
        bool wasRunning = true;
        Tweens.After(0.1f, () => wasRunning = Tweens.IsRunning("x")).Id("x");
        m_game.Seconds(0.2);
        Assert.False(wasRunning);
    }

    [Fact]
    public void Waits_of_no_length_share_a_frame_and_nested_ones_do_not()
    {
        int start = Clock.Frame;
        List<int> frames = [];
        Tweens.Sequence().Delay(0).Then(() => frames.Add(Clock.Frame - start)).Delay(0).Then(() => frames.Add(Clock.Frame - start));
        Tweens.After(0, () => Tweens.After(0, () => frames.Add(Clock.Frame - start)));
        Tweens.Sequence().OnEnd(() => frames.Add(Clock.Frame - start));
        m_game.Seconds(0.1);
        Assert.Equal([1, 1, 1, 2], frames);
    }

    [Fact]
    public void Everything_due_in_one_frame_comes_in_its_order()
    {
        Tweens.Sequence().At(0.03f, Say("c")).At(0.01f, Say("a")).At(0.02f, Say("b"));
        m_game.Frame(0.05);
        Assert.Equal(["a", "b", "c"], m_heard);
    }

    [Fact]
    public void A_long_frame_runs_every_round()
    {
        int checks = 0;
        int ticks = 0;
        float waited = 0;
        int reachedAt = 0;
        Tweens.Sequence().Then(() => checks++).Delay(0.05f).Loops(Tween.Endless);
        Tweens.Sequence("tick").Delay(0.25f).Then(() =>
        {
            if (++ticks == 3)
            {
                Tweens.Kill("tick");
            }
        }).Loops(Tween.Endless);
        int polls = 0;
        Tweens.Sequence("poll").Then(() =>
        {
            polls++;
            if (waited >= 2.5f)
            {
                reachedAt = polls;
                Tweens.Kill("poll");
            }
            waited += 0.05f;
        }).Delay(0.05f).Loops(Tween.Endless);

        m_game.Frame(1.67);
        Assert.Equal((34, 3), (checks, ticks));
        m_game.Seconds(1);
        Assert.InRange(reachedAt, 51, 52);
    }

    [Fact]
    public void Calls_of_different_sequences_keep_their_order_in_long_frames()
    {
        Tweens.Sequence().At(3.7f, () =>
        {
            Say("A1")();
            Tweens.After(3.1f, Say("B"));
        }).At(6.95f, Say("A2"));
        for (int i = 0; i < 6; i++)
        {
            m_game.Frame(1.67);
        }
        Assert.Equal(["A1", "B", "A2"], m_heard);
    }

    [Theory]
    [InlineData(2147483646, 0)]
    [InlineData(9999, 10)]
    public void Completed_loops_end_where_their_last_round_would(int rounds, float end)
    {
        SceneObject thing = Thing();
        thing.MoveTo(new Vector3(10, 0, 0), 1).Loops(rounds, backAndForth: true);
        m_game.Seconds(0.3);
        Tweens.Complete(thing);
        Assert.Equal(end, thing.Position.X);
    }

    [Fact]
    public void Ways_by_an_amount_add_up_and_blend()
    {
        SceneObject turned = Thing();
        turned.TurnBy(-180, 0.4f).Loops(3);
        SceneObject moved = Thing();
        moved.MoveBy(new Vector3(100, 0, 0), 2).Ease(Ease.Linear);
        moved.MoveBy(new Vector3(0, -30, 0), 1).Ease(Ease.Linear).Loops(2, backAndForth: true);

        m_game.Seconds(1);
        AssertNear(new Vector3(50, -30, 0), moved.Position);
        m_game.Seconds(1.1);
        AssertNear(new Vector3(100, 0, 0), moved.Position);
        Assert.Equal(-540, turned.Rotation.Z, 0.01f);
    }

    [Theory]
    [InlineData("kill", 0.5f)]
    [InlineData("destroy", 0.5f)]
    public void A_step_falls_silent_with_its_target_but_the_calls_come(string how, float stands)
    {
        SceneObject thing = Thing();
        Holder holder = thing.Add<Holder>();
        holder.Later(1, Say("own"));
        Tweens.Sequence().Then(thing.MoveTo(new Vector3(1, 0, 0), 1).Ease(Ease.Linear)).At(1.5f, Say("call"));
        m_game.Seconds(0.5);
        if (how == "kill")
        {
            Tweens.Kill(thing);
        }
        else
        {
            thing.Destroy();
        }
        m_game.Seconds(1.1);
        Assert.Equal(stands, thing.Position.X, 0.02f);
        Assert.Equal(how == "kill" ? ["own", "call"] : ["call"], m_heard);
    }

    private sealed class Holder : Component
    {
        public int Steps { get; private set; }

        public IEnumerable<Wait> Count()
        {
            while (true)
            {
                Steps++;
                yield return Wait.Frame;
            }
        }
    }

    [Fact]
    public void Switching_off_ends_routines_only()
    {
        SceneObject thing = Thing();
        Holder holder = thing.Add<Holder>();
        Routine routine = holder.Run(holder.Count());
        holder.Later(0.5f, Say("later"));
        thing.MoveTo(new Vector3(1, 0, 0), 0.5f);
        m_game.Frame();
        thing.Active = false;
        m_game.Seconds(1);
        Assert.False(routine.IsRunning);
        Assert.Equal((2, 1f), (holder.Steps, thing.Position.X));
        Assert.Equal(["later"], m_heard);
    }

    [Fact]
    public void Movements_follow_their_shapes()
    {
        List<int> numbers = [];
        Tweens.Value(350, 450, 1, numbers.Add);
        SceneObject jumper = Thing();
        jumper.JumpTo(new Vector3(100, 0, 0), 50, 2, 1);
        SceneObject puncher = Thing();
        puncher.Punch(new Vector3(0.2f), 1, swings: 2);

        m_game.Seconds(0.25);
        AssertNear(new Vector3(25, 50, 0), jumper.Position);
        Assert.Equal(1.2f, puncher.Scale.X, 0.001f);
        m_game.Seconds(0.25);
        AssertNear(new Vector3(50, 0, 0), jumper.Position);
        m_game.Seconds(0.25);
        Assert.Equal(0.9f, puncher.Scale.X, 0.001f);
        m_game.Seconds(0.3);
        Assert.Equal(Vector3.One, puncher.Scale);
        Assert.Equal(450, numbers[^1]);
        Assert.Equal(numbers.Distinct().Count(), numbers.Count);
    }

    [Fact]
    public void Slow_motion_slows_game_time_only()
    {
        Clock.Scale = 0.15f;
        double? slow = null;
        double? real = null;
        Tweens.After(0.14f, () => slow = Clock.RealTime);
        Tweens.After(0.5f, () => real = Clock.RealTime).RealTime();
        m_game.Seconds(1);
        Assert.Equal(0.93, slow!.Value, 0.02);
        Assert.Equal(0.5, real!.Value, 0.02);
    }

    [Fact]
    public void A_failure_stops_nobody_else()
    {
        m_game.ExpectsErrors = true;
        Tweens.Sequence().Then(() => throw new InvalidOperationException("oh")).Then(Say("next"));
        m_game.Frame();
        Assert.Equal(["next"], m_heard);
        Assert.Single(m_game.TakeErrors());
    }

    private static void AssertNear(Vector3 expected, Vector3 actual) =>
        Assert.True(Vector3.Distance(expected, actual) < 0.05f, $"expected {expected}, but it is {actual}");
}
