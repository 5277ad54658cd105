/*
 * Scrolls a list up or down until a given entry shows, at once or after a delay. Both ways take
 * the place from FindPlace. An animated move carries the content as its id, by which StopMoving
 * ends it when a drag or another animated move begins.
 */
namespace TavinWendle;

/// <summary>Brings an entry of a list into view.</summary>
public class TKScrollToTargetController : Component
{
    private ScrollView? m_scroll;

    /// <summary>The list; without a word the one beside it.</summary>
    public ScrollView Scroll { get => m_scroll ??= GetComponent<ScrollView>()!; set => m_scroll = value; }

    public void ForceCenterOnItem(UiRect target, Vector2 offset) => Scroll.Content.AnchoredPosition = FindPlace(target, offset);

    public virtual void CenterOnItem(UiRect target, Vector2 offset, bool isAnimate, float delay, float duration)
    {
        if (!isAnimate)
        {
            ForceCenterOnItem(target, offset);
            return;
        }
        StopMoving();
        // The place is worked out after the delay, from the list as it is by then.
        Tweens.After(delay, () => Scroll.Content.MoveTo(FindPlace(target, offset), duration).Ease(Ease.OutExpo).Id(Scroll.Content));
    }

    public void StopMoving() => Tweens.Kill(Scroll.Content);

    protected override void OnEnabled() => Scroll.DragStarted.Add(OnBeginDrag);

    protected override void OnDisabled() => Scroll.DragStarted.Remove(OnBeginDrag);

    /// <summary>The player's finger wins.</summary>
    protected virtual void OnBeginDrag() => StopMoving();

    private Vector2 FindPlace(UiRect target, Vector2 offset)
    {
        UiRect content = Scroll.Content;
        float y = content.Host.ToOwn(target.Host.Position).Y;
        float hidden = MathF.Max(0, content.FullSize.Y - Scroll.Host.Rect!.FullSize.Y);
        // An entry at -500 with an offset of 100 asks for 600, but gets 400 if only 400 is hidden.
        // Content that fits stays at 0.
        return new Vector2(0, Math.Clamp(offset.Y - y, 0, hidden));
    }
}
