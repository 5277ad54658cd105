using static TavinWendle.FsmStateArmy;
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>Two friends against sixty soldiers need help: the old gunner comes out of the forest, then the night watch, group by group.</summary>
public sealed class ArmyLogic : ObjectLogicType1<FsmStateArmy>
{
    private const string OwnLevel = "15";
    private const string SideLevel = "15-1";

    private ArmyGraphics ArmyGraphics => field ??= GetComponent<ArmyGraphics>()!;

    public override void ChangeState(bool isLoading, FsmTransition? transition)
    {
        if (FsmObject.CurrentState == WantResources && IsWon(OwnLevel))
        {
            UnlockLevel(SideLevel);
        }
        base.ChangeState(isLoading, transition);
    }

    /// <summary>While neighbours arrive, nobody looks elsewhere.</summary>
    public override void HighlightLevelsForCurrentStateIfExists(bool animated, bool noScroll)
    {
        if (!ArmyGraphics.IsWelcoming)
        {
            base.HighlightLevelsForCurrentStateIfExists(animated, noScroll);
        }
    }

    [Forces(nameof(CannonerBubble))]
    public void ShowCannonerBubble() => Next(CannonerBubble);

    [Forces(nameof(TavinQuestBubble))]
    public void OnCloseCannonerBubble() => Next(TavinQuestBubble);

    [Forces(nameof(WantResources))]
    public void OnTavinQuestBubbleCancel()
    {
        FreeRoad();
        Next(WantResources);
    }

    protected override void Show(FsmStateArmy state, bool animated) => ArmyGraphics.UpdateGraphics(state, animated);
}

/// <summary>The gunner has arrived, at the moment that his clip chooses.</summary>
public sealed class ArmyAnimationTriggers : Component
{
    public void ShowCannonerBubble() => Host.FindParent<ArmyLogic>()!.ShowCannonerBubble();
}

/// <summary>Neighbours who arrive together.</summary>
public sealed class ArmySoldiersGroup
{
    [Doc("From the first to the last.")]
    public List<Animator> Soldiers { get; set; } = [];
}

/// <summary>The camp between the toll tents and the road.</summary>
[Forces("SpawnCannoner>CannonerBubble"), Forces("Soldier3>HasResourses"), Forces("Rebuilding>Rebuilded")]
public sealed class ArmyGraphics : ObjectGraphics
{
    private const string LevelAfterwards = "17";

    private bool m_isBaked;
    private int m_welcomes;

    [Required, Doc("The old gunner.")]
    public TKSpriteRendererGroup CannonerHost { get; set; } = null!;

    [Doc("The night watch, group by group.")]
    public List<ArmySoldiersGroup> SoldiersGroups { get; set; } = [];

    [Required, Doc("The lights of the finished camp.")]
    public Animator Torches { get; set; } = null!;

    [Doc("Seconds that each neighbour comes later than the one before, counted up.")]
    public float DelayForSoldierSpawn { get; set; } = 0.2f;

    [Doc("Seconds until the next levels light up.")]
    public float DelayBeforeHlResources { get; set; } = 1.6f;

    [Doc("Seconds until the last group has settled.")]
    public float DelayAfterLastSoldier { get; set; } = 1.2f;

    [Doc("Seconds in which the torches are admired.")]
    public float DelayAfterTorches { get; set; } = 1.4f;

    /// <summary>A group is just arriving.</summary>
    public bool IsWelcoming => m_welcomes > 0;

    public void UpdateGraphics(FsmStateArmy state, bool animated)
    {
        UpdateSoldiers(state, animated);
        UpdateTorches(state, animated);
        if (state == SpawnCannoner && animated)
        {
            Play(SpawnGunner());
            return;
        }
        bool isHere = state is SpawnCannoner or CannonerBubble or TavinQuestBubble
            || (state == WantResources && (animated || !LevelsController.Instance.IsLevelUnlocked("15-1")));
        CannonerHost.Host.Active = isHere;
        if (isHere && !animated)
        {
            Trigger(CannonerHost.Host, "ShowInForest");
        }
    }

    public void ShowSoldier(int group, bool animated)
    {
        if (group >= SoldiersGroups.Count)
        {
            return;
        }
        if (animated)
        {
            GameSoundManager.PlayFlowersEffect();
            Perform(Arrive(SoldiersGroups[group]));
            return;
        }
        foreach (Animator soldier in SoldiersGroups[group].Soldiers)
        {
            soldier.Host.Active = true;
            soldier.SetTrigger("Idle");
        }
    }

    /// <summary>Neighbours don't breathe in step.</summary>
    public void UnsyncSoldiers(int group)
    {
        foreach (Animator soldier in SoldiersGroups[group].Soldiers)
        {
            soldier.Speed = RandomUtils.FloatRange(0.9f, 1.1f);
        }
    }

    /// <summary>Later the camp only stands there.</summary>
    public override void OnBatchStart(BatchStartEvent e)
    {
        m_isBaked = LevelsController.Instance.IsLevelUnlocked(LevelAfterwards);
        if (!m_isBaked)
        {
            return;
        }
        foreach (Animator soldier in SoldiersGroups.SelectMany(static group => group.Soldiers))
        {
            soldier.Enabled = false;
            soldier.Host.Active = true;
            Bake(soldier.Host.FindAll<Renderer>(inactive: true).Select(static part => part.Host));
        }
    }

    public override void OnBatchEnd(BatchEndEvent e)
    {
        base.OnBatchEnd(e);
        if (m_isBaked)
        {
            foreach (Animator soldier in SoldiersGroups.SelectMany(static group => group.Soldiers))
            {
                soldier.Host.Destroy();
            }
            SoldiersGroups = [];
        }
    }

    private void UpdateSoldiers(FsmStateArmy state, bool animated)
    {
        if (state < Soldier1)
        {
            return;
        }
        // The night watch camps there.
        KeepFriendsOff("15-1");
        int last = state - Soldier1;
        for (int group = 0; group < SoldiersGroups.Count && group <= last; group++)
        {
            bool isArriving = animated && group == last;
            ShowSoldier(group, isArriving);
            if (!isArriving)
            {
                UnsyncSoldiers(group);
            }
        }
        if (!animated)
        {
            return;
        }
        if (state <= Soldier3)
        {
            ScrollTo(Torches.Host, 0.5f);
        }
        if (state == Soldier3)
        {
            Play(Settle());
        }
        Perform(LightLevels());
    }

    private void UpdateTorches(FsmStateArmy state, bool animated)
    {
        if (state < Rebuilding)
        {
            return;
        }
        bool isNew = animated && state == Rebuilding;
        Torches.Host.Active = true;
        Torches.SetTrigger(isNew ? "Spawn" : "Idle");
        if (isNew)
        {
            Play(LightTorches());
        }
    }

    private IEnumerable<Wait> SpawnGunner()
    {
        const float Seconds = 1.02f;
        const float FadeSeconds = 0.4f;
        using (HoldInput())
        {
            CannonerHost.Host.Active = true;
            CannonerHost.Cache();
            CannonerHost.Alpha = 0;
            Tweens.To(CannonerHost, () => CannonerHost.Alpha, 1, FadeSeconds, float.Lerp, alpha => CannonerHost.Alpha = alpha);
            Trigger(CannonerHost.Host, "SpawnInForest");
            yield return ScrollTo(CannonerHost.Host, Seconds);
        }
        GetComponent<ArmyLogic>()!.ShowCannonerBubble();
    }

    private IEnumerable<Wait> Arrive(ArmySoldiersGroup group)
    {
        for (int i = 0; i < group.Soldiers.Count; i++)
        {
            yield return Wait.Seconds(i * DelayForSoldierSpawn);
            group.Soldiers[i].Host.Active = true;
            group.Soldiers[i].SetTrigger("Spawn");
        }
    }

    /// <summary>The last ones look for their places.</summary>
    private IEnumerable<Wait> Settle()
    {
        using (HoldInput())
        {
            yield return Wait.Seconds(DelayAfterLastSoldier);
        }
        Next(HasResourses);
    }

    /// <summary>After a moment for whoever has come.</summary>
    private IEnumerable<Wait> LightLevels()
    {
        using (HoldInput())
        using (Welcome())
        {
            yield return Wait.Seconds(DelayBeforeHlResources);
        }
        GetComponent<ArmyLogic>()!.HighlightLevelsForCurrentStateIfExists(animated: true, noScroll: false);
    }

    private IDisposable Welcome()
    {
        m_welcomes++;
        return UntilGone(() => m_welcomes--);
    }

    private IEnumerable<Wait> LightTorches()
    {
        using (HoldInput())
        {
            ScrollTo(Torches.Host, 0.3f, Ease.InOutCubic);
            yield return Wait.Seconds(DelayAfterTorches);
        }
        Next(Rebuilded);
    }
}
