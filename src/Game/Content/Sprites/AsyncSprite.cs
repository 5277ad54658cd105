/*
 * Takes a picture from the local backend or downloads it, then puts it on an image or sprite
 * renderer. DownloadSprite chooses the way, Finish records the outcome and Show draws it.
 * m_request marks the newest download, by which late replies to older ones are told apart. m_page
 * is owned here and is dropped when another picture replaces it or the component is destroyed.
 */
namespace TavinWendle;

/// <summary>Shows a picture from the network, such as a friend's face, and another one until it has arrived.</summary>
public sealed class AsyncSprite : Component
{
    private Request? m_request;

    /// <summary>Holds the downloaded picture; nothing if the game has it anyway.</summary>
    private Page? m_page;

    [Doc("Shown until the picture has arrived, and if it doesn't.")]
    public Sprite? DefaultTexture { get; set; }

    [Doc("The image or sprite that shows it; without one, that of this object.")]
    public Drawable? Target { get; set; }

    [Doc("Address of the picture.")]
    public string? Url { get; set; }

    /// <summary>The download has ended, well or not.</summary>
    public bool IsDone { get; private set; }

    public bool IsOk { get; private set; }
    public Sprite? DownloadedSprite { get; private set; }

    public void DownloadSprite(Action<bool>? callback = null) => DownloadSprite(Url, callback);

    /// <summary>Of several downloads only the newest one shows. A picture that the game has anyway shows at once.</summary>
    public void DownloadSprite(string? url, Action<bool>? callback)
    {
        Url = url;
        if (string.IsNullOrEmpty(url))
        {
            // Without an address only the callback hears of it; IsDone, IsOk and the shown picture
            // stay as they were.
            callback?.Invoke(false);
            return;
        }
        if (Backend.LocalBackend.FindPicture(url) is { } own)
        {
            // With no request remembered, the reply to an earlier download no longer matches and
            // can't cover this picture.
            m_request = null;
            Finish(own, null);
            callback?.Invoke(true);
            return;
        }
        m_request = Request.Get(url).Send(request =>
        {
            // A reply may come after a newer download began or after this component is gone. Then
            // no page is made, as nobody would drop it.
            bool isNewest = request == m_request && this.Exists();
            if (isNewest)
            {
                Page? page = request.IsOk ? Read(request) : null;
                Finish(page is null ? null : Sprite.Whole(request.Address, page), page);
            }
            // The callback of an overtaken download gets false, even if its picture arrived.
            callback?.Invoke(isNewest && IsOk);
        });
    }

    protected override void OnStarted()
    {
        // A picture that came before the start mustn't be covered by the default one.
        if (DownloadedSprite is null)
        {
            Show(DefaultTexture);
        }
    }

    protected override void OnDestroyed()
    {
        if (m_request is { IsDone: false })
        {
            m_request.Abort();
        }
        Forget(m_page);
    }

    private static void Forget(Page? page)
    {
        if (page is not null)
        {
            Screen.Display.Drop(page);
        }
    }

    private void Finish(Sprite? sprite, Page? page)
    {
        IsOk = sprite is not null;
        IsDone = true;
        // After a failure this keeps the last good picture, although the default one is shown.
        DownloadedSprite = sprite ?? DownloadedSprite;
        Show(sprite ?? DefaultTexture);
        if (IsOk)
        {
            // The new picture is already on the target, so the old page is no longer drawn when it
            // is dropped. After a failure the old page stays, because DownloadedSprite may still
            // use it.
            Forget(m_page);
            m_page = page;
        }
    }

    private static Page? Read(Request request)
    {
        if (Png.Read(request.Body) is not (int width, int height, byte[] pixels))
        {
            return null;
        }
        Page page = Screen.Display.NewPage(width, height, target: false);
        Screen.Display.Write(page, new Rect(0, 0, width, height), pixels);
        return page;
    }

    private void Show(Sprite? sprite)
    {
        Target ??= (Drawable?)Host.GetComponent<Image>() ?? Host.GetComponent<SpriteRenderer>();
        switch (Target)
        {
            // Must come first: a destroyed target is not null and would match its type below.
            case not null when !Target.Exists():
                throw new InvalidOperationException("no target was found: add an interface image or a sprite renderer");
            case Image image:
                // Without a default picture the image keeps what it has instead of going blank.
                image.Sprite = sprite ?? image.Sprite;
                break;
            case SpriteRenderer renderer:
                renderer.Sprite = sprite ?? renderer.Sprite;
                break;
            default:
                // Forgets a target of another kind, so that the next call looks for one on this
                // object again.
                Target = null;
                throw new InvalidOperationException("the target must be an interface image or a sprite renderer");
        }
    }
}
