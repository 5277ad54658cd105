using System.Globalization;

namespace TavinWendle;

/// <summary>Gives labels that find their own size the size of the smallest, so that the rows of a list look alike.</summary>
public sealed class LabelGroup : Component
{
    private const string Begin = "<size=";
    private const string End = "</size>";

    private bool m_isInited;

    [Doc("The labels.")]
    public List<Text?>? Labels { get; set; }

    public void UpdateSize()
    {
        if (Labels is null)
        {
            return;
        }
        List<Text> shown = [.. Labels.OfType<Text>().Where(static label => label.Exists() && label.Host.IsActive)];
        float size = float.MaxValue;
        foreach (Text label in shown)
        {
            label.Value = RemoveSize(label.Value);
            label.Rebuild();
            size = MathF.Min(size, label.ShownSize);
        }
        foreach (Text label in shown)
        {
            label.Value = string.Create(CultureInfo.InvariantCulture, $"{Begin}{size}>{label.Value}{End}");
        }
    }

    protected override void OnEnabled() => this.HearWhileOn<LocalizationChangedEvent>(OnLocalizationChanged, ListnerPriority.Low);

    protected override void OnStarted()
    {
        UpdateSize();
        m_isInited = true;
    }

    private static string RemoveSize(string text) =>
        text.StartsWith(Begin, StringComparison.Ordinal) && text.EndsWith(End, StringComparison.Ordinal)
            ? text[(text.IndexOf('>') + 1)..text.LastIndexOf('<')] : text;

    private void OnLocalizationChanged(LocalizationChangedEvent changed)
    {
        if (m_isInited)
        {
            UpdateSize();
        }
    }
}
