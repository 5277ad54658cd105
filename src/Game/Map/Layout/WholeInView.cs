namespace TavinWendle;

/// <summary>Seen only while no part of it lies under words, beyond the edge of the picture or under what hangs there: half a price tells nothing.</summary>
public sealed class WholeInView : Component
{
    private const float SecondsToFade = 0.15f;

    /// <summary>So much of its border may be cut off.</summary>
    private const float Border = 6;

    private readonly CanvasGroup m_look = new();

    /// <summary>The place that it takes on the land.</summary>
    public Func<Rect> Box { get; set; } = static () => default;

    /// <summary>It hangs at the edge itself, and only words can cover it.</summary>
    public bool IsAtEdge { get; set; }

    /// <summary>Whether what takes this place on the land is seen where the view is now.</summary>
    public static bool Shows(MapTopPanelController panel, Rect box) => panel.LeavesFree(box.Grow(-Border));

    protected override void OnCreated() => Host.Add(m_look);

    protected override void OnFrame()
    {
        if (MapController.Instance is not { TopPanelController: { } panel })
        {
            return;
        }
        Rect box = Box();
        bool isWhole = (IsAtEdge || Shows(panel, box)) && !DialogRebuild.Covers(box.Grow(-Border));
        m_look.Alpha = Math.Clamp(m_look.Alpha + Clock.Step / (isWhole ? SecondsToFade : -SecondsToFade), 0, 1);
        m_look.TakesPointer = isWhole;
    }
}
