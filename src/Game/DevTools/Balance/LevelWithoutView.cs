namespace TavinWendle;

/// <summary>A level that programs play, as fast as its rules run.</summary>
public sealed class LevelWithoutView : IDisposable
{
    private const int MostSteps = 2000;

    private readonly HeadlessBoard m_play;

    public LevelWithoutView(HeadlessBoard play)
    {
        m_play = play;
        MovesLimit = GameManager.Instance.MissionController.GetCurrentMovesLimitMission()!;
        EventDispatcher.Instance.AddListener<GameOverEvent>(OnGameOver);
    }

    public GameBoard Board => m_play.Board;

    public Mission MovesLimit { get; }

    public GameOverResult Result { get; private set; }

    public Piece? NextPiece => Board.Respawn!.GetContainedPiece();

    /// <summary>A merged piece floats and must be put down first.</summary>
    public bool IsFloating => Board.Respawn!.DragSource == PieceDragSource.RespawnLevitation;

    /// <summary>Begins a try at a level, given as its file is stored. The seed decides all pieces that come.</summary>
    public static LevelWithoutView Begin(string name, string itemText, int seed, int movesLimit)
    {
        UnitTestDetector.IsRunningFromNUnit = true;
        GameManager.Reset();
        LevelWithoutView level = new(new HeadlessBoard(name, Load, withBasket: true));
        level.MovesLimit.CurrentValue = movesLimit;
        return level;

        LevelConfig Load()
        {
            LevelConfig config = LevelConfig.Load(name, itemText);
            RandomUtils.SetSeed(seed);
            return config;
        }
    }

    /// <summary>Lets the program play on until the level is won or lost.</summary>
    public GameOverResult Play(IPlayerProgram player)
    {
        for (int step = 0; step < MostSteps && Result == GameOverResult.Unknown; step++)
        {
            Move(player);
        }

        return Result;
    }

    /// <summary>One move of the program; full chests are opened first.</summary>
    public void Move(IPlayerProgram player)
    {
        int before = Board.CurrentStep;
        foreach (CellPoint chest in Board.LogicProcessor.FindAllCellWithObjectOfType(PieceType.E1, Board.LogicMatrix))
        {
            m_play.Tap(chest);
        }

        if (Board.CurrentStep == before)
        {
            player.Move(this);
        }
    }

    public bool CanDrop(Piece piece, CellPoint cell) =>
        Board.CheckCanPlacePiece(piece, new PieceDragSourceDef(Board.Respawn!.DragSource, Board.Respawn.Tag), cell);

    /// <summary>Drops the next piece, or the floating one.</summary>
    public void Drop(CellPoint cell) => m_play.PlaceNext(cell);

    /// <summary>Drops the piece from the basket.</summary>
    public void DropStored(CellPoint cell) => m_play.PlaceStored(cell);

    /// <summary>Keeps the next piece for later.</summary>
    public void Store()
    {
        Board.Storage!.ForceSetPiece(NextPiece!.CurrentType, 0, false);
        ThrowAwayNextPiece();
    }

    public void ThrowAwayNextPiece() => EventDispatcher.Instance.Raise(new UpdateRespawnPieceEvent());

    public void Dispose()
    {
        EventDispatcher.Instance.RemoveListener<GameOverEvent>(OnGameOver);
        Board.Host.Destroy();
        Board.Respawn!.Host.Destroy();
        RunningGame.Current.Frame(0);
        GameManager.Reset();
    }

    private void OnGameOver(GameOverEvent e) => Result = e.Result;
}
