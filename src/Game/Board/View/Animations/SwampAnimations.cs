namespace TavinWendle;

/// <summary>One cell of a swamp dries out.</summary>
public class GameBoardSwampDestroyAnimation : GameBoardAnimation, IGameBoardAnimation
{
    private const float SecondsToDry = 1;

    public void Animate(GameBoardRenderer context)
    {
        float seconds = MatchAnimator.STEP_TIME;
        GameBoardSwampDestroyAnimationData? data = AnimationData as GameBoardSwampDestroyAnimationData;
        SwampGameBoardEntityView? view = data?.Soul is null ? null : context.GetSoulGraphics(data.Point, data.Soul) as SwampGameBoardEntityView;
        if (view is not null)
        {
            context.After(seconds, () =>
            {
                if (view.Exists())
                {
                    view.AnimateHide(context.GetPieceAt(data!.Point));
                    SwampGameBoardEntityView.UpdateAll(context, data.Soul!.GetLayerIndex(), isAnimate: true);
                    GameSoundManager.PlayBreakSwampEffect();
                }
            });
        }
        OnComplete(context, seconds + SecondsToDry);
    }

    protected virtual void OnComplete(GameBoardRenderer context, float duration) => context.Finish(this, duration, () =>
    {
        if (AnimationData is GameBoardSwampDestroyAnimationData { Soul: { } soul } data && context.GetSoulGraphics(data.Point, soul) is SwampGameBoardEntityView)
        {
            context.RemoveSoulGraphics(data.Point, soul);
        }
    });
}

/// <summary>A swamp takes one more cell.</summary>
public class GameBoardSwampSpawnAnimation : GameBoardAnimation, IGameBoardAnimation
{
    private const float Seconds = 0.1f;

    public void Animate(GameBoardRenderer context)
    {
        if (AnimationData is GameBoardSwampSpawnAnimationData data)
        {
            if (!data.IsSpawnedFromRespawn)
            {
                context.Changes.Show(Seconds, data.SpawnAtPoint);
            }
            GameSoundManager.PlaySwampAddEffect();
            if (data.IsSpawnedFromRespawn && !data.IsSpawnedFromBox)
            {
                context.ShowParticleAtCell(data.Point, ParticleNames.ComplexPieceBoxOpenEffect);
            }
            context.After(data.IsSpawnedFromRespawn ? 0 : Seconds, () => Show(context, data));
        }
        OnComplete(context, Seconds);
    }

    protected virtual void OnComplete(GameBoardRenderer context, float duration) => context.Finish(this, duration);

    private static void Show(GameBoardRenderer context, GameBoardSwampSpawnAnimationData data)
    {
        if (data.Soul?.GetSoulForType<SwampBlockerCellModifierSoul>() is { } swamp
            && context.AddSoulGraphics(data.SpawnAtPoint, swamp) is SwampGameBoardEntityView view)
        {
            view.AnimateSpawn(context.GetPieceAt(data.SpawnAtPoint));
            SwampGameBoardEntityView.UpdateAll(context, swamp.GetLayerIndex(), isAnimate: true);
        }
    }
}
