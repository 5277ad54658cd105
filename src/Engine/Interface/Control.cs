using System.Numerics;

namespace TavinWendle.Engine;

public enum ControlState { Normal, Highlighted, Pressed, Disabled }

/// <summary>Something in the interface that a player can use.</summary>
[Needs(typeof(UiRect))]
public abstract class Control : Component
{
    private const float PressSeconds = 0.06f;
    private const float ReleaseSeconds = 0.14f;
    private const float PressedSize = 0.94f;
    private const float SwingSize = 1.04f;

    private bool m_interactable = true;
    private bool m_isUnderPointer;
    private double m_changedAt = double.NegativeInfinity;

    [Doc("Whether it can be used.")]
    public bool Interactable { get => m_interactable; set => m_interactable = value; }

    [Doc("Pictures of the states highlighted, pressed and disabled.")]
    public ButtonSprites Sprites { get; set; } = new();

    [Doc("Colours the picture while the pointer is over it.")]
    public Color HighlightedTint { get; set; } = Color.White;

    [Doc("Colours the picture while it is pressed.")]
    public Color PressedTint { get; set; } = Color.White;

    [Doc("Colours the picture while it cannot be used.")]
    public Color DisabledTint { get; set; } = Color.White;

    /// <summary>The control and all groups above it can be used.</summary>
    public bool CanBeUsed
    {
        get
        {
            for (SceneObject? at = Host; at is not null; at = at.Parent)
            {
                if (at.GetComponent<CanvasGroup>() is { Interactable: false, Enabled: true })
                {
                    return false;
                }
            }
            return m_interactable && IsActive;
        }
    }

    public ControlState State { get; private set; }

    /// <summary>How large it is drawn: it gives way a little under the finger.</summary>
    internal float Squeeze
    {
        get;
        private set
        {
            if (field != value)
            {
                field = value;
                Host.MarkMoved();
            }
        }
    } = 1;

    internal bool IsPressed { get; private set; }

    /// <summary>Drags of the control come before those of a scroll view around it.</summary>
    internal virtual bool KeepsDrag => false;

    internal void PointAt(bool isUnderPointer) => m_isUnderPointer = isUnderPointer;

    internal virtual void PressAt(Vector3 at) => SetPressed(true);

    internal virtual void DragTo(Vector3 at) { }

    /// <summary>Let go; a click is a release over the control itself.</summary>
    internal void Release(bool isClick)
    {
        SetPressed(false);
        if (isClick)
        {
            Press();
        }
    }

    /// <summary>Does what a click does, and nothing when the control cannot be used.</summary>
    public virtual void Press() { }

    protected override void OnLateFrame()
    {
        bool canBeUsed = CanBeUsed;
        ControlState state = !canBeUsed ? ControlState.Disabled
            : IsPressed ? ControlState.Pressed : m_isUnderPointer ? ControlState.Highlighted : ControlState.Normal;
        if (state != State)
        {
            State = state;
            Show(state);
        }
        Squeeze = FindSqueeze((float)(Clock.RealTime - m_changedAt));
    }

    protected override void OnDisabled()
    {
        IsPressed = false;
        m_isUnderPointer = false;
        m_changedAt = double.NegativeInfinity;
        Squeeze = 1;
    }

    private void SetPressed(bool isPressed)
    {
        if (IsPressed != isPressed)
        {
            IsPressed = isPressed;
            // It gives way in the same frame already.
            m_changedAt = Clock.RealTime - Clock.Step;
        }
    }

    private float FindSqueeze(float seconds)
    {
        if (IsPressed)
        {
            return 1 + (PressedSize - 1) * MathF.Min(1, seconds / PressSeconds);
        }
        float share = seconds / ReleaseSeconds;
        return share >= 1 ? 1
            : share < 0.5f ? PressedSize + (SwingSize - PressedSize) * share * 2
            : SwingSize + (1 - SwingSize) * (share - 0.5f) * 2;
    }

    private void Show(ControlState state)
    {
        if (Host.GetComponent<Image>() is not { } image)
        {
            return;
        }
        (Sprite? sprite, Color tint) = state switch
        {
            ControlState.Highlighted => (Sprites.Highlighted, HighlightedTint),
            ControlState.Pressed => (Sprites.Pressed, PressedTint),
            ControlState.Disabled => (Sprites.Disabled, DisabledTint),
            _ => (null, Color.White),
        };
        image.ShowState(sprite, tint);
    }
}
