namespace TavinWendle;

/// <summary>Gives the words of a button a grey line while its picture is grey, too.</summary>
[Needs(typeof(Button))]
public sealed class OffWords : Component
{
    private static readonly Color s_grey = Color.Parse("#5A5058");

    private Color[]? m_own;

    [Required, Doc("The words.")]
    public List<Text> Words { get; set; } = [];

    protected override void OnFrame()
    {
        bool isOff = !GetComponent<Button>()!.CanBeUsed;
        if (isOff == (m_own is not null))
        {
            return;
        }
        Color[] own = m_own ?? [.. Words.Select(static words => words.OutlineColor)];
        m_own = isOff ? own : null;
        for (int i = 0; i < own.Length; i++)
        {
            Words[i].OutlineColor = isOff ? s_grey : own[i];
        }
    }
}
