/*
 * Checks pictures that are made while the game runs: sheets with openings, tiles baked by a
 * camera, still pictures and captures, and also the camera's shake. Colours are read at single
 * points through the Studio or as raw bytes, four per pixel, from its display. The still pictures
 * are tested by spoiling the page between two drawings, which shows whether it was drawn again.
 */
namespace TavinWendle.Tests;

public class RunTimePictureTests
{
    [Fact]
    public void A_dark_sheet_has_an_opening_that_follows_its_sprite()
    {
        using Studio studio = new();
        studio.Sprite(Color.White, size: 600);
        Cutout cutout = Studio.Box<Cutout>(Studio.Canvas().Host, 640, 1000);
        // Black at 0.6 lets 0.4 of the white below through: 255 * 0.4 = 102, which is 66 in
        // hexadecimal.
        cutout.Color = new Color(0, 0, 0, 0.6f);
        SpriteRenderer hole = studio.Sprite(Color.White, x: 100);
        cutout.Holes.Add(hole);

        Assert.Equal(Color.White, studio.Look(100, 0));
        Assert.Equal("#666666ff", studio.Look(0, 0).ToString());
        hole.Host.Position = default;
        Assert.Equal(Color.White, studio.Look(0, 0));
        Assert.Equal("#666666ff", studio.Look(100, 0).ToString());
    }

    [Fact]
    public void A_sheet_looks_the_same_when_its_clear_places_are_not_drawn()
    {
        using Studio studio = new();
        studio.Sprite(Color.White, size: 1200);
        Cutout cutout = Studio.Box<Cutout>(Studio.Canvas().Host, 600, 1000, x: 10, y: -30);
        cutout.Color = new Color(0, 0, 0, 0.6f);
        cutout.Holes.Add(studio.Sprite(Color.White, x: 90, y: 40, size: 420));
        // First draws the sheet with Clear at its default, as the measure for both the pixels and
        // the number of quads.
        studio.Game.Frame();
        byte[] whole = studio.Display.Read(null);
        int quads = studio.Display.Quads;

        cutout.Clear = 0.9f;
        // Moves the opening in depth only, so it changes without shifting in the picture and the
        // pixels stay comparable. More quads show that the sheet was really cut up around it.
        cutout.Holes[0].Host.Position += new Vector3(0, 0, 1);
        studio.Game.Frame();
        Assert.True(studio.Display.Quads > quads);
        Assert.Equal(whole, studio.Display.Read(null));
    }

    [Fact]
    public void A_camera_that_is_off_bakes_its_own_layer()
    {
        using Studio studio = new();
        Camera bake = Studio.Node("bake", null, 1000).Add<Camera>();
        bake.Enabled = false;
        bake.Size = 50;
        bake.Mask = 1 << 15;
        SpriteRenderer tree = studio.Sprite(Color.White, x: 1000, size: 100);
        tree.Host.CameraLayer = 15;
        // Lies nearer and in the same place but on another camera layer, so any red in the tile
        // would mean that the mask was ignored.
        studio.Sprite(Color.Bytes(255, 0, 0), x: 1000, z: -1, size: 100);
        Page tile = studio.Display.NewPage(100, 100, target: true);

        bake.DrawTo(tile);

        Assert.All(studio.Display.Read(tile), static value => Assert.Equal(255, value));
    }

    [Fact]
    public void A_still_picture_is_drawn_again_only_when_something_has_changed()
    {
        using Studio studio = new();
        Camera camera = Studio.Node("camera").Add<Camera>();
        camera.Size = 50;
        SpriteRenderer tree = studio.Sprite(Color.White, size: 100);
        StillPicture still = new(100, 100);
        byte[] trace = new byte[100 * 100 * 4];
        Draw();
        Assert.All(studio.Display.Read(still.Page), static value => Assert.Equal(255, value));

        // Overwrites the page behind the picture's back. If the next Draw painted again without
        // need, white would return and the trace would be gone.
        studio.Display.Write(still.Page, new Rect(0, 0, 100, 100), trace);
        Draw();
        Assert.Equal(trace, studio.Display.Read(still.Page));

        tree.Color = Color.Black;
        Draw();
        Assert.Equal([0, 0, 0, 255], studio.Display.Read(still.Page)[..4]);

        void Draw()
        {
            still.Look(camera);
            StillPicture.Draw([still]);
        }
    }

    [Fact]
    public void A_shaken_camera_comes_back_and_may_be_moved_meanwhile()
    {
        using Studio studio = new();
        Camera camera = Studio.Node("camera").Add<Camera>();
        Canvas canvas = Studio.Canvas();
        float most = 0;
        camera.Shake(0.5f, new Vector2(10, 0));
        // Only this shake has a y part, at most 5, and the move runs along x, so the largest y
        // shows the shake alone.
        camera.Shake(0.3f, new Vector2(5, 5));
        camera.Host.MoveTo(new Vector3(100, 0, 0), 1).Ease(Ease.Linear);
        for (int i = 0; i < 30; i++)
        {
            studio.Game.Frame();
            most = MathF.Max(most, MathF.Abs(camera.Host.Position.Y));
            Assert.Equal(camera.Host.Position.X, canvas.Host.Position.X, 0.001f);
        }
        studio.Game.Seconds(1);
        Assert.InRange(most, 0.5f, 5);
        // Compared exactly: the shake must leave no remainder in the place that the move has
        // reached.
        Assert.Equal(new Vector3(100, 0, 0), camera.Host.Position);
    }

    [Fact]
    public void A_captured_picture_is_a_file()
    {
        using Studio studio = new();
        // The random folder does not exist yet, so the capture has to create it.
        string file = Path.Combine(Path.GetTempPath(), Path.GetRandomFileName(), "picture.png");
        Screen.Capture(file);
        studio.Game.Frame();
        try
        {
            byte[] png = File.ReadAllBytes(file);
            Assert.Equal("PNG", System.Text.Encoding.ASCII.GetString(png, 1, 3));
            // Bytes 16 to 23 of a PNG hold width and height, highest byte first: 2 * 256 + 64 =
            // 576 and 4 * 256 = 1024.
            Assert.Equal([0, 0, 2, 64, 0, 0, 4, 0], png[16..24]);
        }
        finally
        {
            Directory.Delete(Path.GetDirectoryName(file)!, recursive: true);
        }
    }
}
