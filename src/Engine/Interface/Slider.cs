/*
 * Code and pointer both set Value, which clamps, shows the new state and then notifies. A press
 * goes through DragTo as well, so the value jumps to the pressed point at once.
 */
using System.Numerics;

namespace TavinWendle.Engine;

/// <summary>A value from 0 to 1 along its box, moved by code or by the pointer.</summary>
public sealed class Slider : Control
{
    private float m_value;
    private int m_shownIn = -1;

    /// <summary>Called with each new value.</summary>
    public Listeners<float> Changed { get; } = new();

    [Doc("Operation that each change calls, before the listeners.")]
    public Call? Change { get; set; }

    [Doc("Where it stands, 0 to 1.")]
    public float Value
    {
        get => m_value;
        set
        {
            // Compared after clamping, so setting 1.4 on a slider that stands at 1 calls nobody.
            float now = Math.Clamp(value, 0, 1);
            if (m_value != now)
            {
                m_value = now;
                ShowValue();
                // An inactive slider skips the operation but still calls its listeners.
                if (IsActive)
                {
                    Change?.Run(now);
                }
                Changed.Call(now);
            }
        }
    }

    [Doc("A filled picture that shows the value.")]
    public Image? Bar { get; set; }

    [Doc("Moves along the box with the value.")]
    public UiRect? Handle { get; set; }

    /// <summary>
    /// Keeps a surrounding ScrollView from taking the drag.
    /// </summary>
    internal override bool KeepsDrag => true;

    internal override void PressAt(Vector3 at)
    {
        base.PressAt(at);
        DragTo(at);
    }

    internal override void DragTo(Vector3 at)
    {
        Rect box = Host.Rect!.Box;
        // With a box from -50 and 200 wide, a press at 0 gives 50 / 200 = 0.25. The lower limit of
        // 1 avoids dividing by zero.
        Value = (Host.ToOwn(at).X - box.X) / MathF.Max(box.Width, 1);
    }

    protected override void OnLateFrame()
    {
        base.OnLateFrame();
        // The handle's place depends on the box, so it is set anew when the box changes though the
        // value does not.
        if (m_shownIn != Host.Rect!.BoxVersion)
        {
            m_shownIn = Host.Rect.BoxVersion;
            ShowValue();
        }
    }

    private void ShowValue()
    {
        if (Bar is not null)
        {
            Bar.Fill = m_value;
        }
        if (Handle is not null && Host is not null)
        {
            Rect box = Host.Rect!.Box;
            Handle.Host.LocalPosition = Handle.Host.LocalPosition with { X = box.X + m_value * box.Width };
        }
    }
}
