namespace TavinWendle;

/// <summary>
/// Shows texts that are written as keys in the player's language, and again whenever that changes.
/// What the game has written over since stays.
/// </summary>
public sealed class LocalizeIt : Component, ITranslatesText
{
    private readonly Dictionary<IText, Translated> m_translated = [];

    [Doc("Also translates the texts of all objects below.")]
    public bool Recursive { get; set; } = true;

    [Doc("The key that all texts of this object show in place of their own.")]
    public string LocalizationId { get; set; } = "";

    protected override void OnEnabled() => this.HearWhileOn<LocalizationChangedEvent>(OnLocalizationChanged);

    protected override void OnStarted() => Localize();

    private void OnLocalizationChanged(LocalizationChangedEvent changed) => Localize();

    private void Localize()
    {
        if (LocalizationId.Length > 0)
        {
            Localizator.Instance.LocalizeGameObject(Host, Recursive, LocalizationId);
            return;
        }
        foreach (IText text in Recursive ? Host.FindAll<IText>(inactive: true) : Host.GetComponents<IText>())
        {
            string? key = text.Value.StartsWith(Localizator.MACROS_START, StringComparison.Ordinal) ? text.Value
                : m_translated.TryGetValue(text, out Translated? before) && before.Words == text.Value ? before.Key
                : null;
            if (key is not null)
            {
                text.Value = Translate(key);
                m_translated[text] = new Translated(key, text.Value);
            }
        }
    }

    private sealed record Translated(string Key, string Words);
}
