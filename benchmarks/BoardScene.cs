/*
 * Builds a fixed scene for the drawing measurements and catches what the engine draws of it.
 * BoardScene makes its pages on Screen.Display, so a display must be set before its constructor
 * runs; Play then changes a little between frames. QuadRecorder can be that display: it keeps the
 * vertices and calls of the last Draw and passes work to an inner display if it has one.
 */
using System.Diagnostics;

namespace TavinWendle.Benchmarks;

/// <summary>What a board in play shows: 400 sprites, 60 images and 40 texts from a few pages.</summary>
internal sealed class BoardScene
{
    private const int Pages = 4;

    private readonly List<SceneObject> m_sprites = [];
    private readonly List<Text> m_texts = [];
    private int m_frame;

    public BoardScene(Camera? camera = null)
    {
        Sprite[] sprites = [.. Enumerable.Range(0, Pages).Select(MakeSprite)];
        for (int i = 0; i < 400; i++)
        {
            // Twenty to a row, 30 apart, from -300 to 270 both ways; each sprite differs in depth
            // by 0.001 from the one before.
            SceneObject thing = new("sprite") { LocalPosition = new Vector3(i % 20 * 30 - 300, i / 20 * 30 - 300, -i * 0.001f) };
            SpriteRenderer sprite = thing.Add<SpriteRenderer>();
            // Orders 0 and 1 use the first page and order 2 the second; the images use the other
            // two.
            sprite.Sprite = sprites[i % 3 == 2 ? 1 : 0];
            sprite.Order = i % 3;
            m_sprites.Add(thing);
        }
        Canvas canvas = new SceneObject("canvas").Add<Canvas>();
        canvas.Layer = "Dialogs";
        canvas.Camera = camera;
        for (int i = 0; i < 60; i++)
        {
            Image image = Place<Image>(canvas, i);
            image.Sprite = sprites[i % 10 == 0 ? 3 : 2];
        }
        for (int i = 0; i < 40; i++)
        {
            Text text = Place<Text>(canvas, i);
            text.Value = $"{i * 350}";
            text.Outline = 2;
            m_texts.Add(text);
        }
    }

    /// <summary>A moment of play: some pieces fly and one counter counts.</summary>
    public void Play()
    {
        m_frame++;
        for (int i = 0; i < 40; i++)
        {
            // Every tenth sprite steps left on odd frames and back on even ones, so the scene does
            // not drift however long it runs.
            m_sprites[i * 10].LocalPosition += new Vector3(m_frame % 2 == 0 ? 1 : -1, 0, 0);
        }
        // The value differs from that of the last call, so the text changes each time.
        m_texts[0].Value = m_frame % 2 == 0 ? "350" : "355";
    }

    private static T Place<T>(Canvas canvas, int place) where T : Graphic, new()
    {
        T graphic = new SceneObject("graphic", canvas.Host).Add<T>();
        graphic.Rect.Size = new Vector2(60, 40);
        // Ten to a row: place 23 gives x = 3 * 62 - 280 = -94 and y = 250 + 2 * 40 = 330. Texts
        // and images share these places, so the 40 texts lie on the first 40 images.
        graphic.Rect.AnchoredPosition = new Vector2(place % 10 * 62 - 280, 250 + place / 10 * 40);
        return graphic;
    }

    private static Sprite MakeSprite(int number)
    {
        const int size = 40;
        Page page = Screen.Display.NewPage(size, size, target: false);
        byte[] pixels = new byte[size * size * 4];
        // One value in all four bytes: 255, 215, 175 and 135 for the four pages.
        Array.Fill(pixels, (byte)(255 - number * 40));
        Screen.Display.Write(page, new Rect(0, 0, size, size), pixels);
        return Sprite.Whole($"sprite {number}", page);
    }
}

/// <summary>Takes the quads of a frame and does nothing with them, or hands them on.</summary>
internal sealed class QuadRecorder(IDisplay? inner = null) : IDisplay
{
    public Vertex[] Vertices { get; private set; } = [];
    public List<DrawCall> Calls { get; private set; } = [];

    /// <summary>What is meant for the window goes there.</summary>
    public Page? Window { get; set; }

    /// <summary>Nothing is handed on.</summary>
    public bool IsHeld { get; set; }

    /// <summary>As <see cref="ThreadTime"/> tells it.</summary>
    public double DrawnAt { get; private set; }

    public Page NewPage(int width, int height, bool target) => inner?.NewPage(width, height, target) ?? new Page(width, height);

    public void Write(Page page, Rect area, byte[] pixels) => inner?.Write(page, area, pixels);

    public void Draw(Page? target, Vertex[] vertices, List<DrawCall> calls)
    {
        // Kept by reference, not copied, and also while held, so a caller can read the quads of a
        // frame that was not handed on.
        Vertices = vertices;
        Calls = calls;
        if (!IsHeld)
        {
            inner?.Draw(target ?? Window, vertices, calls);
        }
        DrawnAt = ThreadTime.Milliseconds;
    }

    public void Drop(Page page) => inner?.Drop(page);

    public byte[] Read(Page? target) => inner?.Read(target) ?? [];
}
