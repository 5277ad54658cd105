using System.Globalization;

namespace TavinWendle;

/// <summary>
/// Shows the land behind the board: that of the present world, or that of the event where its energy is won. Behind the small
/// board of a window it shows a small picture.
/// </summary>
public sealed class GameBoardBackModifier : Component
{
    // Twice as wide as high, with the field in its middle; an upright window shows little more than that.
    private static readonly Vector2 s_pictureSize = new(2304, 1229);

    // A wide window shows more of the land. The next piece stands on the left of the field there, so the calm middle lies further to the left.
    private const float WideScale = 0.8f;
    private const float WideShift = -60;

    private Vector2 m_view;
    private SceneObject? m_life;
    private GameBoardSettings? m_board;
    private float m_aside;

    [Required, Doc("Loads the picture.")]
    public SpriteLoader Loader { get; set; } = null!;

    [Doc("The camera whose view is filled. Without one, the main camera.")]
    public Camera? Camera { get; set; }

    [Doc("What stands around the board of an upright window.")]
    public UprightLand? Near { get; set; }

    [Doc("Smoke, lights and the like move in the picture.")]
    public bool HasLife { get; set; }

    /// <summary>Where the player is, or will be as soon as the level stands that opens now.</summary>
    public static string PresentLand
    {
        get
        {
            ScenesManager scenes = ScenesManager.Instance;
            return scenes.CurrentScene == Scenes.Game && scenes.SceneParams?.GetValueOrDefault(GlobalParams.Level) is string level
                ? LandOf(level, int.Parse(scenes.SceneParams.GetValueOrDefault(GlobalParams.Stage) as string ?? "1", CultureInfo.InvariantCulture))
                : LevelsController.Instance.CurrentWorldName;
        }
    }

    /// <summary>Whether the level pays energy of the event. Without a level the one on the board is meant.</summary>
    public static bool IsEnergyLevel(string? level, int stage)
    {
        if (level is null)
        {
            if (!RunningGame.HasSingle<GameManager>() || GameManager.Instance.GameBoard is not { Level.LevelConfig: { } config })
            {
                return false;
            }
            (level, stage) = (config.Id, config.Stage);
        }
        return LevelsController.Instance.GetRewardForLevel(level, stage).Exists(static price => price.Currency == CurrencyType.InfiniteGameEnergy);
    }

    /// <summary>Where the player believes to be.</summary>
    public static string LandOf(string? level, int stage) =>
        IsEnergyLevel(level, stage) ? $"{Scenes.Infinite}" : LevelsController.Instance.CurrentWorldName;

    /// <summary>A level of this land will open in a moment, so its picture sets out now.</summary>
    public static void Expect(string land) => Screen.Expect(Library.Current.FindSprite(PictureOf(land)));

    /// <param name="board">The size of the board. Without it, that of the level.</param>
    public void Init(string? level, int stage, GameBoardSettings? board = null)
    {
        string land = LandOf(level, stage);
        string path = PictureOf(land);
        if (Loader is ImageLoader)
        {
            Loader.TexturePath = $"{path}_small";
            return;
        }
        Loader.TexturePath = path;
        m_board = board ?? Scene.Find<GameBoard>()!.Settings;
        Near?.Init(path, m_board);
        if (HasLife && !m_life.Exists())
        {
            m_life = Library.Current.Template($"BoardLife_{land}")?.Copy(Host);
            m_aside = 0;
        }
        Fit((Camera ??= Camera.Main).ViewSize);
    }

    protected override void OnFrame()
    {
        if (m_view != default && Camera.OrNone() is { } camera && camera.ViewSize != m_view)
        {
            Fit(camera.ViewSize);
        }
    }

    private static string PictureOf(string land) => $"gameField/{land.ToLowerInvariant()}";

    private void Fit(Vector2 view)
    {
        m_view = view;
        // However near the field is seen, its land stays as it is.
        float growth = BoardCamera.GrowthIn(view);
        Vector2 toFill = view * growth / s_pictureSize;
        bool isWide = BoardCamera.IsWide;
        float scale = MathF.Max(isWide ? WideScale : 1, MathF.Max(toFill.X, toFill.Y));
        Host.Scale = new Vector3(scale / growth, scale / growth, 1);
        Host.Position = new Vector3((view.X / 2) + (isWide ? WideShift / growth : 0), view.Y / 2, 0);
        MoveAside(isWide && m_board is not null ? BoardCamera.WayBeside(m_board, growth) / scale : 0);
        Near?.Place(view);
    }

    /// <summary>Both sides of the land go along with what stands beside the board, so nothing of it comes to lie behind that.</summary>
    private void MoveAside(float aside)
    {
        Host.GetComponent<SpriteRenderer>()?.Size = s_pictureSize + new Vector2(2 * aside, 0);
        foreach (SceneObject moving in m_life?.Children ?? [])
        {
            Vector3 place = moving.LocalPosition;
            moving.LocalPosition = place with { X = place.X + (MathF.Sign(place.X) * (aside - m_aside)) };
        }
        m_aside = aside;
    }
}
