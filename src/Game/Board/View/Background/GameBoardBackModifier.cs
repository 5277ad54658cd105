namespace TavinWendle;

/// <summary>Shows the land behind the board: that of the present world, or that of the event where its energy is won.</summary>
public sealed class GameBoardBackModifier : Component
{
    private static readonly Vector2 s_pictureSize = new(256, 512);
    private static readonly Vector2 s_smallestScale = new(3, 2.4f);

    private Vector2 m_view;

    [Required, Doc("Loads the picture.")]
    public SpriteLoader Loader { get; set; } = null!;

    [Doc("What only a wide window shows.")]
    public SceneObject? Beside { get; set; }

    [Doc("Load the same picture for what lies beside it.")]
    public List<SpriteLoader> Sides { get; set; } = [];

    [Doc("The camera whose view is filled. Without one, the main camera.")]
    public Camera? Camera { get; set; }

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

    public void Init(string? level, int stage)
    {
        string land = LandOf(level, stage);
        string path = $"gameField/{land.ToLowerInvariant()}";
        Logger.Log("GameBoardBackModifier: Init: " + path);
        Loader.TexturePath = path;
        Sides.ForEach(side => side.TexturePath = path);
        Beside?.GetComponent<SideScenery>()?.Land = land;
        if (Loader is ImageLoader)
        {
            return;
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

    private void Fit(Vector2 view)
    {
        m_view = view;
        Beside?.Active = Screen.UprightWidth < Screen.Size.X;
        Vector2 upright = view with { X = view.X * Screen.UprightWidth / Screen.Size.X };
        Host.Scale = new Vector3(Vector2.Max(s_smallestScale, upright / s_pictureSize), 1);
        Host.Position = new Vector3(view / 2, 0);
    }
}
