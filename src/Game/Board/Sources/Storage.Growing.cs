namespace TavinWendle;

// An empty storage grows under a piece that it could take.
public partial class Storage
{
    private const float SCALE_MIN = 1;
    private const float SCALE_MAX = 1.2f;
    private const float SecondsToShrink = 0.25f;

    private readonly string SCALE_ANIM_ID = UniqueAnimationId.Get();

    private Vector3 m_defaultScale = Vector3.One;
    private bool m_isHover;
    private bool m_isNormalScaleNow = true;

    [Doc("The part that grows.")]
    public SceneObject? StorageSprite { get; set; }

    [Doc("Grows in this many seconds.")]
    public float GrowSeconds { get; set; } = 0.3f;

    public void ScaleToMax()
    {
        if (m_piece is null && m_isNormalScaleNow)
        {
            m_isNormalScaleNow = false;
            Scale(SCALE_MAX, GrowSeconds, Ease.OutBack);
        }
    }

    /// <summary>Back to its size; while it holds a piece only if forced.</summary>
    public void ScaleToMin(bool force)
    {
        if (!m_isNormalScaleNow && (force || m_piece is null))
        {
            m_isNormalScaleNow = true;
            Scale(SCALE_MIN, SecondsToShrink, Ease.OutQuart);
        }
    }

    private void Scale(float factor, float seconds, Ease ease)
    {
        Tweens.Kill(SCALE_ANIM_ID);
        StorageSprite?.ScaleTo(m_defaultScale * factor, seconds).Ease(ease).Id(SCALE_ANIM_ID);
    }

    private void OnTouchMovedAnywhere(CommonBehaviourTouchMovedEvent e)
    {
        if (m_boxCollider is null || m_currentlyDraggingPiece is not { } dragged)
        {
            return;
        }
        Vector2 middle = new(e.TouchPosition.X, e.TouchPosition.Y + (HeightAboveFinger * dragged.GetHeight()));
        bool isHover = TouchArea.At(middle) == m_boxCollider;
        if (isHover == m_isHover)
        {
            return;
        }
        m_isHover = isHover;
        if (isHover)
        {
            ScaleToMax();
        }
        else
        {
            ScaleToMin(false);
        }
    }
}
