namespace TavinWendle;

/// <summary>Gives the words of a button a grey line while its picture is grey, too.</summary>
[Needs(typeof(Button))]
public sealed class OffWords : Component
{
    private static readonly Color s_grey = Color.Parse("#5A5058");

    private Color? m_own;

    [Required, Doc("The words.")]
    public Text Words { get; set; } = null!;

    protected override void OnFrame()
    {
        bool isOff = !GetComponent<Button>()!.CanBeUsed;
        if (isOff == m_own.HasValue)
        {
            return;
        }
        Color own = m_own ?? Words.OutlineColor;
        m_own = isOff ? own : null;
        Words.OutlineColor = isOff ? s_grey : own;
    }
}
