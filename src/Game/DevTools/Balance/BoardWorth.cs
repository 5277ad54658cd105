namespace TavinWendle;

/// <summary>What a careful player thinks of a board: tall pieces, equal neighbours, and room to move.</summary>
internal static class BoardWorth
{
    private const float WorthOfNextLevel = 4.5f;
    private const float EqualNeighbours = 0.2f;
    private const float StepsInARow = 0.07f;
    private const float NeededRoom = 8;
    private const float WorthOfRoom = 1.5f;

    private static readonly PieceType[] s_village = [.. PieceTypeUtils.APieces];
    private static readonly PieceType[] s_trolls = [.. PieceTypeUtils.BPieces];

    public static float Of(BoardSight board)
    {
        float worth = 0;
        int room = 0;
        for (int x = 0; x < board.Width; x++)
        {
            for (int y = 0; y < board.Height; y++)
            {
                CellPoint cell = new(x, y);
                if (board.IsOpen(cell))
                {
                    room++;
                    continue;
                }

                float own = Of(board[cell]);
                if (own > 0 && !board.IsShut(cell))
                {
                    worth += own + Neighbour(board, own, cell, new CellPoint(x + 1, y)) + Neighbour(board, own, cell, new CellPoint(x, y + 1));
                }
            }
        }

        float missing = Math.Max(0, NeededRoom - room);
        return worth - (missing * missing * WorthOfRoom / NeededRoom);
    }

    /// <summary>A merge of three makes a little more than three pieces are worth.</summary>
    public static float Of(PieceType piece) => Level(piece) is var level && level >= 0 ? MathF.Pow(WorthOfNextLevel, level) : 0;

    private static float Neighbour(BoardSight board, float own, CellPoint cell, CellPoint other)
    {
        if (!board.Contains(other) || board.IsShut(other))
        {
            return 0;
        }

        int difference = Level(board[other]) - Level(board[cell]);
        return Level(board[other]) < 0 ? 0
            : difference == 0 ? own * EqualNeighbours
            : Math.Abs(difference) == 1 ? Math.Min(own, Of(board[other])) * StepsInARow
            : 0;
    }

    private static int Level(PieceType piece)
    {
        int inVillage = Array.IndexOf(s_village, piece);
        return inVillage >= 0 ? inVillage : Array.IndexOf(s_trolls, piece);
    }
}
