namespace TavinWendle;

/// <summary>The energy of an event level. When it runs low, a bubble warns, and the next one leads to where there is more.</summary>
public class InfiniteGameEnergyMissionView : MissionView
{
    private const string EnergyIcon = "iconInfiniteGameEnergy";
    private const int EnoughEnergy = 6;

    private bool m_isBubbleHide;

    [Required, Doc("The energy.")]
    public ImageLoader Icon { get; set; } = null!;

    [Required, Doc("Warns.")]
    public SceneObject BubbleWarningAnchor { get; set; } = null!;

    [Required, Doc("Leads to the map.")]
    public SceneObject BubbleSaleAnchor { get; set; } = null!;

    [Required, Doc("Holds both bubbles.")]
    public SceneObject ParentRootBubble { get; set; } = null!;

    public override void InitView(Mission? mission)
    {
        Icon.TexturePath = EnergyIcon;
        BubbleWarningAnchor.Active = false;
        BubbleSaleAnchor.Active = false;
        ParentRootBubble.SetParent(Host.Parent, keepPlace: true);
    }

    public override void UpdateView(Mission? mission)
    {
        if (mission?.CurrentValue >= EnoughEnergy)
        {
            m_isBubbleHide = false;
            ToggleBubble(BubbleWarningAnchor, false);
            return;
        }
        _ = SpecialEventsLevelsSelector.IsEnergyInCurrentWorld(out int world);
        if (MapUtils.GetMapInfo(world) is not null && !BubbleSaleAnchor.Active && !m_isBubbleHide)
        {
            ToggleBubble(BubbleWarningAnchor, true);
        }
    }

    /// <summary>The first tap asks for more, the second one has heard enough.</summary>
    public virtual void OnTapBubble()
    {
        if (m_isBubbleHide)
        {
            return;
        }
        bool isWarned = BubbleWarningAnchor.Active;
        m_isBubbleHide = !isWarned;
        ToggleBubble(BubbleWarningAnchor, false);
        ToggleBubble(BubbleSaleAnchor, isWarned);
    }

    public virtual void GetEnergyOnMap()
    {
        GameSoundManager.PlayButtonClickEffect();
        OnTapBubble();
        ScenesManager.Instance.LoadScene(
            ScenesManager.Instance.GetCurrentMapScene(), new() { [GlobalParams.Tags] = new List<string> { SpecialLevelsHighlighter.EnergyTag } });
    }

    protected override void OnEnabled() => this.HearWhileOn<LogicStepStartEvent>(OnLogicStepStartEventHandler);

    protected override void OnFrame()
    {
        if (BubbleWarningAnchor.Active && DialogsController.Instance.GetCountDialogs() > 0)
        {
            BubbleWarningAnchor.Active = false;
        }
    }

    protected virtual void OnLogicStepStartEventHandler(LogicStepStartEvent e)
    {
        if (BubbleSaleAnchor.Active)
        {
            OnTapBubble();
        }
    }

    protected virtual void ToggleBubble(SceneObject bubble, bool state)
    {
        if (bubble.Active == state)
        {
            return;
        }
        GameSoundManager.PlayPoupsEffect();
        Tweens.Kill(bubble);
        if (state)
        {
            bubble.Active = true;
            bubble.Scale = Vector3.Zero;
            bubble.ScaleTo(1, 0.8f).Ease(Ease.OutBack);
        }
        else
        {
            bubble.ScaleTo(0, 0.4f).Ease(Ease.InBack).OnEnd(() => bubble.Active = false);
        }
    }
}
