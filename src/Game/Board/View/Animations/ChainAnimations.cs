/*
 * Times the reaction of chained cells to progress of their goal. CalculateDelay estimates when the
 * merge, prize or score behind it has been seen; the unlock animation then lets the chains fall
 * and removes their graphics when it finishes, and the update animation only shakes them. Both
 * find the view through ViewOf and finish even if there is none.
 */
namespace TavinWendle;

/// <summary>Chains react when the merge that counts for their goal has been seen.</summary>
public abstract class GameBoardChainAnimationBase : GameBoardAnimation
{
    private const float SecondsUntilScore = 2;
    private const float SecondsUntilArrival = 1.5f;
    private const float SecondsBeforeUnlock = 1;

    public float CalculateDelay(GameBoardRenderer context, GameBoardChainUnlockAnimationData animationData)
    {
        // A win needs no TargetMission; the other types do, since it is read without a check
        // below.
        if (animationData.AnimationType == GameBoardChainUnlockAnimationType.Win)
        {
            return SecondsUntilScore;
        }
        float delay = animationData.TargetMission!.MissionType switch
        {
            MissionName.Score => SecondsUntilScore,
            MissionName.Build => SecondsUntilBuilt(animationData),
            MissionName.Collect or MissionName.Destroy or MissionName.DestroyPiece or MissionName.DestroySoul => SecondsUntilArrival,
            var other => throw new ArgumentOutOfRangeException(nameof(animationData), other, "chains have no goal of this kind"),
        };
        // An unlock by score waits 2 + 1 = 3 seconds, an update by score only 2.
        return animationData.AnimationType == GameBoardChainUnlockAnimationType.Unlock ? delay + SecondsBeforeUnlock : delay;
    }

    private protected static ChainsGameBoardEntityView? ViewOf(GameBoardRenderer context, GameBoardChainUnlockAnimationData data) =>
        data.Soul is null ? null : context.GetSoulGraphics(data.Point, data.Soul) as ChainsGameBoardEntityView;

    private static float SecondsUntilBuilt(GameBoardChainUnlockAnimationData data)
    {
        if (data.MatchSteps is not { Count: > 0 } merges)
        {
            return 0.5f;
        }
        PieceType wanted = EnumUtils.ParseEnum<PieceType>(data.TargetMission!.Name!.Replace("Build_", ""));
        // With three merges and the wanted piece made by the second, index 1 gives two steps; if
        // no merge makes it, the wait is all three and one more.
        int index = merges.FindIndex(merge => merge.newPiece == wanted);
        return MatchAnimator.STEP_TIME * (1 + (index < 0 ? merges.Count : index));
    }
}

/// <summary>The chains fall.</summary>
public class GameBoardChainUnlockAnimation : GameBoardChainAnimationBase, IGameBoardAnimation
{
    public virtual void Animate(GameBoardRenderer context)
    {
        GameBoardChainUnlockAnimationData data = (GameBoardChainUnlockAnimationData)AnimationData!;
        float delay = CalculateDelay(context, data);
        float duration = delay + 1;
        if (ViewOf(context, data) is { } view)
        {
            // The view may be gone when the delay is over, hence OrNone.
            context.After(delay, () => view.OrNone()?.AnimateUnlock());
            duration += view.AnimationUnlockTime;
        }
        OnComplete(context, duration);
    }

    protected virtual void OnComplete(GameBoardRenderer context, float duration) => context.Finish(this, duration, () =>
    {
        GameBoardChainUnlockAnimationData data = (GameBoardChainUnlockAnimationData)AnimationData!;
        // Looked up anew, because the graphics may have been removed while the chains fell.
        if (ViewOf(context, data) is not null)
        {
            context.RemoveSoulGraphics(data.Point, data.Soul!);
        }
    });
}

/// <summary>The goal of the chains has moved on: they shake.</summary>
public class GameBoardChainUpdateAnimation : GameBoardChainAnimationBase, IGameBoardAnimation
{
    public virtual void Animate(GameBoardRenderer context)
    {
        GameBoardChainUnlockAnimationData data = (GameBoardChainUnlockAnimationData)AnimationData!;
        // Throws before anything is started, so only Update records may come here.
        if (data.AnimationType != GameBoardChainUnlockAnimationType.Update)
        {
            throw new ArgumentException($"{data.AnimationType} not supported for GameBoardChainUpdateAnimation");
        }
        float delay = CalculateDelay(context, data);
        if (ViewOf(context, data) is { } view)
        {
            context.After(delay, () => view.OrNone()?.AnimateHit(0));
        }
        // One second is left for the shake after the delay, with or without a view.
        OnComplete(context, delay + 1);
    }

    protected virtual void OnComplete(GameBoardRenderer context, float duration) => context.Finish(this, duration);
}
