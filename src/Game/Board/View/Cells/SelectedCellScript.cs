namespace TavinWendle;

public enum AnimationCellTypeEnum
{
    None = 0,
    Show = 1,
    Hide = 2,
}

public sealed record SelectedCellAnimationDef
{
    public bool Instant { get; init; }
    public AnimationCellTypeEnum AnimationType { get; init; }

    /// <summary>Called when a fade has ended.</summary>
    public Action? Callback { get; init; }
}

/// <summary>The frame of the cell on which a piece would land.</summary>
public sealed class SelectedCellScript : Component
{
    private const float ANIMATION_LENGTH_SHOW = 0.25f;
    private const float ANIMATION_LENGTH_HIDE = 0.2f;

    private readonly string m_uniqueId = UniqueAnimationId.Get();

    [Doc("Its place inside the cell.")]
    public Vector2 Offset { get; set; }

    [Required, Doc("The frame.")]
    public SpriteRenderer SpriteRenderer { get; set; } = null!;

    /// <summary>What was asked for last.</summary>
    public AnimationCellTypeEnum AnimationCellType { get; set; }

    public void SetAlphaForActiveCell(SelectedCellAnimationDef def)
    {
        if (def.AnimationType == AnimationCellType)
        {
            return;
        }
        AnimationCellType = def.AnimationType;
        Tweens.Kill(m_uniqueId);
        bool isShown = def.AnimationType == AnimationCellTypeEnum.Show;
        float target = isShown ? 1 : 0;
        if (def.Instant)
        {
            SpriteRenderer.Alpha = target;
            return;
        }
        Tween fade = SpriteRenderer.FadeTo(target, isShown ? ANIMATION_LENGTH_SHOW : ANIMATION_LENGTH_HIDE).Id(m_uniqueId);
        if (def.Callback is not null)
        {
            fade.OnEnd(def.Callback);
        }
    }
}
