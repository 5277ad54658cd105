/*
 * Draws a progress as text and as a filled bar. Setting either number redraws both. Progress is
 * held between 0 and Max at the moment it is set, so Max has to come first: 3 set while Max is 0
 * becomes 0.
 */
namespace TavinWendle;

/// <summary>Something that fills: a bar and "1/3".</summary>
public sealed class GrowingProgressController : Component
{
    private int m_progress;
    private int m_max;

    [Required, Doc("Filled from the left.")]
    public Image ProgressBar { get; set; } = null!;

    [Required, Doc("The numbers.")]
    public Text Text { get; set; } = null!;

    public int Progress
    {
        get => m_progress;
        set
        {
            m_progress = Math.Min(Math.Max(0, value), m_max);
            Refresh();
        }
    }

    public int Max
    {
        get => m_max;
        set
        {
            m_max = value;
            Refresh();
        }
    }

    protected override void OnStarted() => Refresh();

    private void Refresh()
    {
        Text.Value = $"{m_progress}/{m_max}";
        // With Max 0 the bar is empty, where 0 / 0 would give NaN.
        ProgressBar.Fill = m_max == 0 ? 0 : (float)m_progress / m_max;
    }
}
