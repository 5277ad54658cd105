namespace TavinWendle;

/// <summary>
/// Draws the still parts of the map into a few large tiles, so that a frame has little to draw. What is drawn lies on the
/// camera layer of its camera.
/// </summary>
public sealed class MapButchingController : Component
{
    private const float UprightUnits = 640;

    private List<Image> m_images = [];
    private float m_drawnPixels;

    [Required, Doc("Sees only what belongs on the tiles.")]
    public Camera ScreenCamera { get; set; } = null!;

    [Required, Doc("The tiles, beside each other.")]
    public SceneObject TilesContainer { get; set; } = null!;

    /// <summary>As many as the window shows, in steps, so that it is seldom drawn anew. The tiles of a whole map take much room.</summary>
    private static float PixelsPerUnit =>
        VariantLoader.Instance?.CurrentQualityPack == VariantLoader.QualityPack.hd || !Screen.Display.ShowsFineDetail
            ? 1 : Math.Clamp(MathF.Ceiling(Screen.UprightWidth / UprightUnits * 2) / 2, 1, 2);

    /// <summary>Draws all tiles and tells it.</summary>
    public void MakeScreenshot()
    {
        MakeScreenshotAllMap();
        EventDispatcher.Instance.Raise(new BatchEndEvent());
    }

    public void MakeScreenshotAllMap()
    {
        m_drawnPixels = PixelsPerUnit;
        StillPicture.Draw(m_images.ConvertAll(LookAt));
    }

    public void MakeScreenshot(Image tile) => StillPicture.Draw([LookAt(tile)]);

    private StillPicture LookAt(Image tile)
    {
        StillPicture picture = Fit(tile);
        ScreenCamera.Size = tile.Rect.FullSize.Y / 2;
        ScreenCamera.Host.Position = tile.Host.Position;
        picture.Look(ScreenCamera);
        tile.Enabled = true;
        return picture;
    }

    private StillPicture Fit(Image tile)
    {
        StillPicture picture = RunningGame.Single<TilePictures>().Of(m_images.IndexOf(tile), tile.Rect.FullSize * PixelsPerUnit);
        tile.Sprite = Sprite.Whole(tile.Host.Name, picture.Page);
        return picture;
    }

    protected override void OnCreated()
    {
        m_images = [.. TilesContainer.FindAll<Image>(inactive: true)];
        // Without its picture a tile would be a white square.
        m_images.ForEach(static tile => tile.Enabled = false);
    }

    /// <summary>The window may grow, or come to a finer monitor. What lies on the tiles was put away when they were drawn.</summary>
    protected override void OnFrame()
    {
        if (m_drawnPixels != 0 && m_drawnPixels != PixelsPerUnit)
        {
            m_drawnPixels = PixelsPerUnit;
            StillPicture.Draw(m_images.ConvertAll(Fit));
        }
    }

    /// <summary>The pictures outlive their map: whoever comes back from a level finds most tiles drawn.</summary>
    private sealed class TilePictures
    {
        private readonly Dictionary<int, StillPicture> m_pictures = [];

        public StillPicture Of(int tile, Vector2 pixels)
        {
            if (!m_pictures.TryGetValue(tile, out StillPicture? picture))
            {
                m_pictures[tile] = picture = new StillPicture((int)pixels.X, (int)pixels.Y);
            }
            picture.Resize((int)pixels.X, (int)pixels.Y);
            return picture;
        }
    }
}
