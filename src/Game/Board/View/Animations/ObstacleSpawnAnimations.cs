namespace TavinWendle;

/// <summary>A wall stands where its recipe was dropped.</summary>
public class GameBoardE2SpawnAnimation : GameBoardAnimation, IGameBoardAnimation
{
    private const float Seconds = 0.5f;

    public void Animate(GameBoardRenderer context)
    {
        if (AnimationData is GameBoardComplexPieceSpawnAnimationData data)
        {
            if (!data.IsSpawnedFromBox)
            {
                context.ShowParticleAtCell(data.Point, ParticleNames.E2DestructionEffect);
            }
            SceneObject wall = context.AddPieceToBoard(PieceType.E2, data.Point, 0, data.Soul);
            wall.ShowDurability(data.Soul as BlockerSoul);
            PieceBounce.Land(context, wall.GetComponent<Piece>()!);
        }
        OnComplete(context, Seconds);
    }

    protected virtual void OnComplete(GameBoardRenderer context, float duration) => context.Finish(this, duration);
}

/// <summary>An ice block stands where its recipe was dropped.</summary>
public class GameBoardE3SpawnAnimation : GameBoardAnimation, IGameBoardAnimation
{
    private const float Seconds = 0.5f;

    public void Animate(GameBoardRenderer context)
    {
        if (AnimationData is GameBoardComplexPieceSpawnAnimationData data)
        {
            SceneObject ice = context.AddPieceToBoard(PieceType.E3, data.Point, 0, data.Soul);
            if (!data.IsSpawnedFromBox)
            {
                context.ShowParticleAtCell(data.Point, ParticleNames.E3DestructionEffect);
            }
            ice.ShowDurability(data.Soul as BlockerSoul);
            if (data.Soul is IceBlockerBonusedSoul soul)
            {
                ice.Find<IceBlockerBonusedSoulPiece>()?.InitRewardPiece(soul);
            }
            PieceBounce.Land(context, ice.GetComponent<Piece>()!);
        }
        OnComplete(context, Seconds);
    }

    protected virtual void OnComplete(GameBoardRenderer context, float duration) => context.Finish(this, duration);
}

internal static class NewObstacle
{
    /// <summary>The hits that it still needs.</summary>
    public static void ShowDurability(this SceneObject obstacle, BlockerSoul? soul)
    {
        if (soul is not null)
        {
            obstacle.Find<BlockerStagedProgressBar>()?.Init(soul.MaxLevel - soul.CurrentLevel, soul.GlobalMaxLevel);
        }
    }
}

/// <summary>Draws the souls of a piece anew, after it was given another one.</summary>
public class GameBoardUpdatePieceSoulGraphicsAnimation : GameBoardAnimation, IGameBoardAnimation
{
    private readonly float m_timeBeforeEnd = 0.02f;

    public void Animate(GameBoardRenderer context) => OnComplete(context, m_timeBeforeEnd);

    protected virtual void OnComplete(GameBoardRenderer context, float duration) => context.Finish(this, duration, () =>
    {
        if (AnimationData is GameBoardUpdatePieceSoulGraphicsAnimationData data && context.GetPieceAt(data.Point) is { } piece)
        {
            context.UpdateSoulGraphicsForPiece(piece);
        }
    });
}
