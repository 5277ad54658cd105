namespace TavinWendle;

/// <summary>A page to read: support, privacy, terms. It lies over everything until it is closed.</summary>
public sealed class TextPage : DevicePanel
{
    private Action? m_onClosed;

    [Required, Doc("The headline.")] public Text Title { get; set; } = null!;
    [Required, Doc("The words.")] public Text Message { get; set; } = null!;

    /// <summary>The texts are "key.title" and "key.message".</summary>
    public static void Show(string key) => Open("TextPage", key, null);

    /// <summary>The same for a line or two, with a button below them. The word takes the place of "{0}".</summary>
    public static void ShowNote(string key, Action onClosed, string? word = null, string? title = null) => Open("TextNote", key, onClosed, word, title);

    public void OnButtonClose()
    {
        Leave();
        m_onClosed?.Invoke();
    }

    public override void OnBackKey() => OnButtonClose();

    private static void Open(string template, string key, Action? onClosed, string? word = null, string? title = null)
    {
        if (Library.Current.Template(template)?.Copy().GetComponent<TextPage>() is not { } page)
        {
            onClosed?.Invoke();
            return;
        }
        page.Title.Value = title ?? Translate($"{key}.title");
        page.Message.Value = Translate($"{key}.message").Replace("{0}", word, StringComparison.Ordinal);
        page.m_onClosed = onClosed;
    }
}
