namespace TavinWendle;

/// <summary>Opens a map without splash and start screen, for whoever works on it.</summary>
public static class MapShortcut
{
    /// <summary>In the place of the present scene. All packs must be there.</summary>
    /// <param name="telling">End of the scene's name, where a land has more than one.</param>
    public static void Open(Scenes map, string telling = "")
    {
        ScenesManager.Instance.SetCurrentMapScene(map);
        ScenesManager.Instance.CurrentScene = map;
        LevelsController.ChangeLevelsEngine(MapUtils.GetMapInfo(map)!.LevelsControllerEngineType, isInitRewards: true, isInitSpecialEventRewards: true);
        Scene.Load($"{map}{telling}");
    }
}
