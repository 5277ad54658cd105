namespace TavinWendle;

/// <summary>An entry of a strip. It is drawn only near the part that can be seen.</summary>
public sealed class SelectedScrollItemView : Component
{
    private const float RECT_OFFSET = 50;

    private SelectedScrollView? m_scroll;

    [Required, Doc("What is seen of the entry.")]
    public SceneObject View { get; set; } = null!;

    public void Init(SelectedScrollView scroll) => m_scroll = scroll;

    public bool Contains(Vector2 point) =>
        m_scroll!.Host.Rect!.Box is var box && point.X >= box.X - RECT_OFFSET && point.X < box.Right + RECT_OFFSET;

    protected override void OnFrame()
    {
        if (m_scroll.Exists())
        {
            Vector3 own = m_scroll.Host.ToOwn(Host.Position);
            View.Active = Contains(new Vector2(own.X, own.Y));
        }
    }
}
