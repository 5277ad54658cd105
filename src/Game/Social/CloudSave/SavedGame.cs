using Config;

namespace TavinWendle;

/// <summary>A progress from elsewhere, read and carried over without touching that of this device.</summary>
internal sealed record SavedGame(Container Progress, MapInfo World, string Level)
{
    private const string Broken = "sync.dlg.broken.file.message";

    /// <summary>Answers nothing if the game can be read, else the key of the words that say why not.</summary>
    public static string? Read(string? text, out SavedGame? game)
    {
        game = null;
        ConfigHandler handler = new(encoded: false, AutoSaveMode.Disabled);
        if (string.IsNullOrEmpty(text) || !handler.LoadFromString(text) || !handler.Data.IsValueExists(UMFields.FIRST_RUN))
        {
            return Broken;
        }
        Container progress = handler.Data;
        try
        {
            int version = progress.GetValue(UMFields.VERSION, 0);
            if (version > Versions.USER_PROGRESS)
            {
                return "sync.dlg.old.client.version.message";
            }
            UserManagerInitializer.Migrate(progress, version, Versions.USER_PROGRESS);
            MapInfo world = MapUtils.GetLastUnlockedMapInfo(progress);
            LevelsControllerEngine levels = (LevelsControllerEngine)Activator.CreateInstance(world.LevelsControllerEngineType)!;
            levels.Load(new LevelsControllerConfig { AllowInit = false, Container = progress });
            game = new SavedGame(progress, world, LevelUtils.GetLevelIdWithoutWorld(levels.GetLastUnlockedLevelId()));
            return null;
        }
        catch (Exception error)
        {
            Log.Warning($"the saved game can't be read: {error.Message}", nameof(SavedGame));
            return Broken;
        }
    }
}
