/*
 * Draws one land as a switch and tells a click from a long press. A click reaches
 * OnToggleValueChanged and opens or closes the land through the Controller; a press is timed in
 * OnFrame and, after a second, calls ToggleLongPress instead. The Controller calls Refresh on its
 * switches after each such change. Controller and WorldIndex must be set before Refresh or any
 * touch.
 */
namespace TavinWendle;

/// <summary>A land: open or closed. Held for a second, it is entered.</summary>
public sealed class CheatSheetWorldToggle : Component, ITouched
{
    private const float HOLD_TIME = 1;

    private bool m_isHold;
    /// <summary>
    /// Set once a long press has fired and cleared by the next press; OnReleased uses it to tell
    /// the two kinds of release apart.
    /// </summary>
    private bool m_isDisabled;
    private bool m_isShowing;
    private float m_timer;

    [Required, Doc("Whether the land is open.")] public Toggle Toggle { get; set; } = null!;
    [Required, Doc("Tells by its colour how the land is.")] public Image Background { get; set; } = null!;
    [Required, Doc("The number of the land.")] public Text Text { get; set; } = null!;
    [Doc("An open land.")] public Color ColorUnlocked { get; set; } = Color.White;
    [Doc("A closed land.")] public Color ColorLocked { get; set; } = Color.White;
    [Doc("The player's land.")] public Color ColorCurrent { get; set; } = Color.White;

    public int WorldIndex { get; set; }

    public CheatSheetWorldsController Controller { get; set; } = null!;

    public void UpdateGraphics()
    {
        MapInfo world = MapUtils.GetMapInfo(WorldIndex)!;
        Text.Value = $"{WorldIndex}";
        // The player's land is tested first, so it has its own colour although it is open as well.
        Background.Color = world.Scene == ScenesManager.Instance.GetCurrentMapScene() ? ColorCurrent : world.IsUnlocked() ? ColorUnlocked : ColorLocked;
    }

    public void OnToggleValueChanged(bool isOn)
    {
        if (m_isShowing)
        {
            return;
        }
        if (isOn)
        {
            Controller.ToggleOn(WorldIndex);
        }
        else
        {
            Controller.ToggleOff(WorldIndex);
        }
    }

    /// <summary>Shows how the land is now.</summary>
    internal void Refresh()
    {
        // Setting IsOn may report a change as a click does. The flag makes OnToggleValueChanged
        // ignore it, so that drawing a land does not open or lock it.
        m_isShowing = true;
        Toggle.Interactable = CheatSheetWorldsController.IsChangeToggleStateAllowed(WorldIndex);
        Toggle.IsOn = CheatSheetWorldsController.IsWorldUnlocked(WorldIndex);
        UpdateGraphics();
        m_isShowing = false;
    }

    void ITouched.OnPressed(Vector3 at)
    {
        (m_isHold, m_isDisabled, m_timer) = (true, false, 0);
    }

    void ITouched.OnDragged(Vector3 at)
    {
    }

    /// <summary>After a long press the release is no click.</summary>
    void ITouched.OnReleased(Vector3 at)
    {
        if (m_isDisabled)
        {
            // Refresh may have made the switch usable again during the press, so it is turned off
            // here, before the release can count as a click.
            Toggle.Interactable = false;
            return;
        }
        m_isHold = false;
        Controller.SetCirclePercent(0);
    }

    protected override void OnFrame()
    {
        if (!m_isHold)
        {
            return;
        }
        m_timer += Clock.Step;
        // The seconds serve directly as the filled part of the circle, because HOLD_TIME is 1.
        // With another hold time they would have to be divided by it.
        Controller.SetCirclePercent(m_timer);
        // The hold ends before the controller is called, so one press fires once, however long the
        // finger stays down.
        if (m_timer >= HOLD_TIME)
        {
            (m_isDisabled, m_isHold, m_timer) = (true, false, 0);
            Controller.ToggleLongPress(WorldIndex);
        }
    }
}
