namespace TavinWendle;

/// <summary>An obstacle opens when its hits have been seen, or at once under lightning.</summary>
internal static class BlockerOpening
{
    private const float SecondsUnderLightning = 0.2f;

    public static float Delay(GameBoardBlockerAnimationData data, IBlockerSoulPiece? view) =>
        !data.Open ? 0
        : data.DropedPieceType == PieceType.Saw ? SecondsUnderLightning
        : Math.Max(0, (MatchAnimator.STEP_TIME * (view?.DurabilityProgressBar?.MergesBeforeLast ?? 0)) + 1);
}

/// <summary>A wall breaks.</summary>
public class GameBoardWallBlockerAnimation : GameBoardAnimation, IGameBoardAnimation
{
    public virtual void Animate(GameBoardRenderer context)
    {
        GameBoardBlockerAnimationData data = (GameBoardBlockerAnimationData)AnimationData!;
        float delay = BlockerOpening.Delay(data, context.GetPieceAt(data.Point)?.GetComponent<WallBlockerSoulPiece>());
        context.ChangeCellIn(delay);
        context.Finish(this, delay, () =>
        {
            if (data.Open)
            {
                context.ShowParticleAtCell(data.Point, ParticleNames.E2DestructionEffectLastStage);
                GameSoundManager.PlayBreakBlockEffect();
                context.RemovePieceFromBoard(data.Point, destroy: true);
                context.RemoveFilledCell(data.Point, animated: true);
            }
        });
    }
}

/// <summary>A sprout grows into a plant.</summary>
public class GameBoardSproutOpenAnimation : GameBoardAnimation, IGameBoardAnimation
{
    public virtual void Animate(GameBoardRenderer context)
    {
        GameBoardBlockerAnimationData data = (GameBoardBlockerAnimationData)AnimationData!;
        SproutSoulPiece? view = context.GetPieceAt(data.Point)?.GetComponent<SproutSoulPiece>();
        context.Finish(this, BlockerOpening.Delay(data, view), () =>
        {
            if (data.Open)
            {
                context.ShowParticleAtCell(data.Point, ParticleNames.E2DestructionEffectLastStage);
                context.ShowParticleAtCell(data.Point, ParticleNames.SproutGrownEffect);
                GameSoundManager.PlayBreakBlockEffect();
                view?.ShowGrown(true);
            }
        });
    }
}

/// <summary>The ice melts around a piece.</summary>
public class GameBoardIceBlockerPieceAnimation : GameBoardAnimation, IGameBoardAnimation
{
    private const float SecondsToGrow = 0.5f;
    private const float SecondsToMelt = 1;

    public virtual void Animate(GameBoardRenderer context)
    {
        GameBoardBlockerAnimationData data = (GameBoardBlockerAnimationData)AnimationData!;
        IceBlockerBonusedSoulPiece? view = context.GetPieceAt(data.Point)?.GetComponent<IceBlockerBonusedSoulPiece>();
        if (!data.Open)
        {
            context.Finish(this, 0);
            return;
        }
        float delay = BlockerOpening.Delay(data, view);
        if (view is not null)
        {
            context.Timeline().Delay(delay).Then(view.RewardItemAnchor.ScaleTo(1, SecondsToGrow).Ease(Ease.OutSine));
            context.After(delay, view.ShowMolten);
        }
        context.ChangeCellIn(delay + SecondsToMelt);
        context.Finish(this, delay + SecondsToMelt, () =>
        {
            context.RemovePieceFromBoard(data.Point, destroy: true);
            context.RemoveFilledCell(data.Point, animated: true);
            if (data.RewardItem is not (PieceType.Crystal or PieceType.Saw or PieceType.Helicopter))
            {
                context.SwapPieceOnBoard(data.Point, data.RewardItem, true, 0);
            }
        });
    }
}
