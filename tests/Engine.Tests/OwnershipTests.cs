namespace TavinWendle.Tests;

/// <summary>What a component has begun ends with it.</summary>
public sealed class OwnershipTests : IDisposable
{
    private readonly HeadlessGame m_game = new();
    private readonly List<string> m_heard = [];
    private readonly Actor m_actor = new SceneObject("actor").Add<Actor>();

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void The_last_begun_ends_first_and_each_ends_once()
    {
        m_actor.UntilGone(() => m_heard.Add("first"));
        IDisposable early = m_actor.UntilGone(() => m_heard.Add("early"));
        m_actor.UntilGone(() => m_heard.Add("last"));
        early.Dispose();
        m_actor.Host.Destroy();
        m_game.Frame();
        early.Dispose();
        m_actor.UntilGone(() => m_heard.Add("too late"));
        Assert.Equal("early last first too late", string.Join(' ', m_heard));
    }

    [Theory]
    [InlineData("played to its end", "in 10 out end")]
    [InlineData("switched off", "in 10 out end")]
    [InlineData("killed", "in 4 out")]
    [InlineData("completed", "in 4 out")]
    [InlineData("destroyed", "in 4 out")]
    [InlineData("replaced by itself", "in 4 out")]
    public void A_scene_leaves_what_it_holds_on_every_way_out(string how, string heard)
    {
        int pauses = 0;
        IEnumerable<Wait> Scene()
        {
            m_heard.Add("in");
            using (m_actor.UntilGone(LetGo))
            {
                while (pauses < 10)
                {
                    yield return Wait.Seconds(0.11f);
                    pauses++;
                    if (how == "replaced by itself" && pauses == 4)
                    {
                        Tweens.Kill("scene");
                    }
                }
            }
        }

        // The camera moves back, for example.
        void LetGo()
        {
            m_heard.Add($"{pauses} out");
            Tweens.After(1, static () => { });
        }

        m_actor.Perform(Scene(), "scene").OnEnd(() => m_heard.Add("end"));
        Assert.Equal(["in"], m_heard);
        m_game.Seconds(0.5);
        switch (how)
        {
            case "switched off": m_actor.Host.Active = false; break;
            case "killed": Tweens.Kill("scene"); break;
            case "completed": Tweens.Complete("scene"); break;
            case "destroyed": m_actor.Host.Destroy(); break;
        }
        m_game.Seconds(0.7);
        Assert.Equal(heard, string.Join(' ', m_heard));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(100)]
    public void Ten_short_pauses_last_as_long_as_one_long_one(float speed)
    {
        double over = 0;
        IEnumerable<Wait> Scene()
        {
            for (int i = 0; i < 10; i++)
            {
                yield return Wait.Seconds(0.5f);
            }
            over = Clock.Time;
        }
        Clock.Scale = speed;
        m_actor.Perform(Scene());
        Tweens.After(5, () => over -= Clock.Time);
        m_game.Seconds(6);
        Assert.Equal(0, over, 3);
    }

    private sealed class Actor : Component;
}
