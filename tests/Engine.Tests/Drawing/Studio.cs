namespace TavinWendle.Tests;

/// <summary>A game whose frames are drawn into memory, with plain pictures to build scenes from.</summary>
internal sealed class Studio : IDisposable
{
    public Studio(int width = 576, int height = 1024)
    {
        Screen.Display = Display;
        Screen.Resize(width, height);
    }

    public HeadlessGame Game { get; } = new();
    public SoftwareDisplay Display { get; } = new();

    public static SceneObject Node(string name, SceneObject? parent = null, float x = 0, float y = 0, float z = 0) =>
        new(name, parent) { LocalPosition = new Vector3(x, y, z) };

    public static Canvas Canvas(int order = 0, SceneObject? parent = null)
    {
        Canvas canvas = new SceneObject("Canvas", parent).Add<Canvas>();
        canvas.Layer = "Dialogs";
        canvas.Order = order;
        canvas.SortsItself = true;
        return canvas;
    }

    public static T Box<T>(SceneObject parent, float width, float height, float x = 0, float y = 0) where T : Component, new()
    {
        SceneObject thing = new(typeof(T).Name, parent);
        thing.Add<UiRect>();
        T part = thing.Add<T>();
        thing.Rect!.Size = new Vector2(width, height);
        thing.Rect.AnchoredPosition = new Vector2(x, y);
        return part;
    }

    /// <summary>A picture of one colour on a page of its own.</summary>
    public Sprite Paint(Color color, float size = 64, Borders borders = default)
    {
        Page page = Display.NewPage(4, 4, target: false);
        Vector4 bytes = color.ToVector() * 255;
        byte[] pixels = [.. Enumerable.Range(0, 16).SelectMany(_ => new[] { (byte)bytes.X, (byte)bytes.Y, (byte)bytes.Z, (byte)bytes.W })];
        Display.Write(page, new Rect(0, 0, 4, 4), pixels);
        return new Sprite("paint", new Vector2(size), new Vector2(0.5f), borders, page, new Rect(0, 0, 4, 4));
    }

    public SpriteRenderer Sprite(Color color, float x = 0, float y = 0, float z = 0, int order = 0, float size = 64)
    {
        SpriteRenderer sprite = Node("sprite", null, x, y, z).Add<SpriteRenderer>();
        sprite.Sprite = Paint(color, size);
        sprite.Order = order;
        return sprite;
    }

    /// <summary>The colour at a place of the world in the frame that is drawn now.</summary>
    public Color Look(float x, float y)
    {
        Game.Frame();
        byte[] pixels = Display.Read(null);
        Vector2 at = Camera.Main.ToScreen(new Vector3(x, y, 0));
        int pixel = (((int)Screen.Size.Y - 1 - (int)at.Y) * (int)Screen.Size.X + (int)at.X) * 4;
        return Color.Bytes(pixels[pixel], pixels[pixel + 1], pixels[pixel + 2]);
    }

    public void Dispose() => Game.Dispose();
}
