namespace TavinWendle;

/// <summary>Where the piggy bank's manager is registered.</summary>
public sealed class PiggyService : ZQService<PiggyService, PiggyManager>
{
    public static PiggyManager? Current => Instance.Manager;
}

/// <summary>The piggy-bank challenge.</summary>
public sealed class PiggyManager
{
    public bool IsPiggyReady => false;

    public bool IsFirstPiggyReady => false;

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
