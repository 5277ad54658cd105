namespace TavinWendle;

public enum HelicopterState
{
    Unknown = 0,
    None = 1,
    Active = 2,
    ActiveAfterSleep = 3,
    Sleep = 4,
    Hand = 5,
    Animation = 6,
}

/// <summary>John as a piece: asleep while his balloon fills, awake when he can be used, hanging from the hand while dragged.</summary>
public sealed partial class Helicopter : Component
{
    private const int OrderOfHand = 8;
    private const float SecondsBeforeJump = 0.3f;
    private const float SecondsBeforeHiding = 0.1f;
    private const float SecondsBetweenJumps = 10;
    private const float ScaleWhenTaken = 0.5f;
    private const float ScaleInHand = 0.8f;
    private const float SecondsToGrow = 0.3f;

    private HelicopterState m_state;
    private HelicopterState m_animationState;
    private SceneObject? m_currentZzzParticle;
    private bool m_isDragInProgress;
    private Vector3 m_scaleAtHome;
    private Tween? m_growing;

    [Required, Doc("Moves him.")]
    public Animator? Animator { get; set; }

    [Required, Doc("Shown while he sleeps.")]
    public SceneObject? SleepHost { get; set; }

    [Required, Doc("Shown while he can be used.")]
    public SceneObject? ActiveHost { get; set; }

    [Required, Doc("Shown while he is dragged.")]
    public SceneObject? HandHost { get; set; }

    [Doc("Rises from him while he sleeps.")]
    public SceneObject? ZzzParticle { get; set; }

    [Doc("Where that begins.")]
    public SceneObject? ZzzParticleSpawn { get; set; }

    [Doc("Flashes when he wakes.")]
    public SceneObject? SplashParticle { get; set; }

    [Doc("Where that begins.")]
    public SceneObject? SplashParticleSpawn { get; set; }

    public HelicopterState GetState() => m_state;

    public void SetState(HelicopterState state)
    {
        if (state == m_state)
        {
            return;
        }
        if (m_state == HelicopterState.Hand)
        {
            m_growing!.Kill();
            Host.Scale = m_scaleAtHome;
        }
        m_state = state;
        ChangeState();
    }

    public void ChangeState()
    {
        ShowLook();
        switch (m_state)
        {
            case HelicopterState.None:
                CascadeOpacity.AnimateSpritesAndUi(SleepHost, 0, 0, null, Ease.Linear);
                break;
            case HelicopterState.Active:
                MovePad(HelipadAnimationState.Show);
                Animator?.SetTrigger("Active");
                break;
            case HelicopterState.ActiveAfterSleep:
                MovePad(HelipadAnimationState.Show);
                Animator?.SetTrigger("ActiveAfterSleep");
                Tweens.After(SecondsBeforeJump, static () => MovePad(HelipadAnimationState.Jump));
                break;
            case HelicopterState.Sleep:
                MovePad(HelipadAnimationState.Hide);
                Animator?.SetTrigger("Sleep");
                Tweens.After(SecondsBeforeHiding, static () => MovePad(HelipadAnimationState.Hide));
                break;
            case HelicopterState.Hand:
                m_scaleAtHome = Host.Scale;
                Host.Scale = new Vector3(ScaleWhenTaken);
                m_growing = Host.ScaleTo(ScaleInHand, SecondsToGrow).Ease(Ease.InQuad);
                break;
            default:
                throw new ArgumentOutOfRangeException(nameof(HelicopterState), m_state, "this state shows nothing");
        }
    }

    /// <summary>A small movement now and then.</summary>
    public void StartActive_2_State()
    {
        if (m_state == HelicopterState.Active && Animator is { IsReady: true })
        {
            Animator.SetTrigger("Active2");
        }
        Later(RandomUtils.FloatRange(10, 30), StartActive_2_State);
    }

    public void StartFlashParticle() => Place(SplashParticle, SplashParticleSpawn);

    public void StartZZZ()
    {
        if (m_currentZzzParticle is null)
        {
            m_currentZzzParticle = Place(ZzzParticle, ZzzParticleSpawn);
            return;
        }
        m_currentZzzParticle.Active = false;
        m_currentZzzParticle.Active = true;
    }

    /// <summary>Lets the pad jump, at most once in ten seconds.</summary>
    public void StartJumpAnimation()
    {
        if (m_state == HelicopterState.Active && m_animationState != HelicopterState.Animation)
        {
            m_animationState = HelicopterState.Animation;
            MovePad(HelipadAnimationState.Jump);
            Later(SecondsBetweenJumps, () => m_animationState = HelicopterState.Unknown);
        }
    }

    public void SetActiveHost(HelicopterState state)
    {
        Scene.Find<Helipad>()?.SetToggle(true, true);
        m_state = state;
        ChangeState();
    }

    protected override void OnStarted()
    {
        Animator?.Speed = RandomUtils.FloatRange(0.9f, 1);
        Later(RandomUtils.FloatRange(5, 20), StartActive_2_State);
    }

    private void ShowLook()
    {
        ActiveHost?.Active = m_state is not (HelicopterState.ActiveAfterSleep or HelicopterState.Hand or HelicopterState.Sleep or HelicopterState.None);
        if (m_state == HelicopterState.ActiveAfterSleep)
        {
            return;
        }
        SleepHost?.Active = m_state == HelicopterState.Sleep;
        HandHost?.Active = m_state == HelicopterState.Hand;
        if (m_state == HelicopterState.Hand && HandHost?.Find<SpriteRenderer>() is { } hand)
        {
            hand.Alpha = 1;
            hand.Order = OrderOfHand;
        }
    }

    private static SceneObject? Place(SceneObject? template, SceneObject? where)
    {
        SceneObject? effect = template?.Copy(where);
        effect?.LocalPosition = Vector3.Zero;
        return effect;
    }

    private static void MovePad(HelipadAnimationState state) =>
        EventDispatcher.Instance.Raise(new ChangeHelipadAnimationState { State = state });
}
