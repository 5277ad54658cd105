namespace TavinWendle.Tests.Map;

public sealed class BakeTests : IDisposable
{
    private readonly HeadlessGame m_game = new() { ExpectsErrors = true };

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void The_land_looks_the_same_from_its_tiles()
    {
        Screen.Display = new SoftwareDisplay();
        Screen.Resize(128, 256);
        Camera.Main.Size = 128;
        Page page = Screen.Display.NewPage(4, 4, target: false);
        Screen.Display.Write(page, new Rect(0, 0, 4, 4), [.. Enumerable.Range(0, 64).Select(static at => (byte)(at % 4 == 3 ? 255 : at * 4))]);
        SceneObject land = new("land");
        land.Add(new Scenery());
        SceneObject hill = new("hill", land.Children[0]) { CameraLayer = 15, LocalPosition = new Vector3(10, -30, 0), Scale = new Vector3(20) };
        hill.Add(new SpriteRenderer { Sprite = Sprite.Whole("hill", page) });
        SceneObject tiles = new("tiles");
        tiles.Add(new Canvas { Mode = CanvasMode.World });
        for (int i = 0; i < 4; i++)
        {
            Image tile = new();
            SceneObject place = new("tile", tiles);
            place.Add(tile);
            tile.Rect.FullSize = new Vector2(256);
            place.LocalPosition = new Vector3(i % 2 * 256 - 128, i / 2 * 256 - 128, 0);
        }
        SceneObject eye = new("eye") { Active = false };
        eye.Add(new Camera { Mask = 1 << 15 });
        MapButchingController baker = new() { ScreenCamera = eye.GetComponent<Camera>()!, TilesContainer = tiles };
        tiles.Add(baker);
        m_game.Frame();
        byte[] before = Screen.Display.Read(null);

        baker.MakeScreenshot();
        m_game.Frame();

        Assert.False(hill.IsActive);
        byte[] after = Screen.Display.Read(null);
        Assert.Contains(before, static value => value is > 0 and < 255);
        Assert.True(before.Zip(after, static (one, other) => Math.Abs(one - other)).Average() < 3);

        // In a larger window the tiles are finer.
        Screen.Resize(128 * 6, 256 * 6);
        m_game.Frame();
        byte[] larger = Screen.Display.Read(null);
        Assert.True(before.Index().Average(value => Math.Abs(value.Item - larger[PlaceInLarger(value.Index / 4) * 4 + value.Index % 4])) < 3);

        static int PlaceInLarger(int pixel) => (pixel / 128 * 6 + 3) * 128 * 6 + pixel % 128 * 6 + 3;
    }
}
