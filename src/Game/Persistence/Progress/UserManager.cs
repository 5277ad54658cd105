using TavinWendle;
using TavinWendle.Engine;

namespace Config;

/// <summary>
/// Keeps all that a player has reached in one tree and saves it. <see cref="Instance"/> is the tree itself.
/// </summary>
public sealed class UserManager : ConfigHandler
{
    public const string DEFAULT_FILE_PATH = "progress.xml";

    private const string DamagedPosfix = ".damaged";

    public UserManager() : base(encoded: false, AutoSaveMode.Delayed)
    {
    }

    public static Container Instance => Handler.Data;

    private static UserManager Handler => RunningGame.Single<UserManager>();

    private static Place StoredAt => RunningGame.Single<Place>();

    public static void SetDefaultFilePathAndLoad() => SetFilePathAndLoad(DEFAULT_FILE_PATH);

    public static void SetFilePathAndLoad(string path)
    {
        ForceSave();
        StoredAt.Path = path;
        Reload();
    }

    public static void Reload()
    {
        UserManager handler = Handler;
        string path = StoredAt.Path;
        if (!PlayerPrefsFileSystem.Instance.IsFileExists(path))
        {
            handler.FilePath = path;
            handler.Save();
        }
        else if (!handler.LoadFromFile(path) && KeepDamaged(path))
        {
            Log.Warning("the saved progress can't be read");
            handler.Watch(handler.Data);
        }
    }

    /// <summary>Keeps the stored progress under another name and goes on without one.</summary>
    public static void PutAside()
    {
        KeepDamaged(StoredAt.Path);
        PlayerPrefsFileSystem.Instance.RemoveFile(StoredAt.Path);
        Handler.AfterSave();
        Handler.AutoSaveMode = AutoSaveMode.Disabled;
        RunningGame.ForgetSingle<UserManager>();
    }

    /// <summary>Writes the present progress now.</summary>
    public static void ForceSave()
    {
        if (RunningGame.HasSingle<UserManager>() && Handler.FilePath.Length > 0)
        {
            Logger.Log("UserManager: ForceSave");
            Handler.Save();
            Handler.SaveToStorage();
        }
    }

    /// <summary>Makes several changes and writes them at once, so that a forced end leaves all of them or none.</summary>
    public static void SaveTogether(Action changes)
    {
        AutoSaveMode mode = Handler.AutoSaveMode;
        SetAutoSaveMode(AutoSaveMode.Disabled);
        try
        {
            changes();
        }
        finally
        {
            ForceSave();
            Handler.AutoSaveMode = mode;
        }
    }

    /// <summary>Saves and forgets the progress. Whoever kept a reference to the tree now writes into nothing.</summary>
    public static void Destroy()
    {
        ForceSave();
        RunningGame.ForgetSingle<UserManager>();
    }

    public static void SetAutoSaveMode(AutoSaveMode mode)
    {
        if (!RunningGame.HasSingle<UserManager>() || Handler.AutoSaveMode == mode)
        {
            return;
        }
        if (Handler.IsSaveScheduled || Handler.IsTextWaiting)
        {
            ForceSave();
        }
        Handler.AutoSaveMode = mode;
    }

    public override bool Save()
    {
        LevelUtils.SaveCurrentLevelProgress(isForceSave: false);
        LevelUtils.SaveCurrentLevelProgressInternal();
        return base.Save();
    }

    /// <summary>Somebody may still be able to mend the text, and those kept before it. False if there is none.</summary>
    private static bool KeepDamaged(string path)
    {
        PlayerPrefsFileSystem files = PlayerPrefsFileSystem.Instance;
        if (files.LoadFromFile(path) is not { Length: > 0 } damaged)
        {
            return false;
        }
        string kept = path + DamagedPosfix;
        for (int number = 2; files.LoadFromFile(kept) is { } other && other != damaged; number++)
        {
            kept = $"{path}{DamagedPosfix}{number}";
        }
        return files.SaveToFile(kept, damaged);
    }

    private sealed class Place
    {
        public string Path { get; set; } = DEFAULT_FILE_PATH;
    }
}
