using System.Numerics;

namespace TavinWendle.Engine;

/// <summary>The picture inside the window. Sizes and places are its pixels, from its lower left corner.</summary>
public static class Screen
{
    private static ScreenState State => RunningGame.Single<ScreenState>();

    public static Vector2 Size => State.Picture.Size;

    /// <summary>Interfaces are made for an upright picture. In a wide one, this much of its width is for them.</summary>
    public static float UprightWidth => MathF.Min(Size.X, Size.Y / ScreenState.LowestUprightShape);

    /// <summary>Where the picture lies in the window: whole pixels, from the window's upper left corner.</summary>
    public static Rect Picture => State.Picture;

    /// <summary>What draws the frames. Without a window it draws nothing.</summary>
    public static IDisplay Display { get => State.Display; set => State.Display = value; }

    /// <summary>Writes the next frame's picture into a PNG file, without what surrounds it in the window.</summary>
    public static void Capture(string file) => State.CaptureTo = file;

    /// <summary>What the last frame showed. Without a window there is nothing to keep.</summary>
    public static StillPicture? KeepView()
    {
        if (State.Display is NoDisplay)
        {
            return null;
        }
        StillPicture view = new((int)Size.X, (int)Size.Y);
        RunningGame.Single<Painter>().DrawAgain(view.Page);
        return view;
    }

    /// <summary>A curtain hides everything from now on, so that its detail may come late.</summary>
    public static void Cover() => RunningGame.Single<Sheets>().Cover();

    /// <summary>These pictures will be seen in a moment, so their detail sets out now. Answers whether all of it is here.</summary>
    public static bool Expect(SceneObject thing) => SpritesOf(thing).Count(static sprite => !Expect(sprite)) == 0;

    public static bool Expect(Sprite? sprite)
    {
        sprite?.Page.Sheet?.Wake();
        return sprite?.Page.Sheet is not { IsHere: false };
    }

    /// <summary>These pictures come into view as a whole: their detail is here before they are seen, which takes time.</summary>
    public static void Bring(SceneObject thing)
    {
        foreach (Sprite? sprite in SpritesOf(thing))
        {
            sprite?.Page.Sheet?.See(stays: true);
        }
    }

    /// <summary>Something is gone for good, and more is about to come.</summary>
    public static void MakeRoom() => RunningGame.Single<Sheets>().MakeRoom();

    /// <summary>
    /// For the frames before the curtain lifts: what is in view gets as much of its full detail as a frame has time for. Answers
    /// whether that was all.
    /// </summary>
    public static bool Sharpen() => RunningGame.Single<Sheets>().Sharpen();

    /// <summary>The curtain lifts. Before that, everything in view gets its full detail at once, which takes time.</summary>
    public static void Uncover() => RunningGame.Single<Sheets>().Uncover();

    /// <summary>
    /// Shows a text in this frame over everything else. Here the box counts from the picture's upper left corner, and
    /// the size is in pixels.
    /// </summary>
    public static void DrawText(string text, Rect pixels, float size, Color color, Align align = Align.TopLeft, FontFace face = FontFace.Medium) =>
        State.Texts.Add(new DirectText(text, pixels, size, color, align, face));

    /// <summary>The window has a new size in pixels.</summary>
    public static void Resize(int windowWidth, int windowHeight)
    {
        State.Resize(windowWidth, windowHeight);
        RunningGame.Single<CameraList>().FitCanvases();
    }

    private static IEnumerable<Sprite?> SpritesOf(SceneObject thing) =>
        thing.FindAll<Image>(inactive: true).Select(static image => image.Sprite)
            .Concat(thing.FindAll<SpriteRenderer>(inactive: true).Select(static renderer => renderer.Sprite));
}

internal sealed class ScreenState
{
    public const float LowestUprightShape = 1.6f;
    private const float LowestShape = 1 / 2f;
    private const float HighestShape = 3f;

    public ScreenState() => Resize(576, 1024);

    public Rect Picture { get; private set; }
    public IDisplay Display { get; set; } = new NoDisplay();
    public string? CaptureTo { get; set; }
    public List<DirectText> Texts { get; } = [];

    public void Resize(int windowWidth, int windowHeight)
    {
        int width = Math.Max(1, Math.Min(windowWidth, (int)(windowHeight / LowestShape)));
        int height = Math.Max(1, Math.Min(windowHeight, (int)(width * HighestShape)));
        Picture = new Rect((windowWidth - width) / 2, (windowHeight - height) / 2, width, height);
    }
}

internal readonly record struct DirectText(string Text, Rect Pixels, float Size, Color Color, Align Align, FontFace Face);

/// <summary>Draws nothing, so that a whole game runs without a window.</summary>
internal sealed class NoDisplay : IDisplay
{
    public Page NewPage(int width, int height, bool target) => new(width, height);

    public void Write(Page page, Rect area, byte[] pixels) { }

    public void Draw(Page? target, Vertex[] vertices, List<DrawCall> calls) { }

    public void Drop(Page page) { }

    public byte[] Read(Page? target) => [];
}
