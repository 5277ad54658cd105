namespace TavinWendle;

/// <summary>The flag of one language in the settings. A tap chooses it at once; the chosen one is larger, and may wear a ring.</summary>
public sealed class LanguageFlag : Component
{
    private const float Chosen = 1.2f;

    [Required, Doc("Code of the language.")]
    public string Language { get; set; } = "";

    [Doc("Lies around the chosen one.")]
    public SceneObject? Ring { get; set; }

    public void OnClick()
    {
        GameSoundManager.PlayButtonClickEffect();
        Localizator.Instance.CurrentLanguage = Language;
        Localizator.Instance.LoadCurrentLanguageFromFile();
    }

    protected override void OnEnabled() => this.HearWhileOn<LocalizationChangedEvent>(_ => Show());

    protected override void OnStarted()
    {
        GetComponent<ImageLoader>()!.TexturePath = DialogSetting.FlagOf(Language);
        Show();
    }

    private void Show()
    {
        bool isChosen = Localizator.Instance.CurrentLanguage == Language;
        Ring?.Active = isChosen;
        Host.Scale = new Vector3(isChosen ? Chosen : 1);
    }
}
