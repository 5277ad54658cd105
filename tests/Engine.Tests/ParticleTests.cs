namespace TavinWendle.Tests;

public class ParticleTests
{
    private static ParticleSystem Add(ParticleSystem particles)
    {
        new SceneObject("effect").Add(particles);
        return particles;
    }

    [Theory]
    [InlineData(1.0 / 60)]
    [InlineData(1.67)]
    public void A_step_of_any_length_shows_the_same_flight(double frame)
    {
        using HeadlessGame game = new();
        ParticleSystem sparks = Add(new ParticleSystem
        {
            Bursts = [new ParticleBurst(0, 3)], Life = 5, StartSpeed = 100, Direction = 0, Gravity = 50, Duration = 2,
        });
        for (double time = 0; time < 3.3; time += frame)
        {
            game.Frame(frame);
        }
        double passed = Clock.Time;

        Assert.Equal(3, sparks.Live.Length);
        Assert.Equal(100 * passed, sparks.Live[0].Position.X, 0.5);
        Assert.Equal(-25 * passed * passed, sparks.Live[0].Position.Y, 0.5);
        Assert.False(sparks.IsPlaying);
    }

    [Fact]
    public void What_lives_runs_out_after_a_stop_and_can_be_cut_short()
    {
        using HeadlessGame game = new();
        ParticleSystem snow = Add(new ParticleSystem { Rate = 20, Loops = true, Life = 4 });
        game.Seconds(2);
        Assert.Equal(40, snow.Live.Length, 1.0);

        snow.Stop();
        foreach (ref Particle flake in snow.Live)
        {
            flake.LifeLeft = 0.3f;
        }
        game.Seconds(0.2);
        Assert.Equal(40, snow.Live.Length, 1.0);
        game.Seconds(0.2);
        Assert.Equal(0, snow.Live.Length);

        snow.Host.Active = false;
        snow.Host.Active = true;
        game.Seconds(1);
        Assert.Equal(20, snow.Live.Length, 1.0);
    }

    [Fact]
    public void An_effect_is_written_once_and_drawn_wherever_it_is_named()
    {
        using Studio studio = new();
        LooseFiles files = new();
        files.Add("<effect bursts='1' life='2' startSpeed='100' direction='0' alphas='1 0' startSize='2'/>", "glow.xml");
        files.Add("<particles effect='glow' life='4' order='3'/>", "lamp.xml");
        Library.Current.Add(files);
        ParticleSystem lamp = Library.Current.Template("lamp")!.Copy().GetComponent<ParticleSystem>()!;
        lamp.Sprites = [studio.Paint(new Color(1, 0, 0), size: 20)];

        Assert.Equal(1, studio.Look(0, 0).R, 0.02f);
        studio.Game.Seconds(2);
        Assert.Equal(0, studio.Look(0, 0).R);
        Assert.Equal(0.5f, studio.Look(200 + 15, 0).R, 0.02f);
        Assert.Equal(0, studio.Look(200 + 30, 0).R);
    }

    [Fact]
    public void Wind_pushes_along_its_forward_axis()
    {
        using HeadlessGame game = new();
        ParticleSystem snow = Add(new ParticleSystem { Bursts = [new ParticleBurst(0, 1)], Life = 9, WindShare = 0.5f });
        SceneObject source = new("wind") { Rotation = new Vector3(30 + 90, 90, 0) };
        source.Add(new Wind { Strength = 40 });
        game.Seconds(1);

        Vector2 way = Vector2.Normalize(snow.Live[0].Velocity);
        Assert.Equal(-MathF.Sin(MathF.PI / 6), way.X, 0.001f);
        Assert.Equal(-MathF.Cos(MathF.PI / 6), way.Y, 0.001f);
        Assert.Equal(20, snow.Live[0].Velocity.Length(), 0.5f);
    }

    [Fact]
    public void A_falling_body_tells_once_what_it_touches_however_fast_it_is()
    {
        using HeadlessGame game = new();
        SceneObject ground = new("KillCoinCollider") { LocalPosition = new Vector3(0, -300, 0) };
        ground.Add(new HitBox { Size = new Vector2(1000, 10) });
        SceneObject coin = new("coin");
        FallingBody body = new();
        coin.Add(body);
        List<string> touched = [];
        body.Touched.Add(other => touched.Add(other.Name));
        ground.GetComponent<HitBox>()!.Touched.Add(other => touched.Add(other.Name));

        body.Push(new Vector2(0, 10_000));
        Assert.Equal(200, body.Velocity.Y);
        game.Frame(1.5);

        Assert.Equal(["coin", "KillCoinCollider"], touched);
    }

    [Theory]
    [InlineData("basket ground")]
    [InlineData("ground basket")]
    public void A_falling_body_lands_in_what_it_meets_first_also_if_a_frame_takes_it_through_both(string boxes)
    {
        using HeadlessGame game = new();
        foreach (string name in boxes.Split(' '))
        {
            new SceneObject(name) { LocalPosition = new Vector3(0, name == "basket" ? -200 : -300, 0) }.Add(new HitBox { Size = new Vector2(100, 10) });
        }
        SceneObject coin = new("coin");
        FallingBody body = new();
        coin.Add(body);
        string landed = "";
        body.Touched.Add(other =>
        {
            landed += other.Name;
            coin.Active = false;
        });
        game.Frame(1.5);

        Assert.Equal("basket", landed);
    }
}
