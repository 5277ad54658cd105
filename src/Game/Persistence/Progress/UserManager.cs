using TavinWendle;
using TavinWendle.Engine;

namespace Config;

/// <summary>
/// Keeps all that a player has reached in one tree and saves it. <see cref="Instance"/> is the tree itself.
/// </summary>
public sealed class UserManager : ConfigHandler
{
    public const string DEFAULT_FILE_PATH = "progress.xml";

    public UserManager() : base(encoded: false, AutoSaveMode.Delayed)
    {
    }

    public static Container Instance => Handler.Data;

    /// <summary>A later version of the game has saved here. This one can't read that, and would begin anew in its place.</summary>
    public static bool IsOfLaterGame
    {
        get
        {
            string[] saved = [StoredProgress.Text(DEFAULT_FILE_PATH), StoredProgress.Copy(DEFAULT_FILE_PATH)];
            if (Array.Find(saved, static text => StoredProgress.IsWhole(text) == true) is { } whole)
            {
                return ProgressRepair.IsOfLaterGame(whole);
            }

            // They are damaged, and that version mends them better. Or it seals them in another way.
            return Array.Exists([.. saved, StoredProgress.Good(DEFAULT_FILE_PATH)], ProgressRepair.IsOfLaterGame);
        }
    }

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
        handler.FilePath = path;
        if (!StoredProgress.Exists(path))
        {
            if (Preferences.IsUnreadable(path))
            {
                PlayerNotice.Tell(PlayerNotice.ProgressIsLost);
            }
            handler.Save();
            return;
        }
        string text = StoredProgress.Text(path);
        string copy = StoredProgress.Copy(path);
        if (StoredProgress.IsWhole(text) != false && handler.LoadFromString(text) && ProgressRepair.IsSound(handler.Data))
        {
            return;
        }
        StoredProgress.KeepDamaged(path);
        if (StoredProgress.IsWhole(copy) == true && handler.LoadFromString(copy) && ProgressRepair.IsSound(handler.Data))
        {
            Log.Warning("the saved progress is damaged; its copy is whole");
            return;
        }
        Log.Warning("the saved progress is damaged; what makes sense of it is kept");
        Container left = ProgressRepair.ReadAll(text, copy, StoredProgress.Good(path));
        PlayerNotice.Tell(left.KeysAsList.Count > 0 ? "notice.progress.damaged" : PlayerNotice.ProgressIsLost);

        // To the player's account this is another game: his copy there may hold what is lost here, and he is asked first.
        left.Remove(UMFields.INSTALL_ID);
        handler.Data = left;
        handler.Watch(left);
    }

    /// <summary>How often <see cref="GoBack"/> helps: to the last progress that has opened, then to a new one.</summary>
    public const int Fallbacks = 2;

    /// <summary>This progress opens: should a later one not do so, the player goes on from here.</summary>
    public static void KeepGood() => StoredProgress.KeepGood(StoredAt.Path);

    /// <summary>Puts the stored progress aside, where somebody may still mend it, and goes on with the last one that has opened, or none.</summary>
    public static void GoBack()
    {
        bool isFound = StoredProgress.GoBack(StoredAt.Path);
        PlayerNotice.Tell(isFound ? "notice.progress.back" : PlayerNotice.ProgressIsLost);
        Handler.AfterSave();
        Handler.AutoSaveMode = AutoSaveMode.Disabled;
        RunningGame.ForgetSingle<UserManager>();
    }

    /// <summary>Writes the present progress now.</summary>
    public static void ForceSave()
    {
        if (RunningGame.HasSingle<UserManager>() && Handler.FilePath.Length > 0)
        {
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
        foreach (IRemembersProgress one in RunningGame.Singles<IRemembersProgress>())
        {
            one.WriteBack();
        }
        return base.Save();
    }

    /// <summary>A disk that takes nothing is told once, until it takes something again; each later saving tries it.</summary>
    protected override void Write(string path, string text)
    {
        bool? isWritten = StoredProgress.Write(path, text);
        if (isWritten == true)
        {
            PlayerNotice.TakeBack(PlayerNotice.DiskTakesNothing);
        }
        else if (isWritten == false && Preferences.AreKept)
        {
            PlayerNotice.Tell(PlayerNotice.DiskTakesNothing);
        }
    }

    private sealed class Place
    {
        public string Path { get; set; } = DEFAULT_FILE_PATH;
    }
}
