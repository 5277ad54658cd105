namespace TavinWendle;

// An installation may be cut off at any moment: by a full disk, a bad file or the end of the program. Until it is
// complete, each file that it replaces lies beside the new one, and the new files also wait in their own folder.
public sealed partial class UpdatesManager
{
    private const string BackupExtension = ".BACKUP";

    private static string Updates => ConfigsCache.UpdatesFolder;

    /// <summary>A new program brings newer files along, so those of older updates must go.</summary>
    public static void RemoveUpdates(bool causeReload)
    {
        bool isGone = false;
        Try("Can't delete folder: ", () => isGone = Files.DeleteFolder(Updates));
        if (isGone && causeReload)
        {
            UserManagerInitializer.ReloadAll();
        }
    }

    /// <summary>Installs what was fetched. If that fails, everything is as it was before.</summary>
    public void ApplyPendingUpdate()
    {
        if (State != ClientUpdateState.ReadyToApply)
        {
            return;
        }
        State = ClientUpdateState.Applying;
        Log.Info("UpdatesManager: ApplyPendingUpdate");
        IReadOnlyList<string> before = Files.Names(Updates, "*");
        bool hasRefreshed = false;
        try
        {
            if (!Files.HasFolder(TEMP_DIR_PATH))
            {
                throw new FileNotFoundException("the unpacked files are gone");
            }
            Install(before);
            hasRefreshed = true;
            RefreshCaches();
            AbTestController.Update();
            RemoveBackups();
            AppliedIds = AppliedIds.Length == 0 ? PendingIds : $"{AppliedIds},{PendingIds}";
        }
        catch (Exception error)
        {
            Log.Warning($"the update can't be installed: {error.Message}", nameof(UpdatesManager));
            Restore(before);
            if (hasRefreshed)
            {
                Guard.Run(RefreshCaches, this, nameof(RefreshCaches));
            }
        }
        PendingIds = "";

        // Only when this is written may the unpacked files go.
        Config.UserManager.ForceSave();
        DeleteTempDir();
        State = ClientUpdateState.Idle;
    }

    /// <summary>Puts back what an interrupted installation has replaced.</summary>
    public void CheckIntegrity()
    {
        IReadOnlyList<string> files = Files.Names(Updates, "*");
        if (files.Count == 0)
        {
            if (AppliedIds.Length > 0)
            {
                // The backend sends those updates again.
                Log.Warning("APPLIED_UPDATE_IDS param exists in config but Updates dir is " + (Files.HasFolder(Updates) ? "empty" : "not exist") + ". Config will be cleaned up");
                AppliedIds = "";
            }
            return;
        }
        foreach (string backup in files.Where(static name => name.EndsWith(BackupExtension, StringComparison.Ordinal)))
        {
            Log.Info($"{backup} found in the update directory, restoring");
            Try("Can't restore file: ", () => Files.Move($"{Updates}/{backup}", $"{Updates}/{backup[..^BackupExtension.Length]}"));
        }
    }

    private static void Install(IReadOnlyList<string> before)
    {
        IReadOnlyList<string> files = Files.Names(TEMP_DIR_PATH, "*");

        // The lists of levels are written anew from the installed levels.
        foreach (string old in before.Where(name => files.Contains(name) || LevelsMeta.IsUpdatedTable(name)))
        {
            Files.Copy($"{Updates}/{old}", $"{Updates}/{old}{BackupExtension}");
        }
        foreach (string file in files)
        {
            Files.Copy($"{TEMP_DIR_PATH}/{file}", $"{Updates}/{file}");
            Log.Info($"UpdatesManager: Apply update: {file}");
        }
        LevelsMeta.ParseLevelMetaAndGenerateConfigForUpdate();
    }

    private static void RefreshCaches() => UserManagerInitializer.ReloadAll();

    private static void RemoveBackups()
    {
        foreach (string backup in Files.Names(Updates, "*" + BackupExtension))
        {
            Try("Can't delete file: ", () => Files.Delete($"{Updates}/{backup}"));
        }
    }

    private static void DeleteTempDir() => Try("Can't delete folder: ", static () => Files.DeleteFolder(TEMP_DIR_PATH));

    private static void Try(string trouble, Action change)
    {
        try
        {
            change();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning(trouble + error.Message, nameof(UpdatesManager));
        }
    }

    private void Restore(IReadOnlyList<string> before)
    {
        CheckIntegrity();
        foreach (string added in Files.Names(Updates, "*").Except(before))
        {
            Try("Can't delete file: ", () => Files.Delete($"{Updates}/{added}"));
        }
    }
}
