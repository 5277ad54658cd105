namespace TavinWendle;

/// <summary>A level that programs play, as fast as its rules run.</summary>
public sealed class LevelWithoutView : LevelInPlay, IDisposable
{
    private const int MostSteps = 2000;

    private readonly HeadlessBoard m_play;
    private int m_movesBefore;

    public LevelWithoutView(HeadlessBoard play)
    {
        m_play = play;
        MovesLimit = GameManager.Instance.MissionController.GetCurrentMovesLimitMission()!;
        Reward = play.Board.Level.LevelConfig.Rewards.Where(static reward => reward.Currency == CurrencyType.Coin).Sum(static reward => reward.Amount);
        EventDispatcher.Instance.AddListener<GameOverEvent>(OnGameOver);
        EventDispatcher.Instance.AddListener<BonusesDroppedEvent>(OnBonusesDropped);
    }

    public override GameBoard Board => m_play.Board;

    /// <summary>The piece on offer and all that come after it.</summary>
    public IEnumerable<PieceType> Queue => m_play.Queue;

    public Mission MovesLimit { get; }

    public GameOverResult Result { get; private set; }

    /// <summary>
    /// So many fewer moves would have been enough to win. A booster or a chest costs none, but whoever has none left doesn't get to it.
    /// </summary>
    public int MovesToSpare => MovesLimit.CurrentValue - (MovesLimit.CurrentValue == m_movesBefore ? 1 : 0);

    /// <summary>Coins that merges have thrown. The player keeps them, also when he loses.</summary>
    public int Coins { get; private set; }

    /// <summary>Coins for winning.</summary>
    public int Reward { get; }

    /// <summary>Begins a try at a level, given as its file is stored. The seed decides all pieces that come.</summary>
    /// <param name="movesLimit">In place of the level's own. The sheriff's levels have none that could be changed.</param>
    /// <param name="chance">Another number lets the same player play otherwise with the same pieces.</param>
    public static LevelWithoutView Begin(string name, string itemText, int seed, int? movesLimit = null, int chance = 0)
    {
        RandomUtils.Repeats = true;
        GameManager.Reset();
        return new LevelWithoutView(new HeadlessBoard(name, Load, withBasket: true)) { Chance = new SubtractiveGenerator(seed + chance) };

        LevelConfig Load()
        {
            LevelConfig config = LevelConfig.Load(name, itemText);
            if (movesLimit is { } limit && config.CellsKillerDef is null)
            {
                GameManager.Instance.MissionController.GetCurrentMovesLimitMission()!.CurrentValue = limit;
            }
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

    /// <summary>Goes on with bought moves, and with the pieces that come with them. False if it wasn't the moves that ran out.</summary>
    public bool TryBuyMoves()
    {
        if (Result != GameOverResult.Fail || MovesLimit.CurrentValue > 0 || Board.CellsKiller is not null)
        {
            return false;
        }
        Result = GameOverResult.Unknown;
        EventDispatcher.Instance.Raise(new MovesPurchasedEvent { Amount = GameData.Instanse.InstantMovesCount });
        EventDispatcher.Instance.Raise(new RespawnSetSpawnSequence { FirstDropSequence = Board.Respawn!.GetWinDropSequence(), SecondDropSequence = "" });
        return true;
    }

    public override void Drop(CellPoint cell)
    {
        RememberMoves();
        m_play.PlaceNext(cell);
    }

    public override void DropStored(CellPoint cell)
    {
        RememberMoves();
        m_play.PlaceStored(cell);
    }

    public override void Store()
    {
        Board.Storage!.ForceSetPiece(NextPiece!.CurrentType, 0, false);
        ThrowAwayNextPiece();
    }

    public override void ThrowAwayNextPiece() => EventDispatcher.Instance.Raise(new UpdateRespawnPieceEvent());

    public void Dispose()
    {
        EventDispatcher.Instance.RemoveListener<GameOverEvent>(OnGameOver);
        EventDispatcher.Instance.RemoveListener<BonusesDroppedEvent>(OnBonusesDropped);
        m_play.Dispose();
        RunningGame.Current.Frame(0);
        GameManager.Reset();
    }

    protected override void Tap(CellPoint cell)
    {
        RememberMoves();
        m_play.Tap(cell);
    }

    /// <summary>A floating piece belongs to the move before.</summary>
    private void RememberMoves() => m_movesBefore = IsFloating ? m_movesBefore : MovesLimit.CurrentValue;

    private void OnGameOver(GameOverEvent e) => Result = e.Result;

    private void OnBonusesDropped(BonusesDroppedEvent e) =>
        Coins += e.Bonuses.Where(static bonus => bonus.CurrencyType == CurrencyType.Coin).Sum(static bonus => bonus.Amount);
}
