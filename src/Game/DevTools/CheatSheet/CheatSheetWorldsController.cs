/*
 * Builds a switch for each land and carries out what the switches report. ToggleOn and ToggleOff
 * change which lands are open, ToggleLongPress also travels there, and all three then redraw the
 * switches. Travelling is delayed: OpenWorld covers the screen, then changes the map and the
 * levels engine and loads the cheat sheet scene again.
 */
namespace TavinWendle;

/// <summary>Opens and closes lands. A long press on a land goes there.</summary>
public sealed class CheatSheetWorldsController : Component
{
    /// <summary>
    /// The position in the list equals the index of the land, with a hidden switch at 0.
    /// </summary>
    private readonly List<CheatSheetWorldToggle> m_toggles = [];

    [Required, Doc("The switch of a land.")] public SceneObject TogglePrefab { get; set; } = null!;
    [Required, Doc("Takes the switches.")] public SceneObject TogglesHost { get; set; } = null!;
    [Required, Doc("Fills while a land is pressed.")] public Image LodaingCircle { get; set; } = null!;
    [Required, Doc("It was pressed long enough.")] public Image LodaingCheckmark { get; set; } = null!;
    [Required, Doc("Covers the screen on the way to another land.")] public SceneObject LodaingOverlay { get; set; } = null!;

    private static int CurrentWorld => MapUtils.GetMapInfo(ScenesManager.Instance.GetCurrentMapScene())!.Index;

    public static void UnlockWorld(int index) => CheatSheetController.UnlockWorld(index);

    /// <summary>With the lands behind it. Who stood there stands in the first one.</summary>
    public static void LockWorld(int index)
    {
        // Whether a land is open is stored with the one before it, hence world - 1. Locking land 3
        // of 5 clears the marks kept by 2, 3 and 4.
        for (int world = index; world <= MapUtils.GetMapsCount(); world++)
        {
            CheatSheetController.SetNextWorldUnlocked(world - 1, 0);
        }
        if (index == CurrentWorld)
        {
            ScenesManager.Instance.SetCurrentMapScene(Scenes.MapEngland);
        }
    }

    public static bool IsWorldUnlocked(int index) => MapUtils.GetMapInfo(index)!.IsUnlocked();

    /// <summary>
    /// The first land and the one where the player stands cannot be switched.
    /// </summary>
    public static bool IsChangeToggleStateAllowed(int index) => index != 1 && index != CurrentWorld;

    public void UpdateToggles(int index)
    {
        // All visible switches are redrawn, not just the one at index, because locking a land also
        // closes those behind it. The hidden one at 0 is skipped.
        foreach (CheatSheetWorldToggle toggle in m_toggles.Skip(1))
        {
            toggle.Refresh();
        }
    }

    /// <summary>A short press shows nothing.</summary>
    public void SetCirclePercent(float prc)
    {
        // At 0.2 the circle is still empty, so a click does not make it flash; at 0.5 it is half
        // full, and above 0.99 it is full and the checkmark shows.
        LodaingCircle.Fill = prc < 0.25f ? 0 : prc > 0.99f ? 1 : prc;
        LodaingCheckmark.Host.Active = prc > 0.99f;
    }

    public void ToggleOn(int index)
    {
        UnlockWorld(index);
        UpdateToggles(index);
    }

    public void ToggleOff(int index)
    {
        LockWorld(index);
        UpdateToggles(index);
    }

    public void ToggleLongPress(int index)
    {
        UnlockWorld(index);
        OpenWorld(index);
        // Runs before the delayed part of OpenWorld, so the land is drawn as open but not yet as
        // the player's.
        UpdateToggles(index);
    }

    /// <summary>All levels of the land that is left count as played.</summary>
    public void OpenWorld(int index)
    {
        const float SecondsToOverlay = 0.3f;
        this.HoldInput();
        LodaingOverlay.Active = true;
        // The pause lets the overlay show before the loading starts.
        Later(SecondsToOverlay, () =>
        {
            Scenes land = MapUtils.GetMapInfo(index)!.Scene;
            ScenesManager.Instance.SetCurrentMapScene(land);
            // Has to come before ChangeLevelsEngine, while the engine is still that of the land
            // being left; afterwards the last level of the new land would be unlocked.
            LevelsController.Instance.UnlockLevel(LevelsController.Instance.GetLastLevelIndex, 1);
            LevelsController.ChangeLevelsEngine(land, isInitRewards: true, isInitSpecialEventRewards: true).UpdateFsmToCorrespondCurrentLevel();
            ScenesManager.Instance.LoadScene(Scenes.CheatSheet);
        });
    }

    protected override void OnStarted()
    {
        // Comes before the switches are drawn, so that the player's land is shown as open.
        UnlockWorld(CurrentWorld);
        for (int index = 0; index <= MapUtils.GetMapsCount(); index++)
        {
            SceneObject made = TogglePrefab.Copy(TogglesHost);
            made.LocalPosition = Vector3.Zero;
            CheatSheetWorldToggle toggle = made.GetComponent<CheatSheetWorldToggle>()!;
            (toggle.Controller, toggle.WorldIndex) = (this, index);
            m_toggles.Add(toggle);
            made.Active = index > 0;
        }
        // Called after the loop, when each switch has its Controller and WorldIndex, which Refresh
        // needs.
        UpdateToggles(0);
        SetCirclePercent(0);
        LodaingOverlay.Active = false;
    }
}
