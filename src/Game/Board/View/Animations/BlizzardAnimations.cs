namespace TavinWendle;

/// <summary>A blizzard gathers strength.</summary>
public class GameBoardBlizzardUpdateStrengthAnimation : GameBoardAnimation, IGameBoardAnimation
{
    public virtual void Animate(GameBoardRenderer context)
    {
        GameBoardBlizzardUpdateStrengthAnimationData data = (GameBoardBlizzardUpdateStrengthAnimationData)AnimationData!;
        context.After(MatchAnimator.PIECE_PLACE_TIME, () => context.Blizzard(data.MasterPoint, data.Soul)?.UpdateForce(data.FromForce, data.ToForce, data.Soul!));
        OnComplete(context, MatchAnimator.PIECE_PLACE_TIME + 0.1f);
    }

    protected virtual void OnComplete(GameBoardRenderer context, float duration) => context.Finish(this, duration);
}

/// <summary>A merge beside a blizzard weakens it.</summary>
public class GameBoardBlizzardHitAnimation : GameBoardAnimation, IGameBoardAnimation
{
    public virtual void Animate(GameBoardRenderer context)
    {
        GameBoardBlizzardHitAnimationData data = (GameBoardBlizzardHitAnimationData)AnimationData!;
        float delay = data.StepDamageIndex * MatchAnimator.STEP_TIME;
        context.After(delay, () =>
        {
            if (context.Blizzard(data.MasterPoint, data.Soul) is { } view)
            {
                view.Hit(1);
                view.UpdateForce(data.FromForce, data.ToForce, data.Soul!);
            }
        });
        OnComplete(context, delay + 0.3f);
    }

    protected virtual void OnComplete(GameBoardRenderer context, float duration) => context.Finish(this, duration);
}

/// <summary>A blizzard is over.</summary>
public class GameBoardBlizzardDestroyAnimation : GameBoardAnimation, IGameBoardAnimation
{
    private const float SecondsToVanish = 1;

    public virtual void Animate(GameBoardRenderer context)
    {
        GameBoardBlizzardDestroyAnimationData data = (GameBoardBlizzardDestroyAnimationData)AnimationData!;
        float delay = data.StepDamageIndex * MatchAnimator.STEP_TIME;
        context.After(delay, () => context.Blizzard(data.Point, data.Soul)?.DestroyView());
        OnComplete(context, delay + SecondsToVanish);
    }

    protected virtual void OnComplete(GameBoardRenderer context, float duration) => context.Finish(this, duration, () =>
    {
        if (AnimationData is GameBoardBlizzardDestroyAnimationData { Soul: { } soul } data)
        {
            context.RemoveSoulGraphics(data.Point, soul);
        }
    });
}

/// <summary>A blizzard throws ice at pieces, one after another.</summary>
public class GameBoardBlizzardLaunchAnimation : GameBoardAnimation, IGameBoardAnimation
{
    private const float SecondsOfFlight = 0.5f;
    private const float SecondsToFreeze = 0.2f;
    private const float HeightOfFlight = 50;

    private static readonly PieceDragSource[] s_sources =
        [PieceDragSource.Storage, PieceDragSource.Helipad, PieceDragSource.Respawn, PieceDragSource.Inventory];

    public virtual void Animate(GameBoardRenderer context)
    {
        GameBoardBlizzardLaunchAnimationData data = (GameBoardBlizzardLaunchAnimationData)AnimationData!;
        ToggleSources(false);
        IDisposable storm = context.HoldInput();
        // What a merge is still making can't freeze before it is there.
        bool isMerging = data.ProcessedPoints.Any(one => context.GetPieceAt(one.Key)?.CurrentType != one.Value.RewardItem);
        float delay = Math.Max(MatchAnimator.PIECE_PLACE_TIME, isMerging ? context.MatchAnimator?.SecondsLeft ?? 0 : 0);
        Sequence launch = context.Timeline().Delay(delay);
        float secondsOfAll = data.ProcessedPoints.Count * (SecondsOfFlight + (2 * SecondsToFreeze));
        context.Changes.Show(delay + secondsOfAll, [.. data.ProcessedPoints.Keys]);
        int index = 0;
        foreach ((CellPoint cell, IceBlockerBonusedSoul ice) in data.ProcessedPoints)
        {
            int count = data.ProcessedPoints.Count;
            int force = count > 1 ? (int)(data.FromForce + ((data.ToForce - data.FromForce) * (float)index++ / (count - 1))) : data.ToForce;
            launch.Then(() => Throw(context, data, cell, force))
                .Delay(SecondsOfFlight + SecondsToFreeze)
                .Then(() => Freeze(context, cell, ice))
                .Delay(SecondsToFreeze);
        }
        launch.OnEnd(() =>
        {
            ToggleSources(true);
            storm.Dispose();
            context.OrNone()?.Blizzard(data.MasterPoint, data.Soul)?.UpdateForce(data.FromForce, data.ToForce, data.Soul!);
        });
        context.ChangeCellIn(delay + secondsOfAll);
        OnComplete(context, delay + 0.1f);
    }

    protected virtual void OnComplete(GameBoardRenderer context, float duration) => context.Finish(this, duration);

    private static void Throw(GameBoardRenderer context, GameBoardBlizzardLaunchAnimationData data, CellPoint cell, int force)
    {
        if (!context.Exists() || context.Blizzard(data.MasterPoint, data.Soul) is not { } blizzard || context.GetPieceAt(cell) is not { } target
            || ParticleFactory.Instance.Play(ParticleNames.FlareBallBlizzard, blizzard.ViewRoot.Position, autoDestroy: false) is not { } flare)
        {
            return;
        }
        flare.JumpTo(target.Host.Position, HeightOfFlight, 1, SecondsOfFlight).Id(context.AnimationId).OnEnd(() =>
        {
            if (flare.Exists() && context.Exists())
            {
                GameSoundManager.PlayBlizzardAddStartEffect();
                context.ShowParticleAtCell(cell, ParticleNames.E3DestructionEffect);
                Pool.GiveBack(flare);
                blizzard.UpdateForce(data.FromForce, force, data.Soul!);
            }
        });
    }

    private static void Freeze(GameBoardRenderer context, CellPoint cell, IceBlockerBonusedSoul ice)
    {
        if (!context.Exists())
        {
            return;
        }
        context.RemovePieceFromBoard(cell, destroy: true);
        SceneObject block = context.AddPieceToBoard(PieceType.E3, cell, 0, ice);
        block.ShowDurability(ice);
        IceBlockerBonusedSoulPiece view = block.GetComponent<IceBlockerBonusedSoulPiece>()!;
        view.InitRewardPiece(ice);
        view.UpdateView();
        PieceBounce.Land(context, block.GetComponent<Piece>()!);
        GameSoundManager.PlayBlizzardAddFinishEffect();
    }

    private static void ToggleSources(bool enabled) =>
        EventDispatcher.Instance.Raise(new ToggleRegionsForPieceEvent { Enabled = enabled, Animated = true, Sources = [.. s_sources] });
}

internal static class BlizzardViews
{
    public static BlizzardGameBoardEntityView? Blizzard(this GameBoardRenderer board, CellPoint point, PieceSoul? soul) =>
        soul is null ? null : board.GetSoulGraphics(point, soul) as BlizzardGameBoardEntityView;
}
