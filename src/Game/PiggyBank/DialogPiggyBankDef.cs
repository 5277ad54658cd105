namespace TavinWendle;

/// <summary>What the dialog of the piggy bank shows.</summary>
public record struct DialogPiggyBankDef
{
    public List<int> Levels { get; set; }

    /// <summary>The last level that is won.</summary>
    public int CurrentLevel { get; set; }

    /// <summary>Where the player stood when the dialog was last open.</summary>
    public int CachedPrevLevel { get; set; }
    public float TimerPercent { get; set; }
    public BaseTimer? Timer { get; set; }
    public int CoinsAmount { get; set; }
    public PiggyTimerState TimerState { get; set; }
    public PiggyData? Piggy { get; set; }
    public string NextLevelId { get; set; }
    public PiggyStateType PiggyState { get; set; }

    public readonly bool IsCompleted => Levels.Count > 0 && CurrentLevel >= Levels[^1] && PiggyState == PiggyStateType.Win;

    public readonly bool IsFailed => PiggyState == PiggyStateType.Failed;

    /// <summary>How far the thieves are, 0 to 1.</summary>
    public readonly float GetTimerPercent() =>
        IsFailed ? 1 : Timer is null || Piggy is null ? 0 : 1 - (float)(Timer.GetTotalSeconds() / Piggy.Timer);
}
