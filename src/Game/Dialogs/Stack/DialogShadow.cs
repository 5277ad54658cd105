namespace TavinWendle;

/// <summary>What happens to the dimming of the scene.</summary>
public enum DialogShadowState
{
    None = 0,
    Create = 1,
    Remove = 2,
    ChangeParent = 3,
}

/// <summary>The one sheet that dims everything below the top dialog.</summary>
internal sealed class DialogShadow
{
    private const string Template = "Dialogs/Dialogs_v_2.0/ShadowDialog";
    private const float ShownAlpha = 120 / 255f;
    private const float FadeSeconds = 0.2f;

    // Above the board and the map, below all dialogs; what must stay bright is lifted above it.
    private const int LowestOrder = 20;

    // Boards and people in a dialog lie above its canvas.
    private const int MostOrdersInDialog = 99;

    private readonly string m_animationId = UniqueAnimationId.Get();
    private SceneObject? m_shadow;

    public bool Exists => m_shadow.Exists();

    /// <summary>It leaves by itself.</summary>
    public bool IsFading { get; private set; }

    public void Create(Action onTap)
    {
        if (!Exists)
        {
            m_shadow = ResourcesManager.Instance.Load<SceneObject>(Template)?.Copy();
            m_shadow?.Find<Button>()!.Clicked.Add(onTap);
        }
    }

    /// <summary>Puts it on the canvas of this dialog, below everything there.</summary>
    public void PlaceBelow(DialogBase dialog, IEnumerable<DialogBase> upToIt)
    {
        m_shadow!.SetParent(dialog.Host.Parent, keepPlace: false);
        m_shadow.Index = 0;
        IsFading = false;
        Tweens.Kill(m_animationId);
        m_shadow.Find<Image>(inactive: true)!.Color = new Color(0, 0, 0, ShownAlpha);
        m_shadow.GetComponent<Canvas>()!.Order = FindOrder(dialog, [.. upToIt.Where(static one => one.IsOnScreen)]);
    }

    public void Drop()
    {
        m_shadow!.Destroy();
        m_shadow = null;
    }

    public void FadeOut()
    {
        SceneObject shadow = m_shadow!;
        IsFading = true;
        shadow.Find<Image>(inactive: true)!.FadeTo(0, FadeSeconds).Id(m_animationId).OnEnd(() =>
        {
            shadow.Destroy();
            m_shadow = null;
            IsFading = false;
        });
    }

    // A dialog that still waits above the screen must not darken the one that shows.
    private static int FindOrder(DialogBase dialog, List<DialogBase> seen)
    {
        int order = Math.Min(OrderOf(dialog), seen.SkipLast(1).Select(static one => OrderOf(one) + MostOrdersInDialog).Append(LowestOrder).Max());
        return seen.Count == 0 || seen[^1] == dialog ? order : Math.Min(order, OrderOf(seen[^1]) - 1);
    }

    private static int OrderOf(DialogBase dialog) => dialog.Host.Parent?.GetComponent<Canvas>()?.Order ?? 0;
}
