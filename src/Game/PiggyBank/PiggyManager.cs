namespace TavinWendle;

/// <summary>Where the piggy bank's manager is registered.</summary>
public sealed class PiggyService : ZQService<PiggyService, PiggyManager>
{
    public static PiggyManager? Current => Instance.Manager;
}

/// <summary>How far the challenge is.</summary>
public enum PiggyStateType
{
    None = 0,
    Ready = 1,
    InProgress = 2,
    Win = 3,
    Failed = 4,
    Completed = 5,
}

/// <summary>The piggy-bank challenge.</summary>
public sealed class PiggyManager
{
    public PiggyStateType PiggyState { get; set; }

    /// <summary>The player has won a level elsewhere meanwhile.</summary>
    public bool IsPiggySkipped { get; set; }

    public bool IsPiggyReady => false;

    public bool IsFirstPiggyReady => false;

    /// <summary>The countdown, if one runs.</summary>
    public BaseTimer? GetTimer() => null;

    /// <summary>Begins anew from the progress.</summary>
    public void Reinit()
    {
    }

    /// <summary>Loads the present challenge, or chooses one.</summary>
    public void Create()
    {
    }

    public void TimerPause()
    {
    }

    public void TimerResume()
    {
    }

    /// <summary>The level lies in this world, in the run of levels that the piggy bank counts.</summary>
    public bool LevelIsContains(string levelId) => false;

    public void CreateDialog()
    {
    }

    public void CreateDialogIfRewardNotClaim()
    {
    }

    public void CheckStates()
    {
    }
}
