namespace TavinWendle.Tests.Board;

/// <summary>A board that is played without a view, through the same messages as a player's fingers send.</summary>
internal sealed class TestBoard : IDisposable
{
    private readonly HeadlessGame m_game = new();
    private readonly UserInput m_input;

    private TestBoard(TestLevel level, Action? prepare, string? saved)
    {
        UnitTestDetector.IsRunningFromNUnit = true;
        TestPieces.Use();
        Type world = saved is null ? typeof(EnglandLevelsControllerEngine) : typeof(InfiniteLevelsControllerEngine);
        GameManager.Instance.CurrentLevel = LevelsController.ChangeLevelsEngine(world, false, false).GetFirstLevel();
        GameManager.Instance.CurrentStage = 1;
        prepare?.Invoke();

        SceneObject sources = new("sources");
        SceneObject board = new("board");
        board.Add<GameBoardSettings>();
        GameBoardLevel files = board.Add<GameBoardLevel>();
        board.Add<LogicProcessor>();
        board.Add<RandomPiece>();
        m_input = board.Add<UserInput>();
        Board = board.Add<GameBoard>();
        Board.Respawn = sources.Add<Respawn>();
        m_game.Frame();
        files.LoadFromData("Level_1_1", saved is null ? LevelConfig.Load("Level_1_1", level.ToString()) : Resume(level, saved));
        Board.Init(false, false);
    }

    public GameBoard Board { get; }
    public PieceType Next => Board.Respawn!.GetContainedPieceType();
    public IEnumerable<PieceType> Queue => Board.Respawn!.Sequence.Select(static entry => entry.PieceType).Prepend(Next);

    public static TestBoard Read(string cells) => new(new TestLevel { Cells = cells }, null, null);

    /// <summary>With the text of a save, the level goes on as one of the event world does.</summary>
    public static TestBoard Of(TestLevel level, Action? prepare = null, string? saved = null) => new(level, prepare, saved);

    /// <summary>Drops a piece from the next-piece slot, whatever is on offer there.</summary>
    public void Place(PieceType type, int x, int y)
    {
        m_input.IsGameBoardHover = true;
        m_input.HoveredCell = new CellPoint(x, y);
        EventDispatcher.Instance.Raise(new PieceDragDropEvent
        {
            Piece = PieceFactory.Instance.GetPieceAsPiece(type),
            Source = new PieceDragSourceDef(Board.Respawn!.DragSource, 0),
        });
    }

    public void PlaceNext(int x, int y) => Place(Next, x, y);

    public void Seconds(double seconds) => m_game.Seconds(seconds);

    public void Dispose() => m_game.Dispose();

    public override string ToString() => Write(Board.LogicMatrix);

    private static LevelConfig Resume(TestLevel level, string saved)
    {
        const string Name = "Level_w0-0_1";
        Config.UserManager.Instance.SetValue(UMFields.CURRENT_MAP_LEVEL_PROGRESS(Name), saved);
        Library.Current.Add(new OneLevel(Name, CipherUtility.Encrypt(level.ToString())));
        return LevelUtils.LoadLevelProgress(Name, 1);
    }

    private static string Write(PieceType[,] matrix) => string.Join(" / ", Enumerable.Range(0, matrix.GetLength(1)).Reverse().Select(y =>
        string.Join(' ', Enumerable.Range(0, matrix.GetLength(0)).Select(x => PieceTypeUtils.RestoreAbbreviationFromPieceName(matrix[x, y].ToString())))));
}

/// <summary>A pack with one level in it.</summary>
internal sealed class OneLevel(string name, string stored) : IContentSource
{
    public IEnumerable<string> Names => [];

    public System.Xml.Linq.XElement? Find(string name) => null;

    public string? Text(string wanted) => wanted == name ? stored : null;
}
