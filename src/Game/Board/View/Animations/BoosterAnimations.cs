namespace TavinWendle;

/// <summary>The next piece becomes a copy of one on the board.</summary>
public class GameBoardBoosterClonePieceAnimation : GameBoardAnimation, IGameBoardAnimation
{
    private const float Seconds = 1.5f;
    private const float Height = 50;
    private const float HalfWidth = 40;
    private const float Swollen = 1.35f;

    public virtual void Animate(GameBoardRenderer context)
    {
        GameBoardBoosterClonePieceAnimationData data = (GameBoardBoosterClonePieceAnimationData)AnimationData!;
        if (context.CurrentGameBoard.Respawn is { } source && source.GetContainedPiece() is { } target
            && context.GetPieceAt(data.Point) is { } original)
        {
            Copy(context, data, original, source, target);
        }
        context.Finish(this, Seconds);
    }

    private static void Copy(GameBoardRenderer context, GameBoardBoosterClonePieceAnimationData data, Piece original, Respawn source, Piece target)
    {
        SceneObject piece = original.Host;
        Vector3 targetSize = target.Host.Scale;
        Vector3 size = piece.Scale;
        // On the board, which moves when the window is turned.
        Vector3 place = piece.LocalPosition;
        Vector3 above = place + new Vector3(0, Height, 0);
        Vector3 destination = context.Host.ToOwn(source.PlaceFor(target) + source.GetDefaultSpritePosition());
        target.Host.Scale = Vector3.Zero;

        Piece copy = context.AddDummyPieceToBoard(data.Point, data.TargetPieceType, respectFastForward: false, 0);
        copy.Host.LocalPosition = above;
        copy.Host.Scale = Vector3.Zero;
        copy.SetSortingOrder(15);
        copy.SetSortingLayer(Layers.Default);
        source.IsTouchEnabled = false;
        GameSoundManager.PlayCloneEffect();
        HapticEngineManager.BoostUsed(PieceType.BoosterClonePiece);
        context.ShowParticleAtCell(data.Point, ParticleNames.BoosterClone);

        context.Timeline()
            .Then(piece.MoveLocalTo(above, 0.1f).Ease(Ease.InOutSine))
            .Then(copy.Host.ScaleTo(targetSize * Swollen, 0.5f).Ease(Ease.OutBack))
            .With(piece.ScaleTo(targetSize * Swollen, 0.5f).Ease(Ease.OutBack))
            .With(copy.Host.MoveLocalTo(above + new Vector3(HalfWidth, 0, 0), 0.5f).Ease(Ease.InOutSine))
            .With(piece.MoveLocalTo(above - new Vector3(HalfWidth, 0, 0), 0.5f).Ease(Ease.InOutSine))
            .Then(() => context.AnimateTrail(copy, true))
            .Then(copy.Host.MoveLocalTo(destination, 0.5f).Ease(Ease.InOutSine))
            .With(copy.Host.ScaleTo(targetSize, 0.5f).Ease(Ease.InOutSine))
            .With(piece.MoveLocalTo(place, 0.25f).Ease(Ease.InOutSine))
            .With(piece.ScaleTo(size, 0.25f).Ease(Ease.InOutSine))
            .Then(() => context.AnimateTrail(copy, false))
            .Delay(0.1f)
            .OnEnd(() =>
            {
                BoardTimeline.GiveBack(copy);
                if (context.Exists())
                {
                    target.Host.Scale = targetSize;
                    piece.Scale = size;
                    piece.LocalPosition = place;
                    source.IsTouchEnabled = true;
                }
            });
    }
}

/// <summary>A piece rises by one level.</summary>
public class GameBoardBoosterLevelUpAnimation : GameBoardAnimation, IGameBoardAnimation
{
    private const float SecondsBeforeChange = 0.1f;
    private const float Seconds = 0.5f;

    public virtual void Animate(GameBoardRenderer context)
    {
        GameBoardBoosterLevelUpAnimationData data = (GameBoardBoosterLevelUpAnimationData)AnimationData!;
        if (data.MatchesCount < 1)
        {
            context.After(SecondsBeforeChange, () =>
            {
                context.SwapPieceOnBoard(data.Point, data.ToPiece, true, 0);
                PieceBounce.Land(context, context.GetPieceAt(data.Point)!);
            });
        }
        context.ShowParticleAtCell(data.Point, ParticleNames.BoosterUpgrade);
        GameSoundManager.PlayLevelUpEffect();
        HapticEngineManager.BoostUsed(PieceType.BoosterLevelUp);
        context.Finish(this, Seconds);
    }
}

/// <summary>Lightning strikes something that lies on a cell or blocks it.</summary>
public class GameBoardLightingAnimation : GameBoardAnimation, IGameBoardAnimation
{
    private const float Seconds = 0.5f;

    public virtual void Animate(GameBoardRenderer context)
    {
        context.StrikeLightning(((GameBoardLightingAnimationData)AnimationData!).Point);
        context.Finish(this, Seconds);
    }
}

/// <summary>The lightning strikes a wall or an ice block.</summary>
public class GameBoardBlockerLightingAnimation : GameBoardLightingAnimation;
