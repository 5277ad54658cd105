namespace TavinWendle;

/// <summary>The chest of the seventh day.</summary>
public sealed class DailyBonusLastItem : DailyBonusItem
{
    [Required, Doc("The chest.")]
    public RewardBoxViewController RewardBox { get; set; } = null!;

    [Doc("Guards the chest until its day has come.")]
    public SceneObject? Asleep { get; set; }

    [Doc("The same guard, awake.")]
    public SceneObject? Awake { get; set; }

    public override void Init(DialogDailyBonus dialogDailyBonus, DailyBonusData data, DailyBonusItemMode mode, bool isLastDay)
    {
        base.Init(dialogDailyBonus, data, mode, isLastDay);
        bool isToday = mode == DailyBonusItemMode.Active;
        if (isToday)
        {
            RewardBox.Init(data.Rewards);
        }
        Asleep?.Active = !isToday;
        Awake?.Active = isToday;
        // People are drawn in the world, so they must be told how far up the dialog lies.
        (isToday ? Awake : Asleep)?.GetComponent<SortingLayerOffsetRootCanvas>()?.Process();
    }

    /// <summary>The chest books what is in it when it opens, which is at once.</summary>
    public override void Pay()
    {
        RewardBox.Host.SetParent(Dialog.DialogCanvas.Host, keepPlace: true);
        RewardBox.Open(Dialog.OnCloseDialog, 0, "daily_reward");
    }

    public override void ProvideReward()
    {
        Dialog.FadeOut();
        Awake?.Active = false;
    }

    protected override void DecorationNormal()
    {
        SetDayHeaderText();
        Button?.Host.Active = false;
        Shine?.Host.Active = false;
    }

    protected override void Activate()
    {
        StartShineAnimation();
        StartBulbAnimation();
    }

    protected override void SetIcon()
    {
    }

    protected override void SetMultiplier()
    {
    }
}
