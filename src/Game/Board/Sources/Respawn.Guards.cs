namespace TavinWendle;

// The last move before a boss acts must be one that can be played: no booster then.
public partial class Respawn
{
    private const int MaxRounds = 50;

    /// <summary>The sheriff marks his cells or strikes after this piece.</summary>
    private void CheckCellsKiller()
    {
        if (Board.CellsKiller is not { } killer)
        {
            return;
        }
        m_movesLimitMission ??= GameManager.Instance.MissionController.GetFirstMissionByName(MissionName.MovesLimit);
        if (m_movesLimitMission is not { } moves)
        {
            return;
        }
        for (int round = 0; round < MaxRounds && IsHeadBooster(); round++)
        {
            int toReplace = -1;
            if (moves.CurrentValue - killer.RemainingMovesWhenHighlight == 1)
            {
                toReplace = Sequence.Count > 1 && !Piece.IsPieceIsBooster(Sequence[1].PieceType) ? 1 : -1;
            }
            else if (moves.CurrentValue - moves.TargetValue == 1)
            {
                toReplace = FindFirstPlainPiece();
            }
            else
            {
                return;
            }
            if (!TryReplaceHead(toReplace))
            {
                return;
            }
        }
    }

    /// <summary>The black knight shoots after this piece.</summary>
    private void CheckBlackKnight()
    {
        if (Board.Level?.LevelConfig?.LevelType == LevelType.BlackKnight
            && GameManager.Instance.GameBoardBuilding?.GetComponent<BlackKnightController>() is { TimeToAction: 0 }
            && IsHeadBooster())
        {
            TryReplaceHead(FindFirstPlainPiece());
        }
    }

    private bool IsHeadBooster() => Sequence.Count > 0 && Piece.IsPieceIsBooster(Sequence[0].PieceType);

    private int FindFirstPlainPiece() => Sequence.FindIndex(static entry => !Piece.IsPieceIsBooster(entry.PieceType));

    /// <summary>Swaps the head with another piece, or turns it into a plain one. A head with a soul stays.</summary>
    private bool TryReplaceHead(int other)
    {
        if (other > 0)
        {
            Sequence.Swap(0, other);
            return true;
        }
        if (Sequence[0].PieceSoul is not null)
        {
            return false;
        }
        Sequence[0].PieceType = PieceType.A3;
        return true;
    }
}
