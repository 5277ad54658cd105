namespace TavinWendle;

/// <summary>A cloud is blown away.</summary>
public class GameBoardSwarmDestroyAnimation : GameBoardAnimation, IGameBoardAnimation
{
    private const float SecondsBefore = 0.2f;
    private const float Seconds = 1.2f;

    public void Animate(GameBoardRenderer context)
    {
        if (AnimationData is GameBoardSwarmDestroyAnimationData { Soul: { } soul } data
            && context.GetSoulGraphics(data.Point, soul) is SwarmGameBoardEntityView view)
        {
            context.After(SecondsBefore, () => view.OrNone()?.AnimateHide());
        }
        OnComplete(context, Seconds);
    }

    protected virtual void OnComplete(GameBoardRenderer context, float duration) => context.Finish(this, duration, () =>
    {
        if (AnimationData is GameBoardSwarmDestroyAnimationData { Soul: { } soul } data && context.GetSoulGraphics(data.Point, soul) is SwarmGameBoardEntityView)
        {
            context.RemoveSoulGraphics(data.Point, soul);
        }
    });
}

/// <summary>A cloud drifts to another cell.</summary>
public class GameBoardSwarmMoveAnimation : GameBoardAnimation, IGameBoardAnimation
{
    private const float SecondsToDrift = 1.5f;
    private const float SecondsToSettle = 0.2f;
    private const float SecondsUntilItsWayIsClear = 0.5f;
    private const float Depth = -8.5f;

    public void Animate(GameBoardRenderer context)
    {
        float seconds = SecondsToSettle;
        if (AnimationData is GameBoardSwarmMoveAnimationData { Soul: { } soul } data)
        {
            context.MoveSoulGraphics(soul, data.Point, data.MoveToPoint);
            context.Changes.Show(SecondsUntilItsWayIsClear, data.Point, data.MoveToPoint);
            if (context.GetSoulGraphics(data.MoveToPoint, soul) is SwarmGameBoardEntityView view)
            {
                Vector3 target = new(context.GetCellPositionInUnits(data.MoveToPoint), context.GetZOrderForCell(data.MoveToPoint) + Depth);
                context.Timeline().Then(view.Host.MoveLocalTo(target, SecondsToDrift).Ease(Ease.InOutSine));
                view.AnimateMove();
                GameSoundManager.PlayCloudsMoveEffect();
                seconds += SecondsToDrift;
            }
            else
            {
                Log.Error("[GameBoardSwarmMoveAnimation]: SwarmCellModifier not founded");
            }
        }
        OnComplete(context, seconds);
    }

    protected virtual void OnComplete(GameBoardRenderer context, float duration) => context.Finish(this, duration);
}

/// <summary>A cloud comes up.</summary>
public class GameBoardSwarmSpawnAnimation : GameBoardAnimation, IGameBoardAnimation
{
    private const float Seconds = 0.5f;

    public void Animate(GameBoardRenderer context)
    {
        if (AnimationData is GameBoardComplexPieceSpawnAnimationData data)
        {
            if (!data.IsSpawnedFromBox)
            {
                context.ShowParticleAtCell(data.Point, ParticleNames.ComplexPieceBoxOpenEffect);
            }
            if (data.Soul is not null)
            {
                context.AddSoulGraphics(data.Point, data.Soul);
            }
        }
        OnComplete(context, Seconds);
    }

    protected virtual void OnComplete(GameBoardRenderer context, float duration) => context.Finish(this, duration);
}
