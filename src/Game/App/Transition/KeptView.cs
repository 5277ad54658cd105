namespace TavinWendle;

/// <summary>What was seen last, as one still picture in place of all that it was made of.</summary>
internal sealed class KeptView
{
    private readonly Image m_image;
    private StillPicture? m_view;

    public KeptView(Image image)
    {
        m_image = image;
        m_image.Enabled = false;
    }

    /// <summary>The window has another shape by now.</summary>
    public bool IsStretched => m_view is { Page: var page } && new Vector2(page.Width, page.Height) != Screen.Size;

    /// <summary>Without a window there is nothing to keep.</summary>
    public bool TryKeep()
    {
        if (Screen.KeepView() is not { } view)
        {
            return false;
        }
        Drop();
        m_view = view;
        m_image.Sprite = Sprite.Whole(nameof(KeptView), view.Page);
        m_image.Enabled = true;
        return true;
    }

    public void Drop()
    {
        m_image.Enabled = false;
        m_image.Sprite = null;
        m_view?.Drop();
        m_view = null;
    }
}
