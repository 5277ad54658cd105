namespace TavinWendle;

/// <summary>The ice sets a booster free, which flies to the next-piece slot.</summary>
public class GameBoardIceBlockerBonusedAnimation : GameBoardAnimation, IGameBoardAnimation, ILandingRecord
{
    private bool m_isReleased;

    public PieceType FlyingPiece => m_isReleased ? Data.RewardItem : PieceType.None;

    public float SecondsUntilLanding => Data.StartDelay + ReleasedPiece.SecondsBeforeFlight + ReleasedPiece.SecondsToFly;

    private GameBoardBlockerAnimationData Data => (GameBoardBlockerAnimationData)AnimationData!;

    public void Apply(GameBoard board)
    {
        EventDispatcher.Instance.Raise(new OpenChestEndEvent());
        if (BoostersUtils.IsBooster(Data.RewardItem))
        {
            board.OfferNext(Data.RewardItem, preserveQueue: true);
        }
    }

    public virtual void Animate(GameBoardRenderer context)
    {
        GameBoardBlockerAnimationData data = Data;
        if (!data.Open)
        {
            context.Finish(this, 0);
            return;
        }
        Release(context, data);
        context.Finish(this, SecondsUntilLanding, () => context.RemoveFilledCell(data.Point, animated: true));
    }

    private void Release(GameBoardRenderer context, GameBoardBlockerAnimationData data)
    {
        Respawn slot = context.CurrentGameBoard.Respawn!;
        float scale = slot.PieceScale;
        Piece booster = ReleasedPiece.Take(context, data.Point, data.RewardItem, 1, scale);
        context.RemovePieceFromBoard(data.Point, destroy: true);

        float start = data.StartDelay;
        float flight = start + ReleasedPiece.SecondsBeforeFlight;
        context.Timeline()
            .At(start, () =>
            {
                m_isReleased = true;
                GameSoundManager.PlayBreakIceblockEffect();
                context.RemoveFilledCell(data.Point, animated: true);
            })
            .Fly(booster, slot, start, scale, 1.3f, ReleasedPiece.SecondsBeforeFlight)
            .At(flight, booster.Host.ScaleTo(scale, 1))
            .OnEnd(() => BoardTimeline.GiveBack(booster));
    }
}
