namespace TavinWendle;

/// <summary>The button over an object of the map, or over the hero, that leads on with a story. It makes room while the object speaks.</summary>
[ContentName("Mark")]
public sealed class MapObjectQuestButton : QuestStatePart
{
    private const string PrefabName = "QuestButton";

    private static readonly Vector3 s_outOfSight = new(100000, 100000, 0);

    private readonly string m_fadeId = UniqueAnimationId.Get();
    private readonly string m_highlightId = UniqueAnimationId.Get();
    private bool m_isVisible = true;
    private bool m_isHighlighted;
    private Vector3? m_ownPlace;

    [Doc("The button. Without one it gets the usual one."), ContentName("questButton")]
    public Button Button { get; set; } = null!;

    [Doc("Shines behind it while it pulses."), ContentName("questGlow")]
    public SceneObject? Glow { get; set; }

    [Doc("Come and go with it.")]
    public List<Button> AdditionalButtons { get; set; } = [];

    [Doc("The button stands here. Without it, over the object itself."), ContentName("buttonPoint")]
    public SceneObject? ShowPoint { get; set; }

    [Doc("It stands over the hero instead.")]
    public bool ShowAboveTavin { get; set; }

    [Doc("The states in which it pulses, by their short names."), ContentName("pulse")]
    public List<string> PulsingStates { get; set; } = [];

    public List<FsmState> StatesToShow => AffectedStates;

    public List<FsmState> StatesToHighlight => OwnStates(PulsingStates);

    /// <summary>The object's state wants it seen. A map that opens hides all others only a moment later.</summary>
    public bool IsWanted => StatesToShow.Contains(CurrentState);

    private FsmState CurrentState => GetComponent<FsmObject>()!.CurrentState;

    /// <summary>Shows or hides the button, as the object's state says.</summary>
    public void UpdateState() => ToggleVisibility(IsWanted);

    public void SnapToShowPoint()
    {
        if (ShowPoint.Exists())
        {
            Button.Host.Position = ShowPoint.Position;
        }
        else if (m_ownPlace is { } place)
        {
            Button.Host.LocalPosition = place;
        }
        AdditionalButtons.ForEach(static one => one.Host.Active = true);
    }

    public void ToggleVisibility(bool isVisible, float appearSeconds = 0.5f)
    {
        const float VanishSeconds = 0.1f;
        if (isVisible || m_isVisible)
        {
            // Otherwise it is out of sight, and must not be tapped by mistake.
            SnapToShowPoint();
        }
        if (isVisible != m_isVisible)
        {
            Tweens.Kill(m_fadeId);
            Tween fade = Button.GetComponent<Image>()!.FadeTo(isVisible ? 1 : 0, isVisible ? appearSeconds : VanishSeconds).Id(m_fadeId);
            if (!isVisible)
            {
                fade.OnEnd(Park);
            }
        }
        m_isVisible = isVisible;
        AdditionalButtons.ForEach(one => one.Host.Active = isVisible);
        ToggleHighlightAnimation(isVisible && StatesToHighlight.Contains(CurrentState));
    }

    /// <summary>Pulses, with a glow behind it.</summary>
    public void ToggleHighlightAnimation(bool isEnabled)
    {
        Glow.OrNone()?.Active = isEnabled;
        if (isEnabled == m_isHighlighted)
        {
            return;
        }
        if (!isEnabled)
        {
            Tweens.Complete(m_highlightId);
            return;
        }
        const float Rest = 2;
        SceneObject marker = Button.Host;
        m_isHighlighted = true;
        Tweens.Sequence(m_highlightId)
            .Then(marker.ScaleTo(0.95f, 0.1f)).Then(marker.ScaleTo(1.1f, 1.1f).Ease(Ease.OutElastic)).Delay(Rest)
            .Loops(int.MaxValue)
            .OnEnd(() =>
            {
                m_isHighlighted = false;
                marker.Scale = Vector3.One;
            });
    }

    protected override void OnCreated()
    {
        this.Hear<ToggleMapDialogEvent>(OnToggleMapDialog);
        if (Button is null)
        {
            SceneObject made = Library.Current.Template(PrefabName)!.Copy(Host);
            Button = made.Find<Button>()!;
            Glow = made.Find("glow");
        }
        foreach (Button one in (Button[])[Button, .. AdditionalButtons])
        {
            one.Clicked.Add(Lead);
        }
    }

    protected override void OnStarted()
    {
        if (ShowAboveTavin)
        {
            ShowPoint = MapController.Instance?.PlayerAvatar.DialogPoint;
        }
        SnapToShowPoint();
    }

    protected override void OnDestroyed() => ToggleHighlightAnimation(false);

    /// <summary>What the state has to say, or else the levels that it waits for, or what the road needs before.</summary>
    private void Lead()
    {
        if (GetComponent<MapFsmObject>() is not { } story)
        {
            return;
        }
        story.OnClick();
        if (story.Words is null && !story.ShowNeeds(null))
        {
            WayOn.Before(GetComponent<FsmObject>()!)?.Go();
        }
    }

    private void OnToggleMapDialog(ToggleMapDialogEvent e)
    {
        if (e.Owner != Host)
        {
            return;
        }
        if (e.IsDialogVisible)
        {
            ToggleVisibility(false);
        }
        else if (IsWanted)
        {
            ToggleVisibility(true);
        }
    }

    private void Park()
    {
        ToggleHighlightAnimation(false);
        m_ownPlace ??= Button.Host.LocalPosition;
        Button.Host.Position = s_outOfSight;
    }
}
