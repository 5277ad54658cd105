/*
 * A place is a gap between signs, counted from 0 before the first. XOf turns a place into a
 * distance by measuring the label's text, and PlaceAt searches the other way from a pointer
 * position. Show brings label, hint, caret and selection in line with the fields, so it has to run
 * after any change to text, caret, anchor, composed text or focus.
 */
using System.Numerics;

namespace TavinWendle.Engine;

// Where the signs lie; caret and selection.
public sealed partial class TextField
{
    private int PlaceAt(Vector3 at)
    {
        float x = Label.Host.ToOwn(at).X - Label.Rect.Box.X;
        for (int place = 0; place < m_value.Length; place++)
        {
            // The nearer gap wins: with place 2 at 20 and place 3 at 30, a press at 24 gives 2 and
            // one at 26 gives 3.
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
        string shown = Label.Value;
        // The first part is the free room left of the text: a box of 100, a text of 60 and a share
        // of 0.5 start it at 20.
        return (Label.Rect.Box.Width - Label.Block.WidthOf(shown)) * Label.Align.ToShare().X + Label.Block.WidthOf(shown[..place]);
    }

    private void Show()
    {
        // Restarts the blinking, so the caret is visible right after each change.
        m_shownSince = Clock.RealTime;
        // Setters may call this before the label or the host is there.
        if (Label is null || Host is null)
        {
            return;
        }
        Label.Block.HasTags = false;
        Label.Wrap = false;
        (int from, int to) = (m_anchor, m_caret);
        if (m_composed.Length > 0)
        {
            // It is marked where it will stand.
            (from, to) = (Math.Min(from, to), Math.Max(from, to));
            Label.Value = m_value[..from] + m_composed + m_value[to..];
            // The composed text replaces the selection on screen only; m_value is untouched.
            // "abcd" with 1 to 3 selected and "xy" composed shows "axyd", marked from 1 to 3 with
            // the caret at 3.
            to = from + m_composed.Length;
        }
        else
        {
            Label.Value = m_value;
        }
        if (Hint is not null)
        {
            Hint.Enabled = Label.Value.Length == 0;
        }
        Selected?.Enabled = ShowsSelected;
        // The marks are made on the first focus. Once they exist, a call without focus goes on in
        // order to hide them.
        if (!HasFocus && m_caretMark is null)
        {
            return;
        }
        m_selectionMark ??= AddMark("selection", Label.Color with { A = 0.3f });
        m_caretMark ??= AddMark("caret", Label.Color);
        m_caretMark.Enabled = ShowsCaret;
        m_selectionMark.Enabled = HasFocus && from != to && !ShowsSelected;
        (float caret, float anchor) = (XOf(to), XOf(from));
        Put(m_caretMark, caret, CaretWidth);
        // Placed by its middle: a caret at 30 and an anchor at 10 give a mark at 20 that is 20
        // wide.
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
        // Moves just far enough: with the right edge at 100 and a room of 4, a caret at 110 gives
        // -14 and ends at 96. Between the two margins nothing moves.
        float way = at > box.Right - room ? box.Right - room - at : at < box.X + room ? box.X + room - at : 0;
        if (way != 0)
        {
            label.LocalPosition += new Vector3(way, 0, 0);
        }
    }
}
