namespace TavinWendle;

/// <summary>The hits of one move on one obstacle.</summary>
public class GameBoardBlockerHitAnimation : GameBoardAnimation, IGameBoardAnimation
{
    public virtual void Animate(GameBoardRenderer context)
    {
        GameBoardBlockerAnimationData data = (GameBoardBlockerAnimationData)AnimationData!;
        List<int> hits = data.CountByMatchSteps ?? [];
        if (context.GetPieceAt(data.Point) is not { } piece)
        {
            context.Finish(this, 0);
            return;
        }
        IBlockerSoulPiece? view = piece.GetComponent<IBlockerSoulPiece>();
        MergesBeside.Strike(context, data.Point, piece, hits, new Vector3(piece.DefaultScale.X), _ =>
        {
            BlockerStagedProgressBar? bar = data.Soul is null ? null : view?.DurabilityProgressBar;
            if (context.IsHurried)
            {
                bar?.JumpDown();
                return;
            }
            PlayHitSound();
            if (bar is { CachedCurrentLevel: >= 0 })
            {
                bar.UpdateProgressByLevel(bar.CachedCurrentLevel - 1);
            }
        });
        context.Finish(this, MergesBeside.SecondsOfOne * hits.Count, () =>
        {
            if (context.GetPieceAt(data.Point) == piece)
            {
                piece.Host.Scale = piece.DefaultScale;
                view?.UpdateView();
            }
        });
    }

    protected virtual void PlayHitSound() { }
}

public class GameBoardWallBlockerHitAnimation : GameBoardBlockerHitAnimation
{
    protected override void PlayHitSound() => GameSoundManager.PlayBreakBlockEffect();
}

public class GameBoardSproutHitAnimation : GameBoardBlockerHitAnimation
{
    protected override void PlayHitSound() => GameSoundManager.PlayBreakBlockEffect();
}

public class GameBoardIceBlockerHitAnimation : GameBoardBlockerHitAnimation
{
    protected override void PlayHitSound() => GameSoundManager.PlayBreakIceblockEffect();
}
