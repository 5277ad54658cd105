/*
 * The text lives in m_value, and the selection runs from m_anchor, where it began, to m_caret. The
 * focus is not stored here but in InputState.Writer, so one field at most has it. While this field
 * has it, OnFrame takes over the composed text, then strokes, then typed signs, and gives the
 * focus up on a press elsewhere, on the back key or when the field cannot be used. Edits by keys
 * and by code both pass through Value, which filters the text, shows it and then notifies.
 */
using System.Numerics;

namespace TavinWendle.Engine;

/// <summary>A line that the player writes. While it has the focus it takes all keys but Escape.</summary>
[Needs(typeof(Crop))]
public sealed partial class TextField : Control
{
    private const double BlinkSeconds = 0.5;
    private const float CaretWidth = 2;
    private const float Swelling = 0.25f;
    private const float SecondsOfSwelling = 0.3f;

    private string m_value = "";
    private int m_caret;
    private int m_anchor;
    /// <summary>
    /// Shown in the label by Show but not part of m_value, so listeners do not hear of it.
    /// </summary>
    private string m_composed = "";
    private double m_shownSince;
    /// <summary>
    /// Lets the caret show although everything is selected and Selected is visible.
    /// </summary>
    private bool m_isClicked;
    private Image? m_caretMark;
    private Image? m_selectionMark;

    /// <summary>Called with each new text.</summary>
    public Listeners<string> Changed { get; } = new();

    [Doc("Operation that each change calls, before the listeners.")]
    public Call? Change { get; set; }

    [Doc("Operation that the Enter key calls.")]
    public Call? Enter { get; set; }

    [Required, Doc("Shows what is written.")]
    public Text Label { get; set; } = null!;

    [Doc("Shown while nothing is written.")]
    public Graphic? Hint { get; set; }

    [Doc("Shown while everything is selected. Without it the signs themselves are marked.")]
    public Graphic? Selected { get; set; }

    [Doc("Most signs that can be written; 0 is without limit.")]
    public int MaxLength { get; set; }

    [Doc("Takes nothing but digits.")]
    public bool DigitsOnly { get; set; }

    [Doc("A click selects everything, so that writing begins anew.")]
    public bool SelectsAll { get; set; }

    [Doc("What is written.")]
    public string Value
    {
        get => m_value;
        set
        {
            // Null counts as empty, and the comparison uses the filtered text, so a refused sign
            // calls nobody.
            string allowed = Allowed(value ?? "");
            if (allowed != m_value)
            {
                m_value = allowed;
                // Drops the selection and keeps the caret inside: at 5 with a new text of three
                // signs it goes to 3.
                m_caret = m_anchor = Math.Min(m_caret, m_value.Length);
                Show();
                // Code may set the text of an inactive field; then only the listeners are called.
                if (IsActive)
                {
                    Change?.Run(m_value);
                }
                Changed.Call(m_value);
            }
        }
    }

    public Color TextColor { get => Label.Color; set => Label.Color = value; }

    public bool HasFocus
    {
        get => RunningGame.Single<InputState>().Writer == this;
        set
        {
            if (HasFocus != value)
            {
                // Comes before Show, which reads HasFocus from it to decide on caret and marks.
                RunningGame.Single<InputState>().Writer = value ? this : null;
                m_composed = "";
                m_shownSince = Clock.RealTime;
                Show();
            }
        }
    }

    internal override bool KeepsDrag => true;

    /// <summary>
    /// An empty text does not count as selected, because caret and anchor are then equal.
    /// </summary>
    private bool ShowsSelected => Selected is not null && HasFocus && m_composed.Length == 0 && m_caret != m_anchor && Math.Abs(m_caret - m_anchor) == m_value.Length;

    private bool ShowsCaret => HasFocus && (!ShowsSelected || m_isClicked);

    internal override void PressAt(Vector3 at)
    {
        base.PressAt(at);
        HasFocus = true;
        m_caret = PlaceAt(at);
        m_anchor = m_caret;
        if (SelectsAll)
        {
            // Overrides the caret just placed, and clears m_isClicked, which is why that is set
            // afterwards.
            SelectAll();
            // It may have looked so before, and yet the click is heard: he can write.
            m_isClicked = true;
            // Ends a swelling that still runs, so that quick clicks do not begin from a label
            // already swollen. The Id below is what it is found by.
            Tweens.Complete(Label.Host);
            Label.Host.Punch(new Vector3(Swelling), SecondsOfSwelling, swings: 2).Id(Label.Host);
        }
        Show();
    }

    internal override void DragTo(Vector3 at)
    {
        int place = PlaceAt(at);
        // The anchor stays where the press was, so dragging selects from there. With SelectsAll
        // the whole text stays selected instead.
        if (!SelectsAll && place != m_caret)
        {
            m_caret = place;
            Show();
        }
    }

    protected override void OnEnabled() => Show();

    protected override void OnDisabled()
    {
        base.OnDisabled();
        // Otherwise keys would go on belonging to a field that is switched off.
        HasFocus = false;
    }

    protected override void OnFrame()
    {
        if (!HasFocus)
        {
            return;
        }
        // Looks at the first touch only, the one the router follows; a press on this field has its
        // Host as Pressed.
        bool isPressedElsewhere = Input.Touches is [{ Phase: TouchPhase.Began }, ..] && Pointing.Record.Pressed != Host;
        if (isPressedElsewhere || Input.IsPressed(KeyCode.Back) || !CanBeUsed)
        {
            HasFocus = false;
            return;
        }
        InputState input = RunningGame.Single<InputState>();
        string composed = DigitsOnly ? "" : input.Composed;
        if (m_composed != composed)
        {
            m_composed = composed;
            Show();
        }
        // While a text is being composed, the strokes do not move the caret or edit.
        if (input.Composed.Length == 0)
        {
            FollowKeys(input);
        }
        foreach (char sign in input.Typed)
        {
            Type(sign);
        }
        if (m_caretMark is not null)
        {
            // Comes after the edits, as Show also sets this. After 1.2 seconds the rest is 0.2 and
            // the caret shows; after 1.7 it is 0.7 and hidden.
            m_caretMark.Enabled = ShowsCaret && (Clock.RealTime - m_shownSince) % (2 * BlinkSeconds) < BlinkSeconds;
        }
    }

    private string Allowed(string text)
    {
        // Filtered first and cut second: "a1b2c3" with MaxLength 2 becomes "12".
        text = DigitsOnly ? string.Concat(text.Where(char.IsAsciiDigit)) : text;
        return MaxLength > 0 && text.Length > MaxLength ? text[..MaxLength] : text;
    }
}
