/*
 * Shows what happens to a chest: merges beside it add keys, or it opens. Animate chooses by
 * Data.Open. Opening sends the reward flying to the Respawn and reports the landing, and Apply
 * offers that reward as the next piece; adding keys only raises the level of the chest piece.
 */
namespace TavinWendle;

/// <summary>A chest gets keys, or opens.</summary>
public class GameBoardChestAnimation : GameBoardAnimation, IGameBoardAnimation, ILandingRecord
{
    private const float SecondsUntilItFades = 1;
    private const float SecondsBeforeFlight = 1.2f;
    private const float SecondsToOpen = 3;

    public override IEnumerable<BonusDef> Prizes => Data.Bonuses ?? [];

    public float SecondsUntilLanding => SecondsBeforeFlight + ReleasedPiece.SecondsToFly;

    private GameBoardBlockerAnimationData Data => (GameBoardBlockerAnimationData)AnimationData!;

    /// <summary>What an open chest held comes next.</summary>
    public void Apply(GameBoard board)
    {
        if (Data.Open)
        {
            board.OfferNext(Data.RewardItem, preserveQueue: false);
            EventDispatcher.Instance.Raise(new OpenChestEndEvent());
        }
    }

    public virtual void Animate(GameBoardRenderer context)
    {
        GameBoardBlockerAnimationData data = Data;
        Piece? piece = context.GetPieceAt(data.Point);
        if (piece?.GetComponent<ChestPiece>() is not { } chest)
        {
            // Without a chest on the cell there is nothing to show, and the record finishes at
            // once.
            context.Finish(this, 0);
        }
        else if (data.Open)
        {
            Open(context, data, chest);
        }
        else
        {
            AddKeys(context, data, piece, chest);
        }
    }

    private void AddKeys(GameBoardRenderer context, GameBoardBlockerAnimationData data, Piece piece, ChestPiece chest)
    {
        List<int> keys = data.CountByMatchSteps ?? [];
        MergesBeside.Strike(context, data.Point, piece, keys, piece.DefaultScale, count =>
        {
            // Hurrying drops only the sound; the keys are still counted.
            if (!context.IsHurried)
            {
                GameSoundManager.PlayAddKeyEffect();
            }
            chest.CurrentLevel += count;
        });
        // Two entries take twice SecondsOfOne; an empty list finishes at once.
        context.Finish(this, MergesBeside.SecondsOfOne * keys.Count, () =>
        {
            // The cell may hold another piece by now, whose size must not be touched.
            if (context.GetPieceAt(data.Point) == piece)
            {
                piece.Host.Scale = piece.DefaultScale;
            }
        });
    }

    private void Open(GameBoardRenderer context, GameBoardBlockerAnimationData data, ChestPiece chest)
    {
        GameSoundManager.PlayOpenChestEffect();
        Piece reward = ReleasedPiece.Take(context, data.Point, data.RewardItem, 0, 0.2f);
        chest.AnimateOpen(context.AnimationId);
        // The chest begins to fade at 1 second, just before the reward sets off at 1.2, but stays
        // on the board until SecondsToOpen is over, as its piece is still being animated.
        context.After(SecondsUntilItFades, () => chest.AnimateDisappear(context.AnimationId));
        context.Timeline()
            .Fly(reward, context.CurrentGameBoard.Respawn!, 0, 1, 1, SecondsBeforeFlight)
            .OnEnd(() =>
            {
                BoardTimeline.GiveBack(reward);
                context.Land(this);
            });
        context.After(SecondsUntilItFades, () => context.BonusEmmiter?.DropBonus(data.Point, [.. Prizes]));
        context.Finish(this, SecondsToOpen, () =>
        {
            context.RemovePieceFromBoard(data.Point, destroy: true);
            context.RemoveFilledCell(data.Point, animated: true);
        });
    }
}
