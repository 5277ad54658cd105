/*
 * Strokes and typed signs work on the range between m_anchor and m_caret, which are equal when
 * nothing is selected. Moves go through Move, which leaves the text alone, and edits go through
 * Replace, which puts a text in place of that range and collapses it.
 */
namespace TavinWendle.Engine;

// What the keys do.
public sealed partial class TextField
{
    /// <summary>The next sign takes the place of everything.</summary>
    public void SelectAll()
    {
        // Hides the caret while Selected is shown; PressAt sets it again after calling this.
        m_isClicked = false;
        m_anchor = 0;
        Move(m_value.Length, selects: true);
    }

    private void FollowKeys(InputState input)
    {
        foreach ((int key, bool selects, bool commands) in input.Strokes)
        {
            switch (key)
            {
                case KeyCode.Left: Move(m_caret - 1, selects); break;
                case KeyCode.Right: Move(m_caret + 1, selects); break;
                case KeyCode.Home: Move(0, selects); break;
                case KeyCode.End: Move(m_value.Length, selects); break;
                case 'a' when commands: SelectAll(); break;
                case 'c' when commands: Copy(); break;
                // The copy comes first, as Replace removes the selection. With nothing selected
                // neither does anything to clipboard or text.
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
                Enter?.Run();
                break;
            case '\b':
                // Without a selection the sign before the caret is selected first: in "abc" with
                // the caret at 2 the anchor becomes 1 and "b" goes. At 0 nothing is removed.
                m_anchor = m_anchor == m_caret ? Math.Max(0, m_caret - 1) : m_anchor;
                Replace("");
                break;
            case (char)127:
                m_anchor = m_anchor == m_caret ? Math.Min(m_value.Length, m_caret + 1) : m_anchor;
                Replace("");
                break;
            // Other control signs match no case and are dropped.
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
        // Digits are picked before the length is cut, so dropped signs use up no room.
        text = DigitsOnly ? string.Concat(text.Where(char.IsAsciiDigit)) : text;
        if (MaxLength > 0)
        {
            // With MaxLength 5, two signs before and one after, "wxyz" is cut to "wx". The clamp
            // gives an empty text when there is no room left.
            text = text[..Math.Clamp(MaxLength - before.Length - rest.Length, 0, text.Length)];
        }
        // Set before Value, whose setter limits the caret to the new length and calls listeners,
        // which then find it behind the inserted text.
        m_caret = m_anchor = first + text.Length;
        Value = before + text + rest;
        // The setter shows nothing when the text stays the same, yet the caret may have moved.
        Show();
    }
}
