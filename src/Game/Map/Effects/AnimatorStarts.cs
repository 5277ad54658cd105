namespace TavinWendle;

/// <summary>Asks the animator beside it for something, when the object appears for the first time or each time.</summary>
public abstract class AnimatorRequest : Component
{
    private bool m_isUsed;

    [Doc("Only once.")]
    public bool Once { get; set; } = true;

    [Doc("When the object has just been made.")]
    public bool OnStart { get; set; }

    [Doc("When the object is switched on.")]
    public bool OnEnable { get; set; }

    [Doc("Seconds before it.")]
    public float Delay { get; set; }

    private protected abstract string Word { get; }

    public void DoIt()
    {
        if (Word.Length == 0 || (m_isUsed && Once) || GetComponent<Animator>() is not { } animator)
        {
            return;
        }
        if (Delay > 0)
        {
            Later(Delay, () => CarryOut(animator));
        }
        else
        {
            CarryOut(animator);
        }
    }

    private protected abstract void Ask(Animator animator);

    protected override void OnEnabled()
    {
        if (OnEnable)
        {
            DoIt();
        }
    }

    protected override void OnStarted()
    {
        if (OnStart)
        {
            DoIt();
        }
    }

    private void CarryOut(Animator animator)
    {
        Ask(animator);
        m_isUsed = true;
    }
}

/// <summary>Plays a state of the animator.</summary>
public sealed class AnimatorPlayClip : AnimatorRequest
{
    [Doc("The state.")]
    public string ClipName { get; set; } = "";

    [Doc("Seconds of it that are left out.")]
    public float Offset { get; set; }

    private protected override string Word => ClipName;

    private protected override void Ask(Animator animator)
    {
        animator.Play(ClipName);
        animator.Advance(Offset);
    }
}

/// <summary>Fires a trigger of the animator.</summary>
public sealed class SetAnimatorTrigger : AnimatorRequest
{
    [Doc("The trigger.")]
    public string TriggerToSet { get; set; } = "";

    private protected override string Word => TriggerToSet;

    private protected override void Ask(Animator animator) => animator.SetTrigger(TriggerToSet);
}

/// <summary>Fires a trigger some time after the object was switched on, never at the same time as its neighbours.</summary>
public sealed class AnimatorTriggerDelayed : Component
{
    [Doc("Least seconds.")]
    public float DelayFrom { get; set; }

    [Doc("Most seconds.")]
    public float DelayTo { get; set; }

    [Doc("The trigger.")]
    public string TargetTrigger { get; set; } = "";

    protected override void OnEnabled() => Run(FireLater());

    private IEnumerable<Wait> FireLater()
    {
        yield return Wait.Seconds(RandomUtils.FloatRange(DelayFrom, DelayTo));
        GetComponent<Animator>()?.SetTrigger(TargetTrigger);
    }
}

/// <summary>Lets each copy of an object move at its own speed.</summary>
public sealed class AnimatorSpeedRandom : Component
{
    [Doc("Least speed.")]
    public float Min { get; set; }

    [Doc("Greatest speed.")]
    public float Max { get; set; }

    protected override void OnStarted() => GetComponent<Animator>()?.Speed = RandomUtils.FloatRange(Min, Max);
}

/// <summary>Lets copies of an object begin their movement at different places.</summary>
public sealed class AnimationStartOffset : Component
{
    [Doc("Share of the clip, 0 to 1.")]
    public float Offset { get; set; }

    [Doc("Any share instead.")]
    public bool Random { get; set; }

    protected override void OnStarted()
    {
        if (GetComponent<Animator>() is { } animator)
        {
            animator.Play(animator.StateOf(), at: Random ? RandomUtils.FloatRange(0, 1) : Offset);
        }
    }
}

/// <summary>Operations for clips: they switch the yes or no of an animator.</summary>
public sealed class AnimatorTool : Component
{
    public void SetParametrTrue(string name) => GetComponent<Animator>()!.Set(name, true);

    public void SetParametrFalse(string name) => GetComponent<Animator>()!.Set(name, false);
}
