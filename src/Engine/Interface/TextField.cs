using System.Numerics;

namespace TavinWendle.Engine;

/// <summary>A line that the player writes. While it has the focus it takes all keys but Escape.</summary>
[Needs(typeof(Crop))]
public sealed class TextField : Control
{
    private const double BlinkSeconds = 0.5;
    private const float CaretWidth = 2;

    private string m_value = "";
    private int m_caret;
    private int m_anchor;
    private double m_shownSince;
    private Image? m_caretMark;
    private Image? m_selectionMark;

    /// <summary>Called with each new text.</summary>
    public Listeners<string> Changed { get; } = new();

    [Doc("Operation that each change calls, before the listeners.")]
    public Call? Change { get; set; }

    [Required, Doc("Shows what is written.")]
    public Text Label { get; set; } = null!;

    [Doc("Shown while nothing is written.")]
    public Graphic? Hint { get; set; }

    [Doc("Most signs that can be written; 0 is without limit.")]
    public int MaxLength { get; set; }

    [Doc("Takes nothing but digits.")]
    public bool DigitsOnly { get; set; }

    [Doc("What is written.")]
    public string Value
    {
        get => m_value;
        set
        {
            string allowed = Allowed(value ?? "");
            if (allowed != m_value)
            {
                m_value = allowed;
                m_caret = m_anchor = Math.Min(m_caret, m_value.Length);
                Show();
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
                RunningGame.Single<InputState>().Writer = value ? this : null;
                m_shownSince = Clock.RealTime;
                Show();
            }
        }
    }

    internal override bool KeepsDrag => true;

    internal override void PressAt(Vector3 at)
    {
        base.PressAt(at);
        HasFocus = true;
        m_caret = m_anchor = PlaceAt(at);
        Show();
    }

    internal override void DragTo(Vector3 at)
    {
        int place = PlaceAt(at);
        if (place != m_caret)
        {
            m_caret = place;
            Show();
        }
    }

    protected override void OnEnabled() => Show();

    protected override void OnDisabled()
    {
        base.OnDisabled();
        HasFocus = false;
    }

    protected override void OnFrame()
    {
        if (!HasFocus)
        {
            return;
        }
        bool isPressedElsewhere = Input.Touches is [{ Phase: TouchPhase.Began }, ..] && Pointing.Record.Pressed != Host;
        if (isPressedElsewhere || Input.IsPressed(KeyCode.Back) || !CanBeUsed)
        {
            HasFocus = false;
            return;
        }
        InputState input = RunningGame.Single<InputState>();
        FollowKeys(input);
        foreach (char sign in input.Typed)
        {
            Type(sign);
        }
        if (m_caretMark is not null)
        {
            m_caretMark.Enabled = HasFocus && (Clock.RealTime - m_shownSince) % (2 * BlinkSeconds) < BlinkSeconds;
        }
    }

    private void FollowKeys(InputState input)
    {
        bool selects = input.Keys.Contains(KeyCode.LeftShift) || input.Keys.Contains(KeyCode.RightShift);
        bool commands = input.Keys.Contains(KeyCode.LeftControl) || input.Keys.Contains(KeyCode.RightControl);
        foreach (int key in input.PressedKeys)
        {
            switch (key)
            {
                case KeyCode.Left: Move(m_caret - 1, selects); break;
                case KeyCode.Right: Move(m_caret + 1, selects); break;
                case KeyCode.Home: Move(0, selects); break;
                case KeyCode.End: Move(m_value.Length, selects); break;
                case 'a' when commands: m_anchor = 0; Move(m_value.Length, selects: true); break;
                case 'c' when commands: Copy(); break;
                case 'x' when commands: Copy(); Replace(""); break;
                case 'v' when commands: Replace(Device.Clipboard.ReplaceLineEndings(" ")); break;
            }
        }
    }

    private void Type(char sign)
    {
        switch (sign)
        {
            case '\r' or '\n':
                HasFocus = false;
                break;
            case '\b':
                m_anchor = m_anchor == m_caret ? Math.Max(0, m_caret - 1) : m_anchor;
                Replace("");
                break;
            case (char)127:
                m_anchor = m_anchor == m_caret ? Math.Min(m_value.Length, m_caret + 1) : m_anchor;
                Replace("");
                break;
            case >= ' ':
                Replace(sign.ToString());
                break;
        }
    }

    private void Move(int caret, bool selects)
    {
        m_caret = Math.Clamp(caret, 0, m_value.Length);
        m_anchor = selects ? m_anchor : m_caret;
        Show();
    }

    private void Copy()
    {
        if (m_caret != m_anchor)
        {
            Device.Clipboard = m_value[Math.Min(m_caret, m_anchor)..Math.Max(m_caret, m_anchor)];
        }
    }

    /// <summary>Puts a text in the place of the selection.</summary>
    private void Replace(string text)
    {
        int first = Math.Min(m_caret, m_anchor);
        int last = Math.Max(m_caret, m_anchor);
        string rest = m_value[last..];
        string before = m_value[..first];
        text = DigitsOnly ? string.Concat(text.Where(char.IsAsciiDigit)) : text;
        if (MaxLength > 0)
        {
            text = text[..Math.Clamp(MaxLength - before.Length - rest.Length, 0, text.Length)];
        }
        m_caret = m_anchor = first + text.Length;
        Value = before + text + rest;
        Show();
    }

    private string Allowed(string text)
    {
        text = DigitsOnly ? string.Concat(text.Where(char.IsAsciiDigit)) : text;
        return MaxLength > 0 && text.Length > MaxLength ? text[..MaxLength] : text;
    }

    private int PlaceAt(Vector3 at)
    {
        float x = Label.Host.ToOwn(at).X - Label.Rect.Box.X;
        for (int place = 0; place < m_value.Length; place++)
        {
            if (x < (XOf(place) + XOf(place + 1)) / 2)
            {
                return place;
            }
        }
        return m_value.Length;
    }

    /// <summary>Where a place between two signs lies, from the left side of the label's box.</summary>
    private float XOf(int place)
    {
        float all = Label.Block.WidthOf(m_value);
        return (Label.Rect.Box.Width - all) * Label.Align.ToShare().X + Label.Block.WidthOf(m_value[..place]);
    }

    private void Show()
    {
        m_shownSince = Clock.RealTime;
        if (Label is null || Host is null)
        {
            return;
        }
        Label.Block.HasTags = false;
        Label.Wrap = false;
        Label.Value = m_value;
        if (Hint is not null)
        {
            Hint.Enabled = m_value.Length == 0;
        }
        if (!HasFocus && m_caretMark is null)
        {
            return;
        }
        m_selectionMark ??= AddMark("selection", Label.Color with { A = 0.3f });
        m_caretMark ??= AddMark("caret", Label.Color);
        m_caretMark.Enabled = HasFocus;
        m_selectionMark.Enabled = HasFocus && m_caret != m_anchor;
        (float caret, float anchor) = (XOf(m_caret), XOf(m_anchor));
        Put(m_caretMark, caret, CaretWidth);
        Put(m_selectionMark, (caret + anchor) / 2, MathF.Abs(caret - anchor));
        KeepInView(caret);
    }

    private Image AddMark(string name, Color color)
    {
        Image mark = new SceneObject(name, Label.Host).Add<Image>();
        mark.Color = color;
        return mark;
    }

    private void Put(Image mark, float x, float width)
    {
        mark.Rect.Size = new Vector2(width, Label.FontSize * 1.2f);
        mark.Host.LocalPosition = new Vector3(Label.Rect.Box.X + x, Label.Rect.Box.Center.Y, 0);
    }

    /// <summary>A long text is moved along under the box.</summary>
    private void KeepInView(float caret)
    {
        Rect box = Host.Rect!.Box;
        SceneObject label = Label.Host;
        float at = label.LocalPosition.X + Label.Rect.Box.X + caret;
        float room = CaretWidth * 2;
        float way = at > box.Right - room ? box.Right - room - at : at < box.X + room ? box.X + room - at : 0;
        if (way != 0)
        {
            label.LocalPosition += new Vector3(way, 0, 0);
        }
    }
}
