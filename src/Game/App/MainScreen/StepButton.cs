/*
 * Changes the number in a text field while its button is held, with pauses that shrink from step
 * to step. OnFrame keeps the rhythm, and the static Add does the arithmetic, so other code such as
 * the age question can step a field without a button.
 */
namespace TavinWendle;

/// <summary>Makes the number in a field larger or smaller by one; held down, faster and faster.</summary>
[Needs(typeof(Button), typeof(EachClick))]
public sealed class StepButton : Component
{
    private const float SlowestStep = 0.4f;
    private const float FastestStep = 0.05f;
    private const float Hurry = 0.8f;

    /// <summary>
    /// The present pause in seconds; 0 means that the button isn't held, so the next press steps at
    /// once.
    /// </summary>
    private float m_pause;
    private double m_next;

    [Required, Doc("Holds the number.")] public TextField Field { get; set; } = null!;
    [Doc("Added with each step.")] public int Step { get; set; } = 1;
    [Doc("The smallest number.")] public int Least { get; set; } = 1;
    [Doc("The largest number.")] public int Most { get; set; } = 99;

    protected override void OnFrame()
    {
        if (GetComponent<Button>()!.State != ControlState.Pressed)
        {
            m_pause = 0;
            return;
        }
        if (m_pause > 0 && Clock.Time < m_next)
        {
            return;
        }
        // The pauses go 0.4, 0.32, 0.256 and so on; the eleventh would be about 0.043 and is held
        // at 0.05.
        m_pause = m_pause == 0 ? SlowestStep : Math.Max(FastestStep, m_pause * Hurry);
        m_next = Clock.Time + m_pause;
        Add(Field, Step, Least, Most);
    }

    /// <summary>An empty field counts as 0. Whoever writes on begins anew.</summary>
    public static void Add(TextField field, int step, int least, int most)
    {
        // A failed parse leaves number at 0. With limits 1 and 99, an empty field and step 1 give
        // 1, and 99 stays 99. Math.Clamp throws if least is greater than most.
        _ = int.TryParse(field.Value, out int number);
        field.Value = $"{Math.Clamp(number + step, least, most)}";
        // With the whole text selected, the next typed digit replaces the number instead of being
        // added to it.
        field.SelectAll();
    }
}
