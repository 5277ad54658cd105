namespace TavinWendle;

/// <summary>
/// The sources of pieces while an offer stands in their place: whatever would look out from behind it is gone. What stands
/// on the other side of the field stays, dimmed, for it can't be used until the player has answered.
/// </summary>
internal sealed class ClearedSources
{
    private const string Panel = "PanelRespGame";
    private const float SecondsToClear = 0.2f;

    private static readonly Color s_dim = new(0.66f, 0.62f, 0.7f, 1);

    private readonly List<Drawable> m_dimmed = [];

    /// <summary>Also after the window has changed its shape: then everything has a new place.</summary>
    public void Clear()
    {
        Show(isCleared: true);
        GameManager.Instance.GameBoard.OrNone()?.Storage?.HideArrow();
    }

    public void Restore() => Show(isCleared: false);

    private void Show(bool isCleared)
    {
        Light();
        if (Scene.FindTagged(Panel) is not { } sources)
        {
            return;
        }
        foreach (NarrowPlace source in sources.FindAll<NarrowPlace>(inactive: true))
        {
            source.Host.ScaleTo(isCleared && !BoardCamera.IsWide ? 0 : 1, SecondsToClear);
            if (isCleared)
            {
                Dim(source.Host);
            }
        }
        if (sources.GetComponent<BoosterShelf>() is { Slots.Host: var slots })
        {
            slots.ScaleTo(isCleared ? 0 : 1, SecondsToClear);
        }
    }

    private void Dim(SceneObject slots)
    {
        m_dimmed.AddRange(slots.FindAll<Drawable>(inactive: true));
        m_dimmed.ForEach(static part => part.Tint = s_dim);
    }

    private void Light()
    {
        foreach (Drawable part in m_dimmed.Where(static part => part.Exists()))
        {
            part.Tint = Color.White;
        }
        m_dimmed.Clear();
    }
}
