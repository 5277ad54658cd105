/*
 * Follows the goals of an energy level, step by step, and plays the handing over of the energy at
 * its end. When the pieces have spawned, Init decides whether the level pays energy, and the step
 * handlers do nothing unless it does. The start of a step notes the sums of the goals, and its end
 * compares them to decide on a drop and the filling of the bowl. ShowReward does not ask
 * IsCurrentEnergyLevel, so its caller must know that there is energy to show.
 */
namespace TavinWendle;

/// <summary>
/// On a level of the map that pays energy, a bowl beside the board fills with the goals. After the win it comes to the
/// middle, and what is in it becomes the player's.
/// </summary>
public class SpecialEventEnergyLevelViewController : Component
{
    private const CurrencyType Energy = CurrencyType.InfiniteGameEnergy;
    private const int ScoresForOneDrop = 3;

    private int m_totalMissionAmount;
    private int m_lastMissionValue;
    private int m_lastNoCollectMissionsValue;
    private int m_indexOfDropEnergy;
    /// <summary>
    /// Keeps the last amount above zero that IsEnergyLevel found, for CreateReward to show.
    /// </summary>
    private int m_cachedInfiniteEnergyReward;

    [Required, Doc("The bowl.")] public SceneObject EnergyPanel { get; set; } = null!;
    [Required, Doc("Fills it, by the number Blend from 0 to 1.")] public Animator EnergyPanelAnimator { get; set; } = null!;
    [Required, Doc("Template of what is won.")] public SceneObject DefaultRewardBoxItem { get; set; } = null!;
    [Required, Doc("Shows where the bowl was.")] public SceneObject FlashEffect { get; set; } = null!;
    [Required, Doc("Counts the energy.")] public ResourceItem CurrentResourceItem { get; set; } = null!;

    public bool IsCurrentEnergyLevel { get; private set; }

    private static List<Mission> CountedGoals => GameManager.Instance.MissionController.GetAllMissionsWithFilter([nameof(MissionName.MovesLimit)]);

    /// <summary>After the praise, and before the coins rain.</summary>
    public virtual void ShowReward()
    {
        const float SecondsBeforeFlight = 0.5f;
        const float FlightSeconds = 1;
        const float SecondsBeforeBurst = 0.5f;
        const float SecondsOfBurst = 2;
        Vector3 middle = Camera.Main.Host.Position with { Z = EnergyPanel.Position.Z };
        // Filled by one step of the sequence and read by a later one, so CreateReward has to stay
        // before Burst.
        RewardBoxItem? reward = null;
        GameSoundManager.PlaySound("char_appear", delay: 0.5f);
        // The flight and the growing both begin at 0.5 seconds. The reward appears at 1.5, bursts
        // at 2, and the win dialog opens at 4.
        Tweens.Sequence(this)
            .Delay(SecondsBeforeFlight)
            .Then(EnergyPanel.MoveTo(middle, FlightSeconds).Ease(Ease.InOutSine))
            .At(SecondsBeforeFlight, EnergyPanel.ScaleTo(new Vector3(2, 2, 1), FlightSeconds).Ease(Ease.InOutSine))
            .Then(() => reward = CreateReward())
            .Delay(SecondsBeforeBurst)
            .Then(() => Burst(reward!))
            .Delay(SecondsOfBurst)
            .OnEnd(static () => WinSceneDialog.CreateAndShow());
    }

    protected override void OnEnabled()
    {
        this.HearWhileOn<SpawnPiecesAnimationEnd>(OnSpawnPiecesAnimationEnd);
        this.HearWhileOn<LogicStepStartEvent>(OnLogicStepStartEventHandler);
        this.HearWhileOn<LogicStepFinalEvent>(OnLogicStepFinalEventHandler);
    }

    /// <summary>
    /// Hidden until the pieces have spawned and Init knows what level this is.
    /// </summary>
    protected override void OnStarted() => EnergyPanel.Active = false;

    protected virtual void OnLogicStepStartEventHandler(LogicStepStartEvent e)
    {
        if (IsCurrentEnergyLevel)
        {
            List<Mission> goals = CountedGoals;
            // The end of the step divides by this total, while the two sums below are what it
            // compares with.
            m_totalMissionAmount = goals.Sum(static goal => goal.TargetValue);
            m_lastMissionValue = goals.Sum(static goal => goal.CurrentValue);
            m_lastNoCollectMissionsValue = SumWithoutScore(goals);
        }
    }

    /// <summary>What brings a goal on always sends a drop; points alone only now and then.</summary>
    protected virtual void OnLogicStepFinalEventHandler(LogicStepFinalEvent e)
    {
        if (!IsCurrentEnergyLevel)
        {
            return;
        }
        List<Mission> goals = CountedGoals;
        int now = goals.Sum(static goal => goal.CurrentValue);
        if (now == m_lastMissionValue)
        {
            return;
        }
        // The counter moves on just when nothing but the score has changed, since the first test
        // otherwise settles it. Of such steps the first sends a drop (0 % 3 is 0), the next two do
        // not, and the fourth does.
        if (SumWithoutScore(goals) != m_lastNoCollectMissionsValue || m_indexOfDropEnergy++ % ScoresForOneDrop == 0)
        {
            OnMissionsChange(now, m_totalMissionAmount, e.CurrentLogicProcessor.CurrentStepDropPoint);
        }
    }

    protected virtual void OnMissionsChange(int currentValue, int totalValue, CellPoint targetPoint)
    {
        // The drop carries an amount of 0 and is there for the eye; the real sum is shown by
        // CreateReward.
        GameManager.Instance.GameBoardRenderer.BonusEmmiter?.DropBonus(
            targetPoint, [new BonusDef { CurrencyType = CurrencyType.InfiniteGameEnergyFake, Amount = 0, Virtual = true, Cargo = false }]);
        // The cast keeps the fraction: 6 of 24 gives 0.25, where whole numbers would give 0. The
        // bowl moves together with a drop, so a step without one shows up at the next.
        EnergyPanelAnimator.Set("Blend", currentValue / (float)totalValue);
    }

    protected virtual void Init()
    {
        IsCurrentEnergyLevel = IsEnergyLevel();
        EnergyPanel.Active = IsCurrentEnergyLevel;
        CurrentResourceItem.IsMainPanel = IsCurrentEnergyLevel;
    }

    protected virtual bool IsEnergyLevel()
    {
        // No board or no level means no energy, and the remembered amount is left alone.
        if (GameManager.Instance.GameBoard.OrNone()?.Level.LevelConfig is not { } level)
        {
            return false;
        }
        // If no price is energy, Find answers an empty Price, whose amount is 0.
        int energy = LevelsController.Instance.GetRewardForLevel(level.Id, level.Stage).Find(static price => price.Currency == Energy).Amount;
        // A 0 does not wipe out what was found before: after 15 and then 0 it is still 15.
        m_cachedInfiniteEnergyReward = energy > 0 ? energy : m_cachedInfiniteEnergyReward;
        return energy > 0;
    }

    private void OnSpawnPiecesAnimationEnd(SpawnPiecesAnimationEnd e) => Init();

    /// <summary>
    /// Leaves the score out, so a change in this sum means that some other goal has moved.
    /// </summary>
    private static int SumWithoutScore(List<Mission> goals) =>
        goals.Where(static goal => goal.MissionType != MissionName.Score).Sum(static goal => goal.CurrentValue);

    private RewardBoxItem CreateReward()
    {
        CurrentResourceItem.IsMainPanel = false;
        SceneObject thing = DefaultRewardBoxItem.Copy(Host.Parent);
        thing.Active = true;
        // The bowl has reached the middle by now, so the reward appears over it.
        thing.Position = EnergyPanel.Position;
        thing.Scale = Vector3.One;
        RewardBoxItem item = thing.Find<RewardBoxItem>()!;
        item.Init(Energy, m_cachedInfiniteEnergyReward);
        EventDispatcher.Instance.Raise(new UpdateAccordanceWithMapDefForUiEvent { ItemType = Energy, RewardValue = m_cachedInfiniteEnergyReward });
        return item;
    }

    private void Burst(RewardBoxItem reward)
    {
        // The flash takes over the bowl's place in the same moment as the bowl vanishes.
        FlashEffect.Position = EnergyPanel.Position;
        FlashEffect.Active = true;
        EnergyPanel.Active = false;
        reward.Apply();
        GameSoundManager.PlaySound("buy_bonus");
    }
}
