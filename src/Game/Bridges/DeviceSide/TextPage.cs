namespace TavinWendle;

/// <summary>A page to read: support, privacy, terms. It lies over everything until it is closed.</summary>
public sealed class TextPage : DevicePanel
{
    private Action? m_onClosed;

    [Required, Doc("The headline.")] public Text Title { get; set; } = null!;
    [Required, Doc("The words.")] public Text Message { get; set; } = null!;

    /// <summary>The texts are "key.title" and "key.message".</summary>
    public static void Show(string key) => Open("TextPage", key, null);

    /// <summary>The same for a line or two, with a button below them.</summary>
    public static void ShowNote(string key, Action onClosed) => Open("TextNote", key, onClosed);

    public void OnButtonClose()
    {
        Host.Destroy();
        m_onClosed?.Invoke();
    }

    public override void OnBackKey() => OnButtonClose();

    private static void Open(string template, string key, Action? onClosed)
    {
        if (Library.Current.Template(template)?.Copy().GetComponent<TextPage>() is not { } page)
        {
            onClosed?.Invoke();
            return;
        }
        page.Title.Value = Localizator.Instance.Get($"{key}.title");
        page.Message.Value = Localizator.Instance.Get($"{key}.message");
        page.m_onClosed = onClosed;
    }
}
