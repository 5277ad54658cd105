namespace TavinWendle;

/// <summary>A page to read: support, privacy, terms. It lies over everything until it is closed.</summary>
public sealed class TextPage : DevicePanel
{
    private const string TemplateName = "TextPage";

    [Required, Doc("The headline.")] public Text Title { get; set; } = null!;
    [Required, Doc("The words.")] public Text Message { get; set; } = null!;

    /// <summary>The texts are "key.title" and "key.message".</summary>
    public static void Show(string key)
    {
        if (Library.Current.Template(TemplateName)?.Copy().GetComponent<TextPage>() is { } page)
        {
            page.Title.Value = Localizator.Instance.Get($"{key}.title");
            page.Message.Value = Localizator.Instance.Get($"{key}.message");
        }
    }

    public void OnButtonClose() => Host.Destroy();

    public override void OnBackKey() => OnButtonClose();
}
