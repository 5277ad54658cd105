namespace TavinWendle;

/// <summary>Opens the list of worlds from the map. On the first map it comes later.</summary>
public sealed class MiniMapButton : Component
{
    /// <summary>Before that, a new player has enough to look at.</summary>
    private static bool IsThere =>
        ScenesManager.Instance.GetCurrentMapScene() != Scenes.MapEngland || LevelsController.Instance.IsStageCompleted(OpeningLevels.ListOfLands, 1);

    public void OnClick()
    {
        GameSoundManager.PlayButtonClickEffect();
        DialogMiniMap.CreateAndShow(false, Scenes.Unknown);
    }

    protected override void OnStarted()
    {
        if (!IsThere)
        {
            Host.Active = false;
        }
    }
}

/// <summary>Comes once this level of the first land is won: a new player meets one new thing after the other.</summary>
public sealed class ComesAfterLevel : Component
{
    [Required, Doc("The number of the level.")]
    public string Level { get; set; } = "";

    protected override void OnStarted() =>
        Host.Active = ScenesManager.Instance.GetCurrentMapScene() != Scenes.MapEngland || LevelsController.Instance.IsStageCompleted(Level, 1);
}
