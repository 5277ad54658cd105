/*
 * Sends one word, the name of a parameter or a state, to the animator of the target. The base
 * class finds the animator and warns about what is missing, while each kind supplies the word
 * through Word and the call through Tell. FindFault uses the same search and the same word ahead
 * of time, and compares the word with the names from Known. A new kind must keep Word, Known and
 * Tell about the same name, or the check and the play will disagree.
 */
namespace TavinWendle;

/// <summary>Tells the figure's animator something: the first one on the object or below it, switched off or not.</summary>
public abstract class AnimatorFigureAction : AnimatorActionWithTarget
{
    /// <summary>The word that the animator gets.</summary>
    private protected abstract string Word { get; }

    /// <summary>What to call it when it is missing.</summary>
    private protected abstract string WordName { get; }

    public override void DoAction()
    {
        // An empty word only warns; the search goes on and the animator is still told.
        if (Word.Length == 0)
        {
            Warn($"mission {WordName}");
        }
        // Inactive ones count too, so a figure can be prepared before it is switched on. FindFault
        // must search the same way to judge the same animator.
        if (Target.OrNone()?.Find<Animator>(inactive: true) is { } animator)
        {
            Tell(animator);
        }
        else
        {
            Warn("mission animator!");
        }
    }

    /// <summary>What to tell whoever wrote the action.</summary>
    internal string? FindFault() => Target?.Find<Animator>(inactive: true)?.Machine is not { } machine
        ? $"\"{Target?.Name}\" has no animator"
        : Known(machine) is var known && known.Contains(Word) ? null : $"the animator of \"{Target!.Name}\" knows no \"{Word}\"{Nearest.Hint(Word, known)}";

    /// <summary>
    /// Names alone are compared, not kinds: the name of a bool also passes for a trigger. A kind
    /// whose word isn't a parameter must override this.
    /// </summary>
    private protected virtual IEnumerable<string> Known(AnimatorMachine machine) => machine.Parameters;

    private protected abstract void Tell(Animator animator);
}

/// <summary>Sets a yes or no of the figure.</summary>
[ContentName("Bool", Inside = typeof(AnimatorScenario))]
public sealed class AnimatorSetBoolAction : AnimatorFigureAction
{
    [Doc("Its name in the animator."), ContentName("name")]
    public string BoolParameterName { get; set; } = "";

    [Doc("Yes or no."), ContentName("value")]
    public bool BoolValue { get; set; }

    private protected override string Word => BoolParameterName;

    /// <summary>
    /// Goes into the warning about an empty word, to show which setting is blank.
    /// </summary>
    private protected override string WordName => "boolParameterName";

    public override string GetActionString() => $"[Animator(Bool):{BoolParameterName}->{BoolValue}] -> {TargetName}";

    /// <summary>
    /// The value stays in the animator until something sets it again, so a scenario needs a second
    /// action to undo it.
    /// </summary>
    private protected override void Tell(Animator animator) => animator.Set(BoolParameterName, BoolValue);
}

/// <summary>Makes the figure do something that its animator knows by a trigger.</summary>
[ContentName("Trigger", Inside = typeof(AnimatorScenario))]
public sealed class AnimatorSetTrigerAction : AnimatorFigureAction
{
    [Doc("Its name in the animator."), ContentName("trigger")]
    public string TriggerName { get; set; } = "";

    private protected override string Word => TriggerName;

    private protected override string WordName => "trigerName";

    public override string GetActionString() => $"[Animator(Trigger):{TriggerName}] -> {TargetName}";

    private protected override void Tell(Animator animator) => animator.SetTrigger(TriggerName);
}

/// <summary>Puts the figure into a state of its animator at once.</summary>
[ContentName("Play", Inside = typeof(AnimatorScenario))]
public sealed class AnimatorForcePlayByNameAction : AnimatorFigureAction
{
    [Doc("Its name in the animator."), ContentName("state")]
    public string AnimatorStateName { get; set; } = "";

    [Doc("The layer of the animator."), ContentName("layer")]
    public int AnimatorLayerIndex { get; set; }

    [Doc("The share of its clip at which it begins."), ContentName("from")]
    public float AnimatorNormalizedTime { get; set; }

    [Doc("How fast the figure moves from now on.")]
    public float Speed { get; set; } = 1;

    private protected override string Word => AnimatorStateName;

    private protected override string WordName => "animatorStateName";

    public override string GetActionString() =>
        $"[Animator(Play):{(AnimatorStateName.Length > 0 ? AnimatorStateName : "NULL")}] -> {TargetName}";

    /// <summary>
    /// States belong to a layer, so only those of the chosen one count: a state of layer 0 is
    /// reported as unknown when the action names layer 1. The index must be one that the machine
    /// has.
    /// </summary>
    private protected override IEnumerable<string> Known(AnimatorMachine machine) => machine.Layers[AnimatorLayerIndex].States.Select(static one => one.Name);

    private protected override void Tell(Animator animator)
    {
        // Spaces around the name are dropped for playing, while the check compares the name as
        // written.
        animator.Play(AnimatorStateName.Trim(), AnimatorLayerIndex, AnimatorNormalizedTime);
        // Belongs to the whole animator, not to this state, so later states keep the speed too.
        animator.Speed = Speed;
    }
}
