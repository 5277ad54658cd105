namespace TavinWendle;

/// <summary>How a program has played a level.</summary>
public sealed record LevelPlayed(GameOverResult Result, int Moves, int MovesLeft);

/// <summary>
/// Plays a level to its end. It looks one piece ahead, as most people do: each piece goes where the board is best
/// afterwards.
/// </summary>
public sealed class LevelPlayer
{
    private const int MaxMoves = 2000;

    private readonly HeadlessBoard m_play;
    private readonly BoardValue m_value;
    private GameOverResult m_result;

    public LevelPlayer(HeadlessBoard play)
    {
        m_play = play;
        m_value = new BoardValue(play.Board);
    }

    public LevelPlayed Play()
    {
        EventDispatcher.Instance.AddListener<GameOverEvent>(OnGameOver);
        int moves = 0;
        while (m_result == GameOverResult.Unknown && moves < MaxMoves && TryMove())
        {
            moves++;
        }
        EventDispatcher.Instance.RemoveListener<GameOverEvent>(OnGameOver);
        int left = GameManager.Instance.MissionController.GetCurrentMovesLimitMission()?.CurrentValue ?? 0;
        return new LevelPlayed(m_result, moves, left);
    }

    private void OnGameOver(GameOverEvent e) => m_result = e.Result;

    private bool TryMove() => TryTap() || TryBoosters(isLastWay: false) || TryPlaceNext() || TryBoosters(isLastWay: true);

    /// <summary>Full chests open at a tap.</summary>
    private bool TryTap()
    {
        int before = m_play.Board.CurrentStep;
        foreach (CellPoint cell in m_play.Board.LogicProcessor.FindAllCellWithObjectOfType(PieceType.E1, m_play.Board.LogicMatrix))
        {
            m_play.Tap(cell);
        }
        return m_play.Board.CurrentStep != before;
    }

    /// <summary>A crystal is worth a merge at any time, a saw only on a board that is almost full.</summary>
    private bool TryBoosters(bool isLastWay)
    {
        GameBoard board = m_play.Board;
        if (board.IsLevitationOnLastStep)
        {
            return false;
        }
        int free = board.LogicProcessor.FindAllCellWithObjectOfType(PieceType.Free, board.LogicMatrix).Count;
        foreach (InventoryItem slot in board.GetInventoryItems())
        {
            bool isNeeded = isLastWay || slot.CurrentType == PieceType.Crystal || (slot.CurrentType == PieceType.Saw && free < 4);
            if (isNeeded && slot.AvailableCount > 0 && slot.GetPiece() is not null && FindBest(slot.CurrentType).Exists(cell => m_play.UseBooster(slot, cell)))
            {
                return true;
            }
        }
        return false;
    }

    private bool TryPlaceNext()
    {
        PieceType next = m_play.Next;
        if (next == PieceType.None)
        {
            return false;
        }
        if (FindBest(next).Exists(m_play.PlaceNext))
        {
            return true;
        }
        if (!BoostersUtils.IsBooster(next))
        {
            return false;
        }
        m_play.Board.Respawn!.WasteActivePieceInRespawn();
        return true;
    }

    /// <summary>The cells that may take the piece, the best first.</summary>
    private List<CellPoint> FindBest(PieceType type)
    {
        GameBoard board = m_play.Board;
        List<(CellPoint Cell, int Value)> cells = [];
        for (int x = 0; x < board.Settings.FieldWidth; x++)
        {
            for (int y = 0; y < board.Settings.FieldHeight; y++)
            {
                CellPoint cell = new(x, y);
                if (!board.IsCellLocked(cell) && board.GetPieceAtCell(cell) != PieceType.Wall)
                {
                    cells.Add((cell, m_value.After(type, cell)));
                }
            }
        }
        return [.. cells.OrderByDescending(static cell => cell.Value).Select(static cell => cell.Cell)];
    }
}
