/*
 * Draws small scenes with a Studio and checks the colour seen at single points, so the tests judge
 * the finished picture and not the engine's inner state. They cover view size, drawing order, what
 * lies outside the view, canvases, groups and crops, and how quickly changes show. Studio.Look
 * takes scene coordinates with x 0 and y 0 in the middle of the picture, unless the camera has
 * moved. The last test swaps the display for a counter and measures draw calls and memory instead.
 */
namespace TavinWendle.Tests;

public class DrawingTests
{
    private static readonly Color s_red = Color.Bytes(255, 0, 0);
    private static readonly Color s_green = Color.Bytes(0, 255, 0);
    private static readonly Color s_blue = Color.Bytes(0, 0, 255);

    /// <summary>
    /// The view must hold at least 640 by 960. At 576 by 1024 the width decides: 640 * 1024 / 576 =
    /// 1137.8. At 1920 by 1080 the height decides: 960 * 1920 / 1080 = 1706.7. A window of 300 by
    /// 1000 is too slim, so the picture is limited to three times its width, 900, and the view to
    /// 640 by 1920.
    /// </summary>
    [Theory]
    [InlineData(576, 1024, 576, 1024, 640, 1137.8)]
    [InlineData(1920, 1080, 1920, 1080, 1706.7, 960)]
    [InlineData(400, 1000, 400, 1000, 640, 1600)]
    [InlineData(300, 1000, 300, 900, 640, 1920)]
    public void The_picture_fills_the_window_and_shows_what_must_be_seen(
        int width, int height, int pictureWidth, int pictureHeight, double viewWidth, double viewHeight)
    {
        using Studio studio = new(width, height);
        Camera camera = Studio.Node("camera").Add<Camera>();
        camera.Size = Camera.FitSize(640, 960);

        Assert.Equal(new Vector2(pictureWidth, pictureHeight), Screen.Size);
        Assert.Equal(viewWidth, camera.ViewSize.X, 0.1f);
        Assert.Equal(viewHeight, camera.ViewSize.Y, 0.1f);
    }

    [Fact]
    public void A_new_camera_size_counts_at_once_for_canvases()
    {
        using Studio studio = new();
        Camera camera = Studio.Node("camera").Add<Camera>();
        Canvas canvas = Studio.Canvas();
        Image corner = Studio.Box<Image>(canvas.Host, 10, 10, x: 100);

        camera.Size = 1000;
        camera.Host.Position = new Vector3(50, 0, 0);

        // Size is half the height of the view, so 1000 gives 2000 high and, in a window of 576 by
        // 1024, 1125 wide; 1125 / 640 = 1.758. The corner at 100 thus lies at 175.8 plus the
        // camera's 50, without a frame in between.
        Assert.Equal(1.758f, canvas.Scale, 0.001f);
        Assert.Equal(50 + 175.8f, corner.Host.Position.X, 0.1f);
        // In World mode the canvas lets go of the camera: it stays where it was at the switch,
        // even when the camera moves back.
        canvas.Mode = CanvasMode.World;
        Assert.Equal(50 + 175.8f, corner.Host.Position.X, 0.1f);
        camera.Host.Position = default;
        Assert.Equal(50 + 175.8f, corner.Host.Position.X, 0.1f);
    }

    [Fact]
    public void Order_comes_before_depth_and_depth_before_the_tree()
    {
        using Studio studio = new();
        studio.Sprite(s_red, z: -6);
        Assert.Equal(s_red, studio.Look(0, 0));
        SpriteRenderer above = studio.Sprite(s_green, z: 9, order: 1);
        // Comes last in the tree but lies 0.001 behind the red sprite, since a smaller z is
        // nearer. Red must therefore win once the green one, which leads by its order despite z 9,
        // is off.
        studio.Sprite(s_blue, z: -5.999f);

        Assert.Equal(s_green, studio.Look(0, 0));
        above.Enabled = false;
        Assert.Equal(s_red, studio.Look(0, 0));
    }

    [Fact]
    public void What_lies_far_outside_is_seen_as_soon_as_it_reaches_into_the_view()
    {
        using Studio studio = new();
        Camera camera = Studio.Node("camera").Add<Camera>();
        SpriteRenderer sprite = studio.Sprite(s_red, x: 2000);
        Assert.NotEqual(s_red, studio.Look(315, 0));

        // The centre is 25 beyond the point looked at, so the sprite has to be judged by its
        // extent and not by its centre.
        sprite.Host.LocalPosition = new Vector3(340, 0, 0);
        Assert.Equal(s_red, studio.Look(315, 0));
        sprite.Host.LocalPosition = new Vector3(2000, 0, 0);
        Assert.NotEqual(s_red, studio.Look(315, 0));
        camera.Host.Position = new Vector3(2000, 0, 0);
        Assert.Equal(s_red, studio.Look(2000, 0));
        camera.Host.Position = default;
        Assert.NotEqual(s_red, studio.Look(315, 0));
        // At x 2000 a picture 4000 wide reaches back to 0. Here neither sprite nor camera moves,
        // so the new picture alone must bring it into view.
        sprite.Sprite = studio.Paint(s_red, 4000);
        Assert.Equal(s_red, studio.Look(315, 0));
    }

    [Fact]
    public void After_a_quiet_time_every_kind_of_change_is_seen_at_once()
    {
        using Studio studio = new();
        Camera camera = Studio.Node("camera").Add<Camera>();
        studio.Sprite(s_green);
        SceneObject parent = Studio.Node("parent");
        studio.Sprite(s_red, z: -1).Host.SetParent(parent, keepPlace: true);
        CanvasGroup group = Studio.Box<CanvasGroup>(Studio.Canvas().Host, 0, 0);
        Image image = Studio.Box<Image>(group.Host, 50, 50, x: -100);
        // Lets some frames pass without a change, so that anything kept from frame to frame has
        // settled before the changes begin.
        studio.Game.Seconds(0.1);

        parent.LocalPosition = new Vector3(200, 0, 0);
        Assert.Equal(s_red, studio.Look(200, 0));
        // The red sprite was at z -1 and is carried to 4 by its parent, which puts it behind the
        // green one at 0.
        parent.LocalPosition = new Vector3(0, 0, 5);
        Assert.Equal(s_green, studio.Look(0, 0));
        // Around its centre at -100 the image covered -125 to -75; 200 wide it covers -200 to 0
        // and so reaches -180.
        image.Rect.Size = new Vector2(200, 50);
        Assert.Equal(Color.White, studio.Look(-180, 0));
        group.Alpha = 0.25f;
        Assert.Equal(Color.Bytes(64, 64, 64), studio.Look(-180, 0));

        // With an empty mask the camera sees nothing while the parent moves twice. The last place
        // must count when the mask returns, not the one from before.
        camera.Mask = 0;
        studio.Game.Seconds(0.1);
        parent.LocalPosition = new Vector3(100, 0, 0);
        studio.Game.Seconds(0.1);
        parent.LocalPosition = new Vector3(200, 0, 0);
        camera.Mask = ~0;
        Assert.Equal(s_red, studio.Look(200, 0));
    }

    /// <summary>
    /// The canvas has order 120. The sprite hangs in it but keeps its own number: 121 lies above
    /// the image, and at an equal 120 the image wins.
    /// </summary>
    [Theory]
    [InlineData(121, true)]
    [InlineData(120, false)]
    public void A_sprite_on_a_canvas_is_sorted_by_its_own_order(int order, bool isAbove)
    {
        using Studio studio = new();
        Canvas canvas = Studio.Canvas(120);
        SpriteRenderer sprite = studio.Sprite(s_red);
        sprite.Host.SetParent(canvas.Host, keepPlace: false);
        sprite.Layer = "dialogs";
        sprite.Order = order;
        Studio.Box<Image>(canvas.Host, 200, 200).Color = s_blue;

        Assert.Equal(isAbove ? s_red : s_blue, studio.Look(0, 0));
    }

    [Fact]
    public void Group_alpha_acts_on_the_interface_only()
    {
        using Studio studio = new();
        Canvas canvas = Studio.Canvas();
        CanvasGroup outer = Studio.Box<CanvasGroup>(canvas.Host, 0, 0);
        CanvasGroup inner = Studio.Box<CanvasGroup>(outer.Host, 0, 0);
        outer.Alpha = inner.Alpha = 0.5f;
        Studio.Box<Image>(inner.Host, 50, 50, x: -100);
        SpriteRenderer sprite = studio.Sprite(Color.White, x: 100);
        sprite.Host.SetParent(inner.Host, keepPlace: true);

        // The alphas of nested groups multiply: 0.5 * 0.5 = 0.25, and white over black gives 255 *
        // 0.25, rounded to 64. The sprite in the same group stays fully white.
        Assert.Equal(Color.Bytes(64, 64, 64), studio.Look(-100, 0));
        Assert.Equal(Color.White, studio.Look(100, 0));
    }

    /// <summary>
    /// White 0.5 goes half the way to 255: 200 becomes 227.5, rounded to 228. The additive look
    /// adds to the blue below: 200, 100 and 40 + 100 = 140.
    /// </summary>
    [Theory]
    [InlineData(Look.Plain, 0.5f, 228, 178, 148)]
    [InlineData(Look.Additive, 0f, 200, 100, 140)]
    public void White_and_light_need_no_shader(Look look, float white, int r, int g, int b)
    {
        using Studio studio = new();
        studio.Sprite(Color.Bytes(0, 0, 100));
        SpriteRenderer sprite = studio.Sprite(Color.White, z: -1);
        sprite.Color = Color.Bytes(200, 100, 40);
        sprite.White = white;
        sprite.Look = look;

        Color seen = studio.Look(0, 0);
        Assert.Equal(Color.Bytes(r, g, b).ToString(), seen.ToString());
    }

    [Fact]
    public void A_crop_cuts_what_is_below_it_but_not_a_dragged_piece()
    {
        using Studio studio = new();
        Canvas canvas = Studio.Canvas();
        Crop crop = Studio.Box<Crop>(canvas.Host, 100, 100);
        // The image reaches 150 to each side, the crop only 50, so the point at 100 must show the
        // black background.
        Studio.Box<Image>(crop.Host, 300, 300).Color = s_blue;
        SpriteRenderer piece = studio.Sprite(s_red, x: 200);
        piece.Layer = "Dialogs";
        piece.Host.SetParent(crop.Host, keepPlace: true);

        Assert.Equal(s_blue, studio.Look(0, 0));
        Assert.Equal(Color.Black, studio.Look(100, 0));
        Assert.Equal(Color.Black, studio.Look(200, 0));
        // With this order the piece rises out of the crop, though it still hangs below it in the
        // tree.
        piece.Order = 15;
        Assert.Equal(s_red, studio.Look(200, 0));
    }

    [Fact]
    public void Flying_copies_keep_their_size_on_a_zoomed_map()
    {
        using Studio studio = new();
        Camera camera = Studio.Node("camera").Add<Camera>();
        camera.Size *= 2;
        SpriteRenderer sprite = studio.Sprite(s_red, size: 100);

        // The sprite reaches 50 from the middle, so 80 is empty. On the layer "Dialogs" it is
        // drawn twice as large to make up for the doubled view, and its 100 then cover the point.
        Assert.Equal(Color.Black, studio.Look(80, 0));
        sprite.Layer = "Dialogs";
        Assert.Equal(s_red, studio.Look(80, 0));
    }

    [Fact]
    public void A_board_needs_few_draw_calls_and_an_idle_frame_no_memory()
    {
        using Studio studio = new();
        Sprite[] pieces = [studio.Paint(s_red), studio.Paint(s_green)];
        // A grid of 20 by 20 with mixed orders, each piece a little nearer than the one before.
        // Together with the images and outlined texts below, it would need hundreds of calls if
        // nothing were joined.
        for (int i = 0; i < 400; i++)
        {
            SpriteRenderer piece = Studio.Node("piece", null, i % 20 * 30 - 300, i / 20 * 30 - 300, -i * 0.001f).Add<SpriteRenderer>();
            piece.Sprite = pieces[i / 200];
            piece.Order = i % 2;
        }
        Canvas canvas = Studio.Canvas();
        for (int i = 0; i < 40; i++)
        {
            Studio.Box<Image>(canvas.Host, 30, 30, i * 10 - 200, 400);
            Text text = Studio.Box<Text>(canvas.Host, 90, 30, i * 10 - 200, 400);
            text.Value = $"{i * 37} coins";
            text.Outline = 2;
        }
        studio.Game.Seconds(0.1);
        // The counter keeps no pixels and allocates nothing when it draws, so the engine's own
        // memory is measured. The frames after the swap let first-time allocations happen before
        // the count begins.
        Screen.Display = new CallCounter();
        studio.Game.Seconds(0.1);

        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 60; i++)
        {
            studio.Game.Run.Frame(HeadlessGame.FrameLength);
        }
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
        Assert.InRange(((CallCounter)Screen.Display).Calls, 1, 15);
    }

    private sealed class CallCounter : IDisplay
    {
        public int Calls { get; private set; }

        public Page NewPage(int width, int height, bool target) => new(width, height);

        public void Write(Page page, Rect area, byte[] pixels) { }

        /// <summary>
        /// Overwrites the number, so the test sees the calls of the latest drawing and not a sum
        /// over 60 frames.
        /// </summary>
        public void Draw(Page? target, Vertex[] vertices, List<DrawCall> calls) => Calls = calls.Count;

        public void Drop(Page page) { }

        public byte[] Read(Page? target) => [];
    }
}
