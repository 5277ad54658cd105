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

        // It may hold what nobody here can read.
        if (ProgressRepair.IsOfLaterGame(text ?? ""))
        {
            return "sync.dlg.old.client.version.message";
        }
        ConfigHandler handler = new(encoded: false, AutoSaveMode.Disabled);
        if (string.IsNullOrEmpty(text) || !handler.LoadFromString(text) || !handler.Data.IsValueExists(UMFields.FIRST_RUN))
        {
            return Broken;
        }
        Container progress = handler.Data;
        try
        {
            UserManagerInitializer.Migrate(progress, progress.GetValue(UMFields.VERSION, 0), Versions.USER_PROGRESS);
            if (!ProgressRepair.IsSound(progress))
            {
                return Broken;
            }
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
