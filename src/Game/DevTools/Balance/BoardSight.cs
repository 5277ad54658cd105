using System.Runtime.CompilerServices;

namespace TavinWendle;

/// <summary>What a player sees of the board, to think moves through without touching it.</summary>
public struct BoardSight
{
    internal const int EnoughForMerge = 3;

    private readonly BoardWishes m_wishes;
    private readonly ulong m_cells;
    private readonly ulong m_shut;
    private readonly ulong m_fog;
    private Ranks m_pieces;
    private ulong m_taken;

    private BoardSight(GameBoard board, LevelGoals goals)
    {
        foreach (CellPoint cell in BoardCells.Of(board.LogicMatrix))
        {
            PieceType piece = board.GetPieceAtCell(cell);
            ulong bit = piece == PieceType.Wall ? 0 : CellBits.Of(cell);
            m_cells |= bit;
            m_taken |= piece == PieceType.Free ? 0 : bit;
            m_fog |= (board.GetCellModifiers(cell) & CellModifierType.FogOfWar) != 0 ? bit : 0;
            if (PieceRanks.Of(piece) is var rank and >= 0)
            {
                m_pieces[rank] |= bit;
            }
        }
        m_shut = FindShut(board);
        m_wishes = BoardWishes.Of(board, goals, m_fog);
    }

    /// <summary>The cells that take a piece. Those in the fog don't, but what stands there merges like anything else.</summary>
    private readonly ulong Open => m_cells & ~(m_taken | m_shut | m_fog);

    public static BoardSight Of(LevelInPlay level) => Of(level.Board, level.Goals);

    public static BoardSight Of(GameBoard board, LevelGoals goals) => new(board, goals);

    /// <summary>Whoever has a crystal wins with it at once.</summary>
    public readonly bool IsWonByCrystal(LevelGoals goals)
    {
        foreach (CellPoint cell in OpenCells())
        {
            if (goals.AreMetBy(ImagineCrystal(CellBits.Of(cell)).Built))
            {
                return true;
            }
        }
        return false;
    }

    /// <summary>How many equal pieces lie at the sides of the cell.</summary>
    public readonly int CountEqualBeside(CellPoint cell, PieceType piece) => PieceRanks.Of(piece) is var rank and >= 0
        ? CellBits.Count(CellBits.Around(CellBits.Of(cell)) & m_pieces[rank] & ~m_shut)
        : 0;

    /// <summary>The cells that take a piece, one by one.</summary>
    internal readonly IEnumerable<CellPoint> OpenCells()
    {
        List<CellPoint> cells = [];
        for (ulong open = Open; open != 0; open &= open - 1)
        {
            cells.Add(CellBits.CellOf(open));
        }
        return cells;
    }

    /// <summary>Equal boards have equal marks.</summary>
    internal readonly ulong Mark()
    {
        ulong mark = m_taken;
        for (int rank = 0; rank < PieceRanks.Count; rank++)
        {
            mark = unchecked((mark * 0x9E3779B97F4A7C15) ^ (m_pieces[rank] + (ulong)rank));
        }
        return mark;
    }

    /// <summary>The best that can come of dropping the piece there, whatever kind of piece it is.</summary>
    internal readonly Outcome Imagine(PieceType piece, CellPoint cell)
    {
        ulong at = CellBits.Of(cell);
        return piece switch
        {
            PieceType.Crystal => ImagineCrystal(at),
            PieceType.Saw => new Outcome(Without(at), m_wishes.OfLightning(at), 0, 0),
            PieceType.Helicopter => ImagineLift(at),
            PieceType.BoosterLevelUp when PieceRanks.Next(RankAt(at)) is var next and >= 0 => Without(at).ImagineWithFloating(next, at),
            PieceType.BoosterClonePiece => new Outcome(this, RankAt(at) is var copied and >= 0 ? m_wishes.Standing(copied) : 0, 0, 0),
            _ => ImagineWithFloating(PieceRanks.Of(piece), at) is var outcome && PieceRanks.Of(piece) is var rank and >= 0
                ? outcome with { Gain = outcome.Gain + m_wishes.OfMade(rank) }
                : outcome,
        };
    }

    /// <summary>What the piece is worth by itself, wherever it stands.</summary>
    internal readonly float WorthOf(PieceType piece) => PieceRanks.Of(piece) is var rank and >= 0 ? m_wishes.Standing(rank) : 0;

    /// <summary>Merges of this piece still serve the goals.</summary>
    internal readonly bool IsOfUse(PieceType piece) => PieceRanks.Of(piece) < m_wishes.Tallest;

    /// <summary>What a careful player thinks of the board: tall pieces, equal neighbours, and room to move.</summary>
    internal readonly float Worth()
    {
        const float EqualNeighbours = 0.2f;
        const float StepsInARow = 0.07f;
        const float NeededRoom = 8;
        const float ShareOfNeededRoom = 0.4f;
        const float WorthOfRoom = 1.5f;
        const int LastCells = 4;
        const float WorthOfLastCells = 6;

        float worth = 0;
        for (int rank = 0; rank < PieceRanks.Count; rank++)
        {
            ulong pieces = m_pieces[rank] & ~m_shut;
            if (pieces == 0)
            {
                continue;
            }
            float standing = m_wishes.Standing(rank);
            worth += standing * CellBits.Count(pieces);
            if (rank < m_wishes.Tallest || rank >= PieceRanks.FirstTroll)
            {
                worth += standing * EqualNeighbours / 2 * CellBits.CountTouching(pieces, pieces);
                worth += rank + 1 < PieceRanks.Count ? standing * StepsInARow * CellBits.CountTouching(pieces, m_pieces[rank + 1] & ~m_shut) : 0;
            }
        }
        worth += m_wishes.AreCoinsWanted ? WorthOfReady() : 0;
        float needed = MathF.Min(NeededRoom, CellBits.Count(m_cells) * ShareOfNeededRoom);
        int open = CellBits.Count(Open);
        float missing = MathF.Max(0, needed - open);
        int danger = Math.Max(0, LastCells - open);
        return worth - (missing * missing * WorthOfRoom / needed) - (danger * danger * WorthOfLastCells);
    }

    /// <summary>Large merges throw coins, so more than two equal pieces may wait for one open cell between them.</summary>
    private readonly float WorthOfReady()
    {
        float worth = 0;
        for (int rank = 0; rank < PieceRanks.Count; rank++)
        {
            ulong pieces = m_pieces[rank] & ~m_shut;
            int most = 0;
            for (ulong open = CellBits.Count(pieces) >= EnoughForMerge ? Open & CellBits.Around(pieces) : 0; open != 0; open &= open - 1)
            {
                most = Math.Max(most, CellBits.Count(CellBits.Region(open & (~open + 1), pieces)) - 1);
            }
            worth += BoardWishes.OfReady(most);
        }
        return worth;
    }

    /// <summary>Something lies on these cells that keeps pieces from merging there.</summary>
    private static ulong FindShut(GameBoard board)
    {
        ulong shut = 0;
        foreach ((object key, PieceSoul soul) in board.Souls)
        {
            if (key is CellPoint cell && soul.GetLogicProcessesByType<ICellMatchProcess>().Exists(static process => !process.IsCellCanBeInMatch(PieceType.A1)))
            {
                shut |= CellBits.Of(cell);
            }
        }
        return shut;
    }

    private readonly BoardSight Without(ulong cell)
    {
        BoardSight after = this;
        for (int rank = 0; rank < PieceRanks.Count; rank++)
        {
            after.m_pieces[rank] &= ~cell;
        }
        after.m_taken &= ~cell;
        return after;
    }

    private readonly int RankAt(ulong cell)
    {
        for (int rank = 0; rank < PieceRanks.Count; rank++)
        {
            if ((m_pieces[rank] & cell) != 0)
            {
                return rank;
            }
        }
        return PieceRanks.None;
    }

    /// <summary>The piece lands and merges as long as it can.</summary>
    private readonly Outcome Drop(int rank, ulong cell)
    {
        BoardSight after = this;
        after.m_taken |= cell;
        if (rank < 0)
        {
            return new Outcome(after, 0, 0, 0) { Cell = cell, Made = rank };
        }
        float gain = 0;
        int merges = 0;
        int merged = 0;
        int reached = 0;
        int built = 0;
        for (int next = PieceRanks.Next(rank); next >= 0; next = PieceRanks.Next(rank))
        {
            ulong region = CellBits.Region(cell, after.m_pieces[rank] & ~m_shut);
            int count = CellBits.Count(region);
            if (count < EnoughForMerge)
            {
                break;
            }
            after.m_pieces[rank] &= ~region;
            after.m_taken &= ~region | cell;
            gain += m_wishes.OfMerge(rank, next, region, CellBits.Around(region) & ~region);
            merges++;
            merged += count;
            reached += next == m_wishes.Tallest ? 1 : 0;
            built |= 1 << next;
            rank = next;
        }
        after.m_pieces[rank] |= cell;
        return new Outcome(after, gain, merges, merged) { Cell = cell, Made = rank, Reached = reached, Built = built };
    }

    /// <summary>What a merge makes floats, and may be put down beside its cell.</summary>
    private readonly Outcome ImagineWithFloating(int rank, ulong cell)
    {
        Outcome best = Drop(rank, cell);
        if (best.Merges == 0)
        {
            return best;
        }
        Outcome merged = best;
        float bestWorth = best.Worth;
        BoardSight lifted = merged.Board.Without(cell);
        for (ulong places = CellBits.Around(cell) & lifted.Open; places != 0; places &= places - 1)
        {
            Outcome put = lifted.Drop(merged.Made, places & (~places + 1));
            if (put.Worth + merged.Gain > bestWorth)
            {
                bestWorth = put.Worth + merged.Gain;
                best = put with { Gain = put.Gain + merged.Gain, Merges = merged.Merges + put.Merges, Merged = merged.Merged + put.Merged, Reached = merged.Reached + put.Reached, Built = merged.Built | put.Built };
            }
        }
        return best;
    }

    private readonly Outcome ImagineCrystal(ulong cell)
    {
        Outcome best = new(this, float.MinValue, 0, 0);
        for (ulong beside = CellBits.Around(cell) & m_taken & ~m_shut; beside != 0; beside &= beside - 1)
        {
            if (RankAt(beside & (~beside + 1)) is var rank and >= 0 && ImagineWithFloating(rank, cell) is { Merges: > 0 } outcome && outcome.Worth > best.Worth)
            {
                best = outcome;
            }
        }
        return best;
    }

    private readonly Outcome ImagineLift(ulong cell)
    {
        BoardSight lifted = Without(cell);
        int rank = RankAt(cell);
        Outcome best = new(this, float.MinValue, 0, 0);
        for (ulong places = lifted.Open; places != 0; places &= places - 1)
        {
            Outcome outcome = lifted.Drop(rank, places & (~places + 1));
            if (outcome.Worth > best.Worth)
            {
                best = outcome;
            }
        }
        return best;
    }

    /// <summary>A move thought through.</summary>
    internal readonly record struct Outcome(BoardSight Board, float Gain, int Merges, int Merged)
    {
        /// <summary>Where the piece ends, or what it has become.</summary>
        public ulong Cell { get; init; }

        /// <summary>How often the tallest wanted piece was made.</summary>
        public int Reached { get; init; }

        /// <summary>A bit for each rank that merges have made.</summary>
        public int Built { get; init; }

        /// <summary>What lies on the cell in the end.</summary>
        public int Made { get; init; }

        public float Worth => Board.Worth() + Gain;
    }

    /// <summary>For each rank the cells on which it stands.</summary>
    [InlineArray(PieceRanks.Count)]
    private struct Ranks
    {
        private ulong m_first;
    }
}
