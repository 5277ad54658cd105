namespace TavinWendle;

// Builds the queue: the pieces that the level names, and random ones up to the last move.
public partial class Respawn
{
    private const int PiecesWithoutLimit = 500;
    private const int PiecesForSheriff = 150;

    private static SequenceSaveDef? Saved => Board.Level.LevelConfig.LevelConfigSaveDef?.SequenceSaveDef;

    /// <summary>The text of the pieces that come after a purchase of moves.</summary>
    public string GetWinDropSequence() => string.Join(
        " \n",
        RandomPiece.GenerateWinSequenceOfRandomPieces().ConvertAll(static type => PieceTypeUtils.RestoreAbbreviationFromPieceName(type.ToString()) + "\n"));

    public bool IsSequenceUseGbox()
    {
        bool isUsed = Board.Level.LevelConfig.IsUseGbox;
        return isUsed || !Sequence.Exists(static entry => entry.PieceType == PieceType.G1)
            ? isUsed
            : throw new InvalidOperationException("Need to mark level with 'isUseGbox' field");
    }

    /// <summary>On a level with gift boxes, every booster from that place on comes in a box, one or two pieces earlier.</summary>
    public bool WrapBoostersInSequenceIntoGboxes(int offset)
    {
        bool isAnyWrapped = false;
        int last = Sequence.Count - 1;
        for (int i = last; i >= offset; i--)
        {
            int durability = RandomUtils.IntRangeWithFixedSeed(1, 3);
            if (i <= 2)
            {
                durability = RandomUtils.IntRangeWithFixedSeed(1, 3 - i);
            }
            PieceType type = Sequence[i].PieceType;
            if (!Piece.IsPieceIsBooster(type))
            {
                continue;
            }
            SequenceEntry box = RandomPiece.ParseTokenWithMeta($"$M(G1, {durability}, {type})");
            Sequence.RemoveAt(i);
            Sequence.Insert(i > durability ? i - durability : i, box);
            isAnyWrapped = true;
            if (i != last)
            {
                // What stood before the booster has moved here.
                i++;
            }
        }
        return isAnyWrapped;
    }

    private void OnRespawnSetSpawnSequence(RespawnSetSpawnSequence e)
    {
        int start = Sequence.Count;
        RandomPiece.ApplyCustomWeights(e.CustomDropWeights);
        List<SequenceEntry> first = RandomPiece.ParseSpawnSequence(e.FirstDropSequence ?? "", out _);
        List<SequenceEntry> second = RandomPiece.ParseSpawnSequence(e.SecondDropSequence ?? "", out _);
        if (!Splice(first, second, e.SequenceSwitch))
        {
            return;
        }
        FitToMoves();
        IsUseGboxOnLevel = IsSequenceUseGbox();
        if (IsUseGboxOnLevel)
        {
            WrapBoostersInSequenceIntoGboxes(start);
        }
    }

    /// <summary>
    /// Each attempt uses the next switch. The piece at the switch itself is left out. False if the first sequence ends before it.
    /// </summary>
    private bool Splice(List<SequenceEntry> first, List<SequenceEntry> second, DropSequenceSwitch[] switches)
    {
        GameManager course = GameManager.Instance;
        int attempts = course.CurrentLevel is { } level ? LevelsController.Instance.GetStageAttempts(level.Id, course.CurrentStage) : 0;
        DropSequenceSwitch cut = switches.Length == 0 ? default : switches[attempts % switches.Length];
        if (cut.Move == 0 || first.Count < cut.Move)
        {
            Sequence.AddRange(first);
            return cut.Move == 0;
        }
        Sequence = [.. first.Take(cut.Move), .. second.Take(cut.Lenght)];
        if (cut.Lenght != int.MaxValue)
        {
            Sequence.AddRange(first.Skip(cut.Move + 1));
        }
        return true;
    }

    /// <summary>One piece more than there are moves. Boosters and gift boxes cost none, and boxes can hold moves.</summary>
    private void FitToMoves()
    {
        int boosters = Sequence.Count(static entry => Piece.IsPieceIsBooster(entry.PieceType));
        int extra = CountBoxesAndTheirMoves();
        Mission moves = GameManager.Instance.MissionController.GetCurrentMovesLimitMission()!;
        int wanted = moves.CurrentValue + 1;
        if (moves.IsHasTag(MissionTag.Unlimited))
        {
            // Each move took a piece, and the one on offer was saved.
            int taken = Math.Abs(moves.CurrentValue) + (Saved is { SequencePart.Count: > 0 } ? 1 : 0);
            Sequence.RemoveRange(0, Math.Min(taken, Sequence.Count));
            wanted = PiecesWithoutLimit;
        }
        RestoreSavedPieces();
        while (Sequence.Count < boosters + extra + wanted)
        {
            boosters += Piece.IsPieceIsBooster(AddRandomPiece()) ? 1 : 0;
        }
        if (Board.Level.LevelConfig.LevelType == LevelType.Sheriff)
        {
            while (Sequence.Count < PiecesForSheriff)
            {
                AddRandomPiece();
            }
        }
        else if (GameManager.Instance.ExtraMovesPurchasesCount == 0)
        {
            CutAfter(wanted, extra);
        }
    }

    private int CountBoxesAndTheirMoves()
    {
        int count = 0;
        foreach (SequenceEntry entry in Sequence)
        {
            if (entry.PieceType == PieceType.G1)
            {
                Price? reward = entry.PieceContainer?.GetValue<Price>("reward");
                count += 1 + (reward is { Currency: CurrencyType.Moves } moves ? moves.Amount : 0);
            }
        }
        return count;
    }

    private void RestoreSavedPieces()
    {
        if (Saved is not { SequencePart: { Count: > 0 } pieces, Souls: var souls })
        {
            return;
        }
        SavedPiecesByJohn = pieces.Count + 1;
        for (int i = 0; i < pieces.Count; i++)
        {
            // That of the piece on offer came back with the board's.
            if (!Board.Souls.ContainsKey(PieceDragSource.Respawn))
            {
                souls.ElementAtOrDefault(i)?.ForEach(static soul => Board.AddSoulFromContainer(soul, PieceDragSource.Respawn));
            }
            Board.Souls.Remove(PieceDragSource.Respawn, out PieceSoul? own);
            Sequence.Insert(i, new SequenceEntry { PieceType = pieces[i], PieceSoul = own });
        }
    }

    private PieceType AddRandomPiece()
    {
        PieceType type = RandomPiece.GetRandomPieceType();
        Sequence.Add(new SequenceEntry { PieceType = type });
        return type;
    }

    /// <summary>Keeps so many pieces that are no boosters, the boosters among them, and some more.</summary>
    private void CutAfter(int plainPieces, int extra)
    {
        int length = 0;
        for (int found = 0; length < Sequence.Count && found < plainPieces; length++)
        {
            found += Piece.IsPieceIsBooster(Sequence[length].PieceType) ? 0 : 1;
        }
        length += extra;
        if (length < Sequence.Count)
        {
            Sequence.RemoveRange(length, Sequence.Count - length);
        }
    }
}
