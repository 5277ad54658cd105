/*
 * Chooses moves, carries them out by raising the events of a player's fingers, and writes the
 * state of a board as text, so that two runs of one game can be compared. Choose yields a
 * PlayedMove, IsReady tells when the board can take it, and Do performs it. SourceOf turns the
 * name in From back into the slot the piece comes from. Describe can then be called on both boards
 * and its texts compared.
 */
using System.Text;

namespace TavinWendle.Tests.Board;

/// <summary>One drop of a game that is played twice.</summary>
internal readonly record struct PlayedMove(string From, PieceType Piece, CellPoint Cell)
{
    /// <summary>
    /// A1 from the next slot to column 2, row 0 reads "next:A1@2,0".
    /// </summary>
    public override string ToString() => $"{From}:{Piece}@{Cell.x},{Cell.y}";
}

/// <summary>Plays a board through the messages of a player's fingers, with or without a view, and tells all that counts.</summary>
internal static class TwoGames
{
    public static void Do(GameBoard board, PlayedMove move)
    {
        // A tap has no slot, so it must return before SourceOf, which would try to parse "tap" as
        // a currency and throw.
        if (move.From == "tap")
        {
            EventDispatcher.Instance.Raise(new PieceReleaseEvent { Point = move.Cell });
            EventDispatcher.Instance.Raise(new TapGameBoardWhenNoPieceSelectedEvent { Point = move.Cell });
            return;
        }
        RegionForPiece source = SourceOf(board, move);
        UserInput input = board.GetComponent<UserInput>()!;
        // The drop event carries the piece and its source but no cell, so the hovered cell has to
        // be set before it is raised.
        input.IsGameBoardHover = true;
        input.HoveredCell = move.Cell;
        EventDispatcher.Instance.Raise(new PieceDragDropEvent
        {
            Piece = source.GetContainedPiece(),
            Source = new PieceDragSourceDef(source.DragSource, source.Tag),
        });
    }

    /// <summary>The player can make the move now.</summary>
    public static bool IsReady(GameBoard board, PlayedMove move) =>
        InputController.Instance.InputEnabled
        && (move.From == "tap" || SourceOf(board, move) is { IsTouchEnabled: true } source && source.GetContainedPieceType() == move.Piece);

    /// <summary>Any allowed move, mostly with the next piece.</summary>
    public static PlayedMove? Choose(GameBoard board, Random chance)
    {
        // An open chest goes before any other move. The E1 is only a label, since neither IsReady
        // nor Do looks at the piece of a tap.
        foreach ((object key, PieceSoul soul) in board.Souls)
        {
            if (key is CellPoint chest && soul.GetSoulForType<ChestSoul>()?.IsOpened() == true)
            {
                return new PlayedMove("tap", PieceType.E1, chest);
            }
        }
        List<(string, RegionForPiece)> sources = [("next", board.Respawn!)];
        // One time in six the boosters come before the next piece, in random order. Draws from
        // chance follow the state of the board, so the same seed gives the same moves only on
        // equal boards.
        if (chance.Next(6) == 0 && !board.IsLevitationOnLastStep)
        {
            sources.InsertRange(0, board.GetInventoryItems().Select(static slot => ($"{slot.CurrencyType}", (RegionForPiece)slot)).OrderBy(_ => chance.Next()));
        }
        foreach ((string from, RegionForPiece source) in sources)
        {
            // An empty slot, or one whose piece fits nowhere, gives way to the following source.
            // If none is left the result is null.
            if (source.GetContainedPiece() is not { } piece)
            {
                continue;
            }
            List<CellPoint> cells = [];
            foreach (CellPoint cell in BoardCells.Of(board.LogicMatrix))
            {
                if (board.Fits(piece, cell))
                {
                    cells.Add(cell);
                }
            }
            if (cells.Count > 0)
            {
                // Cells where the piece would match at once are taken three times out of four when
                // there are any; otherwise any cell that fits may come up.
                CellPoint[] best = [.. cells.Where(cell => board.LogicProcessor.GetMatchCountIfPlacePiece(piece.CurrentType, source.DragSource, cell) > 0)];
                return new PlayedMove(from, piece.CurrentType, best.Length > 0 && chance.Next(4) > 0 ? best[chance.Next(best.Length)] : cells[chance.Next(cells.Count)]);
            }
        }
        return null;
    }

    public static string Describe(GameBoard board)
    {
        StringBuilder text = new();
        text.AppendLine(LogicProcessorUtils.GetStringMatrix(board.LogicMatrix, null));
        text.AppendLine("fog " + string.Join(' ', BoardCellsOf(board).Where(cell => board.GetCellModifiers(cell) != CellModifierType.Standard)));
        // Sorted by the text of the key, so that the order in which the souls are stored makes no
        // difference between two equal boards.
        foreach ((object key, PieceSoul soul) in board.Souls.OrderBy(static entry => $"{entry.Key}", StringComparer.Ordinal))
        {
            // Cargo finds its next carrier by chance.
            string[] souls = [.. soul.GetSoulsList().Where(static one => one is not (CarouselPieceSoul or PieceWithCargoSoul)).Select(Describe).Order(StringComparer.Ordinal)];
            if (souls.Length > 0)
            {
                text.AppendLine($"{key} {string.Join(' ', souls)}");
            }
        }
        // Twelve entries of the sequence are enough to show early that two games have drawn
        // different pieces, before those pieces reach the board.
        text.AppendLine($"next {board.Respawn!.DragSource} {board.Respawn.GetContainedPieceType()} then {string.Join(' ', board.Respawn.Sequence.Take(12).Select(static entry => entry.PieceType))}");
        text.AppendLine($"basket {board.Storage?.GetContainedPieceType()}");
        text.AppendLine("boosters " + string.Join(' ', board.GetInventoryItems().Select(static slot => $"{slot.CurrentType}:{CurrencyHelper.GetResourceAmount(slot.CurrencyType)}{(slot.IsFree ? "+free" : "")}")));
        // What the win itself pays is no matter of the board.
        int paidByWin = GameManager.Instance.LevelCompletedRewards?.Where(static reward => reward.Currency == CurrencyType.Coin).Sum(static reward => reward.Amount) ?? 0;
        text.AppendLine($"coins {CurrencyHelper.GetResourceAmount(CurrencyType.Coin) - paidByWin}");
        text.AppendLine("goals " + string.Join(' ', GameManager.Instance.MissionController.GetAllMissionsWithFilter(null).Select(static goal => $"{goal.Name}={goal.CurrentValue}")));
        text.AppendLine($"status {GameManager.Instance.MissionController.Status} step {board.CurrentStep} floats {board.IsLevitationOnLastStep}");
        return text.ToString();
    }

    /// <summary>
    /// Counters are written out because two boards can hold the same souls in different states. A
    /// bomb with 1 of 3 defused and 5 moves left reads "Bomb(1/3,5)"; souls without a case show
    /// only their type.
    /// </summary>
    private static string Describe(PieceSoul soul) => soul switch
    {
        GboxSoul box => $"Gbox({box.Durability},{box.Reward.Currency})",
        TimeBombBuffSoul bomb => $"Bomb({bomb.CurrentAmountToDefuse}/{bomb.TargetAmountToDefuse},{bomb.RemainMoves})",
        FireBuffSoul fire => $"Fire({fire.RemainMoves})",
        BlockerSoul blocker => $"{blocker.GetType().Name}({blocker.CurrentLevel}/{blocker.MaxLevel})",
        BlizzardMasterSoul blizzard => $"Blizzard({blizzard.CurrentDurabilityLevel})",
        _ => soul.GetType().Name,
    };

    private static IEnumerable<CellPoint> BoardCellsOf(GameBoard board)
    {
        foreach (CellPoint cell in BoardCells.Of(board.LogicMatrix))
        {
            yield return cell;
        }
    }

    /// <summary>
    /// Any name but "next" and "basket" must be a CurrencyType, the form in which Choose writes
    /// boosters; Enum.Parse throws on others. A slot that is null counts as not ready in IsReady.
    /// </summary>
    private static RegionForPiece SourceOf(GameBoard board, PlayedMove move) => move.From switch
    {
        "next" => board.Respawn!,
        "basket" => board.Storage!,
        _ => board.GetInventoryItem(Enum.Parse<CurrencyType>(move.From))!,
    };
}
