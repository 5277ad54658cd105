namespace TavinWendle;

/// <summary>A level that is played as fast as its rules run: nobody sees the board, and nothing waits.</summary>
public sealed class LevelWithoutView : IDisposable
{
    private readonly SceneObject m_host = new("board");
    private readonly UserInput m_input;

    /// <summary>Begins a try at a level, given as its file is stored. The seed decides all pieces that come.</summary>
    public LevelWithoutView(string name, string itemText, int seed, int? movesLimit = null)
    {
        UnitTestDetector.IsRunningFromNUnit = true;
        GameManager.Reset();
        RandomUtils.SetSeed(seed);
        LevelConfig config = LevelConfig.Load(name, itemText);
        MovesLimit = GameManager.Instance.MissionController.GetCurrentMovesLimitMission()!;
        MovesLimit.CurrentValue = movesLimit ?? MovesLimit.CurrentValue;

        m_host.Add<GameBoardSettings>();
        m_host.Add<GameBoardLevel>();
        m_host.Add<LogicProcessor>();
        m_host.Add<RandomPiece>();
        m_input = m_host.Add<UserInput>();
        Board = m_host.Add<GameBoard>();
        Board.Respawn = new SceneObject("next piece", m_host).Add<Respawn>();
        Board.Storage = new SceneObject("basket", m_host).Add<Storage>();
        EventDispatcher.Instance.AddListener<GameOverEvent>(OnGameOver);
        RunningGame.Current.Frame(0);
        RandomUtils.SetSeed(seed);
        m_host.GetComponent<GameBoardLevel>()!.LoadFromData(name, config);
        Board.Init(false, false);
    }

    public GameBoard Board { get; }

    public Mission MovesLimit { get; }

    public GameOverResult Result { get; private set; }

    /// <summary>Moves that the limit counts.</summary>
    public int MovesMade => MovesLimit.InitialTargetValue - MovesLimit.CurrentValue;

    public Piece? NextPiece => Board.Respawn!.GetContainedPiece();

    /// <summary>A merged piece floats and must be put down first.</summary>
    public bool IsFloating => Board.Respawn!.DragSource == PieceDragSource.RespawnLevitation;

    public bool CanDrop(Piece piece, CellPoint cell) => Board.CheckCanPlacePiece(piece, SourceOf(Board.Respawn!), cell);

    /// <summary>Drops the next piece, or the floating one, as a finger would.</summary>
    public void Drop(CellPoint cell) => Drop(Board.Respawn!, cell);

    /// <summary>Drops the piece from the basket.</summary>
    public void DropStored(CellPoint cell) => Drop(Board.Storage!, cell);

    /// <summary>Keeps the next piece for later.</summary>
    public void Store()
    {
        Board.Storage!.ForceSetPiece(NextPiece!.CurrentType, 0, false);
        EventDispatcher.Instance.Raise(new UpdateRespawnPieceEvent());
    }

    public void ThrowAwayNextPiece() => EventDispatcher.Instance.Raise(new UpdateRespawnPieceEvent());

    public void Dispose()
    {
        EventDispatcher.Instance.RemoveListener<GameOverEvent>(OnGameOver);
        m_host.Destroy();
        RunningGame.Current.Frame(0);
        GameManager.Reset();
    }

    private static PieceDragSourceDef SourceOf(RegionForPiece region) => new(region.DragSource, region.Tag);

    private void Drop(RegionForPiece source, CellPoint cell)
    {
        m_input.IsGameBoardHover = true;
        m_input.HoveredCell = cell;
        EventDispatcher.Instance.Raise(new PieceDragDropEvent { Piece = source.GetContainedPiece(), Source = SourceOf(source) });
    }

    private void OnGameOver(GameOverEvent e) => Result = e.Result;
}
