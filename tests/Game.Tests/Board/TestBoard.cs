namespace TavinWendle.Tests.Board;

/// <summary>A board that is played without a view, through the same messages as a player's fingers send.</summary>
internal sealed class TestBoard : IDisposable
{
    private const string EventLevel = "Level_w0-0_1";

    private readonly HeadlessGame m_game = new();
    private readonly HeadlessBoard m_play;

    private TestBoard(TestLevel level, Action? prepare, string? saved)
    {
        UnitTestDetector.IsRunningFromNUnit = true;
        TestPieces.Use();
        Type world = saved is null ? typeof(EnglandLevelsControllerEngine) : typeof(InfiniteLevelsControllerEngine);
        GameManager.Instance.CurrentLevel = LevelsController.ChangeLevelsEngine(world, false, false).GetFirstLevel();
        GameManager.Instance.CurrentStage = 1;
        prepare?.Invoke();

        m_play = saved is null
            ? new HeadlessBoard("Level_1_1", () => LevelConfig.Load("Level_1_1", level.ToString()))
            : new HeadlessBoard(EventLevel, () => Resume(level, saved));
    }

    public GameBoard Board => m_play.Board;
    public PieceType Next => m_play.Next;
    public IEnumerable<PieceType> Queue => m_play.Queue;

    public static TestBoard Read(string cells) => new(new TestLevel { Cells = cells }, null, null);

    /// <summary>With the text of a save, the level goes on as one of the event world does.</summary>
    public static TestBoard Of(TestLevel level, Action? prepare = null, string? saved = null) => new(level, prepare, saved);

    /// <summary>Drops a piece from the next-piece slot, whatever is on offer there.</summary>
    public void Place(PieceType type, int x, int y) => m_play.Place(type, new CellPoint(x, y));

    public void PlaceNext(int x, int y) => m_play.PlaceNext(new CellPoint(x, y));

    /// <summary>The board as programs play it.</summary>
    public LevelWithoutView ForPrograms() => new(m_play);

    /// <summary>Lets a program play the level to its end.</summary>
    public GameOverResult PlayToEnd() => ForPrograms().Play(new CarefulPlayer());

    public void Seconds(double seconds) => m_game.Seconds(seconds);

    public void Dispose() => m_game.Dispose();

    public override string ToString() => m_play.ToString();

    private static LevelConfig Resume(TestLevel level, string saved)
    {
        Config.UserManager.Instance.SetValue(UMFields.CURRENT_MAP_LEVEL_PROGRESS(EventLevel), saved);
        Library.Current.Add(new OneLevel(EventLevel, CipherUtility.Encrypt(level.ToString())));
        return LevelUtils.LoadLevelProgress(EventLevel, 1);
    }
}

/// <summary>A pack with one level in it.</summary>
internal sealed class OneLevel(string name, string stored) : IContentSource
{
    public IEnumerable<string> Names => [];

    public System.Xml.Linq.XElement? Find(string name) => null;

    public string? Text(string wanted) => wanted == name ? stored : null;
}
