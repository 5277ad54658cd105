using Backend;

namespace TavinWendle;

public enum ClientSupportState
{
    Unknown = 0,
    NoData = 1,
    Error = 2,
    StartMessage = 3,
    EndMessage = 4,
    Completed = 5,
    Cancelled = 6,
}

public delegate void CheckClientSupportCallback(bool isDialogShowed);

// Is this version of the game still welcome, and does somebody want to help this player?
public sealed partial class UpdatesManager
{
    /// <summary>Least seconds between two questions for the newest version.</summary>
    public static float FORCED_UPDATES_CHECK_TIME => Setting("ForcedUpdatesCheckTime");

    /// <summary>What the backend said last.</summary>
    public ForcedUpdateDef? PendingForcedUpdate { get; private set; }

    public ClientSupportState SupportState { get; set; }

    /// <summary>Asks whether the game itself must be updated.</summary>
    public void CheckForcedUpdate()
    {
    }

    /// <summary>A map shows an update that must be at once.</summary>
    public void OnMapSceneLoaded()
    {
    }

    /// <summary>Asks whether there is help for this player and offers it, in safe mode at the next quiet moment.</summary>
    public void CheckClientSupportEndShowDialogIfDataExists(
        bool safeMode, string userId, Action? onSupportDialogCancel, CheckClientSupportCallback? onComplete)
    {
    }
}
