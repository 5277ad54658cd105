/*
 * A press and code both go through IsOn, which shows the mark and notifies. In a group, switching
 * one toggle on switches the others off through the same setter, so each that changes calls its
 * own listeners. The group refuses to let its last one be switched off.
 */
namespace TavinWendle.Engine;

/// <summary>Can be switched on and off. Every change calls the listeners, also when code made it.</summary>
public sealed class Toggle : Control
{
    private bool m_isOn;
    private ToggleGroup? m_group;

    /// <summary>Called with the new state.</summary>
    public Listeners<bool> Changed { get; } = new();

    [Doc("Operation that each change calls, before the listeners.")]
    public Call? Change { get; set; }

    [Doc("Shown while it is on.")]
    public Graphic? Mark { get; set; }

    [Doc("Whether it is on.")]
    public bool IsOn
    {
        get => m_isOn;
        set
        {
            // Nothing is called when the state stays the same or the group holds this toggle on.
            if (m_isOn == value || (!value && m_group.OrNone()?.Holds(this) == true))
            {
                return;
            }
            m_isOn = value;
            ShowMark();
            if (value)
            {
                // This toggle is on already when the others go off, and their listeners run before
                // its own.
                m_group.OrNone()?.SwitchOthersOff(this);
            }
            if (IsActive)
            {
                Change?.Run(value);
            }
            Changed.Call(value);
        }
    }

    [Doc("Exactly one toggle of a group is on.")]
    public ToggleGroup? Group
    {
        get => m_group;
        set
        {
            // Leaves the old group before joining the new one. No toggle is switched by this.
            m_group?.Toggles.Remove(this);
            m_group = value;
            m_group?.Toggles.Add(this);
        }
    }

    protected override void OnEnabled() => ShowMark();

    /// <summary>
    /// Keeps a destroyed toggle from being counted in Holds.
    /// </summary>
    protected override void OnDestroyed() => m_group?.Toggles.Remove(this);

    public override void Press()
    {
        if (CanBeUsed)
        {
            // Pressing the toggle that is on in a group changes nothing, as the setter refuses.
            IsOn = !IsOn;
        }
    }

    private void ShowMark()
    {
        if (Mark is not null)
        {
            Mark.Enabled = m_isOn;
        }
    }
}

/// <summary>Toggles of which exactly one is on.</summary>
public sealed class ToggleGroup : Component
{
    /// <summary>
    /// While this is set Holds answers false, so toggles may go off.
    /// </summary>
    private Toggle? m_switchingOn;

    internal List<Toggle> Toggles { get; } = [];

    /// <summary>The one that is on cannot be switched off by itself.</summary>
    internal bool Holds(Toggle toggle) => m_switchingOn is null && !Toggles.Exists(other => other != toggle && other.IsOn);

    internal void SwitchOthersOff(Toggle toggle)
    {
        // A listener may switch on another toggle during the loop and come in here again; the
        // outer value is put back afterwards.
        Toggle? before = m_switchingOn;
        m_switchingOn = toggle;
        // Goes through a copy, since listeners may add or remove toggles meanwhile.
        foreach (Toggle other in Toggles.ToArray())
        {
            if (other != toggle)
            {
                other.IsOn = false;
            }
        }
        m_switchingOn = before;
    }
}
