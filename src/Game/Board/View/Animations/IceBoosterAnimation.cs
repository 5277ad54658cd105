namespace TavinWendle;

/// <summary>The ice sets a booster free, which flies to the next-piece slot.</summary>
public class GameBoardIceBlockerBonusedAnimation : GameBoardAnimation, IGameBoardAnimation
{
    private const float SecondsOfRelease = 2;

    public virtual void Animate(GameBoardRenderer context)
    {
        GameBoardBlockerAnimationData data = (GameBoardBlockerAnimationData)AnimationData!;
        if (!data.Open)
        {
            context.Finish(this, 0);
            return;
        }
        Release(context, data);
        context.Finish(this, data.StartDelay + SecondsOfRelease, () => context.RemoveFilledCell(data.Point, animated: true));
    }

    private static void Release(GameBoardRenderer context, GameBoardBlockerAnimationData data)
    {
        Respawn slot = context.CurrentGameBoard.Respawn!;
        float scale = slot.PieceScale;
        Piece booster = ReleasedPiece.Take(context, data.Point, data.RewardItem, 1, scale);
        context.RemovePieceFromBoard(data.Point, destroy: true);

        float flight = data.StartDelay + ReleasedPiece.SecondsBeforeFlight;
        context.Timeline()
            .At(data.StartDelay, () => context.RemoveFilledCell(data.Point, animated: true))
            .Fly(booster, slot.Host.Position, data.StartDelay, scale, 1.3f, ReleasedPiece.SecondsBeforeFlight)
            .At(flight, booster.Host.ScaleTo(scale, 1))
            .OnEnd(() =>
            {
                BoardTimeline.GiveBack(booster);
                EventDispatcher.Instance.Raise(new OpenChestEndEvent());
                if (BoostersUtils.IsBooster(data.RewardItem))
                {
                    ReleasedPiece.Offer(context, data.RewardItem, preserveQueue: true);
                }
            });
    }
}
