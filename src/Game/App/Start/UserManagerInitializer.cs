using Config;

namespace TavinWendle;

/// <summary>Brings the player's progress into a usable state: a new one, one of an older game, or one from elsewhere.</summary>
public static partial class UserManagerInitializer
{
    private const int INSTALL_ID_LEN = 32;
    private const string InstallIdSigns = "qwertyuiopasdfghjklzxcvbnmQWERTYUIOPASDFGHJKLZXCVBNM1234567890";

    /// <summary>Loads the progress, or makes a new one. One that can't be carried over is put aside, or the game would never start again.</summary>
    public static void Execute()
    {
        for (int failures = 0; ; failures++)
        {
            try
            {
                LoadOrBegin();
                if (failures > 0)
                {
                    // The player's account may hold a newer game. This one writes over it only after he was asked.
                    UserManager.SaveTogether(ReplaceInstallIdWithNewOne);
                }
                return;
            }
            catch (Exception error) when (failures < UserManager.Fallbacks)
            {
                Log.Warning($"the saved progress can't be used: {error.Message}", nameof(UserManagerInitializer));
                UserManager.GoBack();
            }
        }
    }

    /// <summary>Drops and rebuilds everything that remembers the progress or the data files.</summary>
    public static void ReloadAll()
    {
        UserManager.Destroy();
        foreach (IRemembersProgress one in RunningGame.Singles<IRemembersProgress>())
        {
            one.Forget();
        }
        LoadOrBegin();
        LevelsController.Instance.Load(new LevelsControllerConfig { AllowInit = true, Container = UserManager.Instance });
        LevelsController.Instance.InitRewardsDictionary(isInitSpecialEventRewards: true);
        _ = LifeController.Instance;
        Timers.ReloadAllTimers();
        RateAppService.Current?.Init();
        TaskService.Instance.SetManager(TaskManager.CreateAndInit());
        if (PiggyService.Current is not null)
        {
            // The run that it remembers may be that of another game; each map goes on with the saved one.
            PiggyService.Instance.SetManager(new PiggyManager());
        }
    }

    /// <summary>Runs an operation on the progress. If it fails, all is as it was before.</summary>
    public static bool ModifyConfigWithFailSafe(Action operation)
    {
        UserManager.ForceSave();
        string backup = PlayerPrefsFileSystem.Instance.LoadFromFile(UserManager.DEFAULT_FILE_PATH) ?? "";
        try
        {
            operation();
            return true;
        }
        catch (Exception error)
        {
            Log.Warning($"the progress could not be changed and is put back: {error.Message}", nameof(UserManagerInitializer));
            UserManager.Destroy();
            PlayerPrefsFileSystem.Instance.SaveToFile(UserManager.DEFAULT_FILE_PATH, backup);
            Execute();
            ReloadAll();
            return false;
        }
    }

    /// <summary>Replaces the progress by another one, such as that in the cloud. What is no progress is refused.</summary>
    public static bool ReplaceCurrentProgressFile(string data, bool regenerateInstallId, bool reloadScene) => ModifyConfigWithFailSafe(() =>
    {
        ConfigHandler handler = new(encoded: false, AutoSaveMode.Disabled);
        if (!handler.LoadFromString(data) || !handler.Data.IsValueExists(UMFields.FIRST_RUN) || !ProgressRepair.IsSound(handler.Data))
        {
            throw new FormatException("the text is no saved progress");
        }
        UserManager.Destroy();
        PlayerPrefsFileSystem.Instance.SaveToFile(UserManager.DEFAULT_FILE_PATH, $"{handler}");
        ReloadAll();
        if (regenerateInstallId)
        {
            ReplaceInstallIdWithNewOne();
        }
        if (reloadScene)
        {
            ScenesManager.Instance.ReloadCurrentScene();
        }
    });

    /// <summary>Deletes everything that the game has ever saved, and begins anew.</summary>
    public static void ResetAll()
    {
        SocialUtils.LogOut(manual: true, LoginChanel.None, onComplete: null);
        UserManager.Destroy();
        PlayerPrefsFileSystem.Instance.DeleteAll();
        ReloadAll();
        ScenesManager.Instance.LoadScene(Scenes.Main);
    }

    public static string GenerateInstallId() => RandomUtils.RandomString(INSTALL_ID_LEN, InstallIdSigns);

    public static void ReplaceInstallIdWithNewOne() => UserManager.Instance.SetValue(UMFields.INSTALL_ID, GenerateInstallId());

    public static string GetProgressFileNameForCurrentUser() => UserManager.DEFAULT_FILE_PATH;

    private static void LoadOrBegin()
    {
        UserManager.SetDefaultFilePathAndLoad();
        Container progress = UserManager.Instance;
        int version = progress.GetValue(UMFields.VERSION, Versions.USER_PROGRESS);
        if (version != Versions.USER_PROGRESS)
        {
            Migrate(progress, version, Versions.USER_PROGRESS);
            LoadOrBegin();
            return;
        }
        FillGaps(progress, isNew: !progress.IsValueExists(UMFields.FIRST_RUN));
        if (progress.GetValue(UMFields.GAME_VERSION) != Versions.GAME)
        {
            progress.SetValue(UMFields.GAME_VERSION, Versions.GAME);
            UpdatesManager.RemoveUpdates(causeReload: true);

            // That may have loaded the progress anew.
            UserManager.Instance.SetValue(UMFields.ANALYTICS_UPDATE_DATE, Clock.UtcNow);
        }
    }

    /// <summary>What every progress has. A new one has nothing yet, a damaged one may have lost some of it.</summary>
    private static void FillGaps(Container progress, bool isNew)
    {
        Fill(UMFields.VERSION, static () => Versions.USER_PROGRESS);
        if (isNew)
        {
            Fill(UMFields.GAME_VERSION, static () => Versions.GAME);
        }
        Fill(UMFields.INSTALL_ID, GenerateInstallId);
        Fill(UMFields.FIRST_RUN, static () => false);
        Fill(UMFields.MAP, static () => new Container());
        Fill(UMFields.MAP_CURRENT_SCENE, static () => nameof(Scenes.MapEngland));
        Fill(UMFields.FSM, static () => new Container());
        Fill(UMFields.ANALYTICS, static () => new Container());
        Fill(UMFields.ANALYTICS_INSTALL_DATE, static () => Clock.UtcNow);

        void Fill<T>(Key<T> key, Func<T> make)
        {
            if (!progress.IsValueExists(key))
            {
                progress.SetValue(key, make());
            }
        }
    }
}
