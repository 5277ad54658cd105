namespace TavinWendle.Tests.GameplayUi;

/// <summary>
/// A level in its own scene, played without a window. One that is seen can be looked at; with a folder in TAVIN_PICTURES it is also drawn there.
/// </summary>
internal sealed class PlayedLevel : IDisposable
{
    private static readonly string? s_pictures = Environment.GetEnvironmentVariable("TAVIN_PICTURES");

    private static readonly int[] s_size = [.. (Environment.GetEnvironmentVariable("TAVIN_WINDOW") ?? "576x1024").Split('x').Select(int.Parse)];

    private readonly SoftwareDisplay m_display = new() { IsAsleep = true };
    private readonly bool m_isSeen;

    public PlayedLevel(string level = "3", int stage = 2, bool isSeen = false)
    {
        m_isSeen = isSeen || s_pictures is not null;
        if (m_isSeen)
        {
            Screen.Display = m_display;
        }
        Screen.Resize(s_size[0], s_size[1]);
        InstalledPacks.OpenAll(s_pictures is null ? "hd" : "fhd");
        ResourceTables.Load();
        Open(level, stage);
    }

    public HeadlessGame Game { get; } = new();

    /// <summary>What the winning moves have dropped.</summary>
    public int CoinsFromBoard { get; private set; }

    public static GameBoard Board => GameManager.Instance.GameBoard;

    public static MissionController Goals => GameManager.Instance.MissionController;

    public static T Find<T>() where T : Component => Scene.Find<T>() ?? throw new InvalidOperationException($"the scene has no {typeof(T).Name}");

    /// <summary>Opens the level anew, and waits until it can be played.</summary>
    public void Open(string level, int stage)
    {
        LevelShortcut.Open(level, stage);
        bool isReady = false;
        EventDispatcher.Instance.AddListener<SpawnPiecesAnimationEnd>(OnReady);
        Game.Until(() => isReady);
        EventDispatcher.Instance.RemoveListener<SpawnPiecesAnimationEnd>(OnReady);
        Game.Seconds(2);

        void OnReady(SpawnPiecesAnimationEnd e) => isReady = true;
    }

    /// <summary>Drops a piece from the next-piece slot, whatever is on offer there.</summary>
    public static void Drop(PieceType type, int x, int y)
    {
        UserInput input = Find<UserInput>();
        input.IsGameBoardHover = true;
        input.HoveredCell = new CellPoint(x, y);
        EventDispatcher.Instance.Raise(new PieceDragDropEvent
        {
            Piece = PieceFactory.Instance.GetPieceAsPiece(type),
            Source = new PieceDragSourceDef(Board.Respawn!.DragSource, 0),
        });
    }

    /// <summary>One merge meets the goal.</summary>
    public void Win()
    {
        Goals.GetCurrentBuildMission()!.TargetValue = 1;
        EventDispatcher.Instance.AddListener<BonusesDroppedEvent>(CountCoins);
        Drop(PieceType.A3, 2, 4);
        Drop(PieceType.A3, 3, 4);
        Game.Seconds(1);
        Drop(PieceType.A3, 4, 4);
    }

    public void Click(Vector2 pixel) => new Mouse(Game).Click(pixel);

    public byte[] Look()
    {
        m_display.IsAsleep = false;
        Game.Frame();
        m_display.IsAsleep = true;
        return m_display.Read(null);
    }

    public void Picture(string name)
    {
        if (s_pictures is not null)
        {
            m_display.IsAsleep = false;
            Screen.Capture(Path.Combine(s_pictures, $"{name}.png"));
            Game.Frame();
            m_display.IsAsleep = true;
        }
    }

    private void CountCoins(BonusesDroppedEvent e) =>
        CoinsFromBoard += e.Bonuses.Where(static bonus => bonus.CurrencyType == CurrencyType.Coin).Sum(static bonus => bonus.Amount);

    public void Dispose()
    {
        Game.Dispose();
        if (m_isSeen)
        {
            // Its pictures are half a gigabyte, which would otherwise pile up from test to test.
            GC.Collect();
        }
    }
}
