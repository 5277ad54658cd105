/*
 * Does the whole comparison in one call of Draw and then exits. A QuadRecorder stands between the
 * engine and the window's display, so that DrawBare can draw the quads of an engine frame again.
 * MakeBoard or OpenMap gives a function that draws one engine frame and returns its milliseconds;
 * Compare runs it in turn with Bare and takes medians. A long first comparison only warms up, then
 * fifteen rounds decide whether the engine stays within 1.1 times the bare time.
 */
using Microsoft.Xna.Framework.Graphics;
using TavinWendle.Desktop;
using Xna = Microsoft.Xna.Framework;

namespace TavinWendle.Benchmarks;

/// <summary>
/// Draws a board in play or a whole map with the engine, then the same quads with a bare SpriteBatch. The target is so small that
/// filling it does not hide the work of the processor, and only the time counts in which the drawing thread has it.
/// </summary>
internal sealed class DrawingComparison : Xna.Game
{
    private const int FramesToWarmUp = 3000;
    private const int Rounds = 15;
    private const int FramesOfRound = 100;
    private const int Height = 114;
    private const int UprightWidth = 64;
    private const int WideWidth = 182;
    private const double MostTimes = 1.1;

    private readonly Xna.GraphicsDeviceManager m_graphics;
    private readonly bool m_isMap;
    private readonly int m_width;

    public DrawingComparison(bool isMap, bool isWide)
    {
        (m_isMap, m_width) = (isMap, isWide ? WideWidth : UprightWidth);
        m_graphics = new Xna.GraphicsDeviceManager(this)
        {
            GraphicsProfile = GraphicsProfile.HiDef,
            SynchronizeWithVerticalRetrace = false,
        };
    }

    protected override void Draw(Xna.GameTime gameTime)
    {
        using HeadlessGame game = new();
        using MonoGameDisplay window = new(GraphicsDevice);
        QuadRecorder display = new(window);
        Screen.Display = display;
        Page target = window.NewPage(m_width, Height, target: true);
        Func<double> draw = m_isMap ? OpenMap(game, display, target) : MakeBoard(target);
        using SpriteBatch batch = new(GraphicsDevice);

        double Bare()
        {
            // Whoever draws first after the game's other work is slower, so both do.
            display.IsHeld = true;
            // While held, the engine's frame is recorded but does not reach the graphics card, and
            // its time is thrown away. The timed bare drawing then uses the quads of this frame.
            draw();
            display.IsHeld = false;
            return Milliseconds(() => DrawBare(batch, display, ((TexturePage)target).Texture));
        }
        Compare(draw, Bare, FramesToWarmUp);
        (double Engine, double Bare)[] rounds = [.. Enumerable.Range(0, Rounds).Select(_ => Compare(draw, Bare, FramesOfRound))];
        double engine = Median(rounds.Select(static round => round.Engine));
        double bare = Median(rounds.Select(static round => round.Bare));
        // The median of each round's ratio, not the ratio of the two medians: with rounds of 2 /
        // 2, 4 / 3 and 3 / 2 it is 1.33, while the medians 3 and 2 would give 1.5.
        double times = Median(rounds.Select(static round => round.Engine / round.Bare));
        Console.WriteLine($"{display.Calls.Sum(static call => call.Quads)} quads in {display.Calls.Count} draw calls");
        Console.WriteLine($"engine {engine:0.000} ms, SpriteBatch {bare:0.000} ms, {times:0.00} times as long, allowed {MostTimes:0.00}");
        Console.WriteLine(times <= MostTimes ? "fast enough" : "TOO SLOW");
        Exit();
    }

    /// <summary>Both in turn, so that whatever else the machine does slows both.</summary>
    private static (double Engine, double Bare) Compare(Func<double> draw, Func<double> drawBare, int frames)
    {
        (double Engine, double Bare)[] times = [.. Enumerable.Range(0, frames).Select(_ => (draw(), drawBare()))];
        return (Median(times.Select(static time => time.Item1)), Median(times.Select(static time => time.Item2)));
    }

    private static double Median(IEnumerable<double> values)
    {
        double[] sorted = [.. values.Order()];
        // For an even count this is the upper of the middle two: index 50 of 100 frames. With 15
        // rounds it is index 7, the true middle. An empty list throws.
        return sorted[sorted.Length / 2];
    }

    private static Func<double> MakeBoard(Page target)
    {
        Camera camera = new SceneObject("camera").Add<Camera>();
        camera.Enabled = false;
        BoardScene scene = new(camera);
        return () =>
        {
            // Moves the pieces before the clock starts, so that only the drawing counts.
            scene.Play();
            return Milliseconds(() => camera.DrawTo(target));
        };
    }

    /// <summary>Whole frames of the first map, with everything that lives on it. Only their drawing counts.</summary>
    private static Func<double> OpenMap(HeadlessGame game, QuadRecorder display, Page target)
    {
        const int SecondsToSettle = 3;
        game.ExpectsErrors = true;
        Screen.Resize(target.Width, target.Height);
        InstalledPacks.OpenAll();
        ResourceTables.Load();
        MapShortcut.Open(Scenes.MapEngland);
        game.Seconds(SecondsToSettle);
        // Set only once the map has settled; from here on what is meant for the window goes to the
        // small target.
        display.Window = target;
        double begun = 0;
        // Taken anew in each frame at the layout stage, so the time runs from there to the end of
        // the frame's last Draw, without the stages before.
        game.Run.During(FrameStage.Layout, _ => begun = ThreadTime.Milliseconds);
        return () =>
        {
            game.Frame();
            return display.DrawnAt - begun;
        };
    }

    private static double Milliseconds(Action work)
    {
        double start = ThreadTime.Milliseconds;
        work();
        return ThreadTime.Milliseconds - start;
    }

    private void DrawBare(SpriteBatch batch, QuadRecorder frame, Texture2D? target)
    {
        GraphicsDevice.SetRenderTarget((RenderTarget2D?)target);
        GraphicsDevice.Clear(Xna.Color.Transparent);
        batch.Begin(SpriteSortMode.Deferred, BlendState.AlphaBlend, GraphicsDevice.SamplerStates[0]);
        foreach (DrawCall call in frame.Calls)
        {
            Texture2D texture = ((TexturePage)call.Page).Texture!;
            for (int quad = call.FirstQuad; quad < call.FirstQuad + call.Quads; quad++)
            {
                ref Vertex first = ref frame.Vertices[quad * 4];
                ref Vertex last = ref frame.Vertices[quad * 4 + 3];
                // From shares of the texture to pixels: 0.25 to 0.5 of a texture 256 wide is 64
                // pixels, beginning at 64. The size is at least 1, because the scale below divides
                // by it.
                Xna.Rectangle source = new((int)(first.Uv.X * texture.Width), (int)(first.Uv.Y * texture.Height),
                    Math.Max(1, (int)((last.Uv.X - first.Uv.X) * texture.Width)), Math.Max(1, (int)((last.Uv.Y - first.Uv.Y) * texture.Height)));
                // The engine counts y upwards and SpriteBatch downwards, hence Height - y. The
                // scale is the size on the target over the size in the texture: 16 over 64 gives
                // 0.25.
                batch.Draw(texture, new Xna.Vector2(first.At.X, Height - first.At.Y), source, new Xna.Color(first.Color), 0, Xna.Vector2.Zero,
                    new Xna.Vector2((last.At.X - first.At.X) / source.Width, (first.At.Y - last.At.Y) / source.Height), SpriteEffects.None, 0);
            }
        }
        // In deferred mode the quads are sent only here, so this must come before the target
        // changes and inside the measured time.
        batch.End();
        GraphicsDevice.SetRenderTarget(null);
    }
}
