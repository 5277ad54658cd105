namespace TavinWendle;

/// <summary>
/// Takes the best merge he sees, four times in five, and likes those that serve the goal. Without one he puts equals together
/// half of the time. He uses no basket, and boosters only when they are on offer.
/// </summary>
public sealed class CarelessPlayer : IPlayerProgram
{
    public string Name => "careless";

    public void Move(LevelInPlay level) => CasualPlay.Move(level, seesMerge: (4, 5), prefersBest: true, joinsEquals: (1, 2));
}

/// <summary>Sees two merges of three and takes any of them. Otherwise he puts the piece where there is room.</summary>
public sealed class BeginnerPlayer : IPlayerProgram
{
    public string Name => "beginner";

    public void Move(LevelInPlay level) => CasualPlay.Move(level, seesMerge: (2, 3), prefersBest: false, joinsEquals: (1, 5));
}

/// <summary>How people play who don't plan: they merge what they see.</summary>
internal static class CasualPlay
{
    private const float WorthOfMerge = 10;
    private const float WorthOfGoal = 0.5f;

    public static void Move(LevelInPlay level, (int Of, int All) seesMerge, bool prefersBest, (int Of, int All) joinsEquals)
    {
        if (level.FindCells() is not { Count: > 0 } cells)
        {
            level.ThrowAwayNextPiece();
            return;
        }
        BoardSight sight = BoardSight.Of(level);
        PieceType piece = level.NextPiece!.CurrentType;
        CellPoint? chosen = Happens(level, seesMerge) ? FindMerge(level, sight, piece, cells, prefersBest) : null;
        chosen ??= Happens(level, joinsEquals) ? level.PickAny(cells.FindAll(cell => sight.CountEqualBeside(cell, piece) > 0)) : null;
        level.Drop(chosen ?? level.PickAny(cells)!.Value);
    }

    private static CellPoint? FindMerge(LevelInPlay level, BoardSight sight, PieceType piece, List<CellPoint> cells, bool prefersBest)
    {
        List<CellPoint> best = [];
        float bestWorth = 0;
        foreach (CellPoint cell in cells)
        {
            BoardSight.Outcome outcome = sight.Imagine(piece, cell);
            float worth = piece == PieceType.Saw ? outcome.Gain
                : outcome.Merges == 0 ? 0
                : prefersBest ? (outcome.Merges * WorthOfMerge) + outcome.Merged + (outcome.Gain * WorthOfGoal)
                : 1;
            if (worth > bestWorth)
            {
                best.Clear();
                bestWorth = worth;
            }
            if (worth > 0 && worth >= bestWorth)
            {
                best.Add(cell);
            }
        }
        return level.PickAny(best);
    }

    public static bool Happens(LevelInPlay level, (int Of, int All) chance) => level.Chance.Next(0, chance.All) < chance.Of;
}
