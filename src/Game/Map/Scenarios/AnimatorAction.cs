using System.Globalization;

namespace TavinWendle;

/// <summary>One thing that happens in a scenario, at its time.</summary>
public abstract class AnimatorAction : Component
{
    /// <summary>The action's number in the scenario, for tools.</summary>
    public int Id { get; set; }

    [Doc("Seconds after the start of the scenario."), ContentName("at")]
    public float Delay { get; set; }

    [Doc("Also done once when the map begins, so that the scene looks right before anything plays."), ContentName("first")]
    public bool DefaultAction { get; set; }

    public string Uid => $"scenarioObject_{Id}";

    /// <summary>What the action is about.</summary>
    public abstract SceneObject? GetScenarioObject();

    public abstract void SetScenarioObject(SceneObject? thing);

    public virtual void DoAction()
    {
    }

    /// <summary>A line for people who look at the timeline.</summary>
    public virtual string GetActionString() => "[Default]";

    public override string ToString() =>
        string.Create(CultureInfo.InvariantCulture, $"[AnimatorAction({GetType().Name}): Uid={Id}, Delay={Delay}]");
}

/// <summary>Does something with one object. Kinds that move the camera or play a sound need none.</summary>
public abstract class AnimatorActionWithTarget : AnimatorAction
{
    [Doc("To whom it happens.")]
    public SceneObject? Target { get; set; }

    protected string TargetName => NameOf(Target, "NULL");

    public override SceneObject? GetScenarioObject() => Target;

    public override void SetScenarioObject(SceneObject? thing) => Target = thing;

    public override string GetActionString() => $"[Target] -> target:{TargetName}";

    protected static string NameOf(SceneObject? thing, string none) => thing.OrNone()?.Name ?? none;

    private protected void Warn(string text) => Log.Warning($"[AnimatorScenario]: {text}", Host.Path);
}

/// <summary>Does nothing. As the last action it gives the scenario its length.</summary>
[ContentName("Wait", Inside = typeof(AnimatorScenario))]
public sealed class AnimatorNopAction : AnimatorActionWithTarget
{
    public override string GetActionString() => "[NOP]";
}

/// <summary>Switches the object on or off.</summary>
[ContentName("Active", Inside = typeof(AnimatorScenario))]
public sealed class AnimatorGameObjectSetActiveAction : AnimatorActionWithTarget
{
    [Doc("On or off."), ContentName("value")]
    public bool StateValue { get; set; }

    public override void DoAction()
    {
        if (Target.Exists())
        {
            Target.Active = StateValue;
        }
        else
        {
            Warn("mission targetObject!");
        }
    }

    public override string GetActionString() => $"[SetActive:{StateValue}] -> {TargetName}";
}

/// <summary>Plays another scenario of the same object, beside this one.</summary>
[ContentName("Scenario", Inside = typeof(AnimatorScenario))]
public sealed class AnimatorPlayScenarioAction : AnimatorActionWithTarget
{
    [Doc("Its uid."), ContentName("play")]
    public string ScenarioName { get; set; } = "";

    public override void DoAction() => GetComponent<AnimatorScenario>()?.PlayScenario(ScenarioName);

    public override string GetActionString() => $"[Play Scenario] : {ScenarioName}";
}

/// <summary>Plays a sound.</summary>
[ContentName("Sound", Inside = typeof(AnimatorScenario))]
public sealed class AnimatorPlaySoundAction : AnimatorActionWithTarget
{
    [Doc("The clip."), ContentName("sound")]
    public string SoundName { get; set; } = "";

    [Doc("How loud, 0 to 1.")]
    public float Volume { get; set; } = 1;

    [Doc("Again and again."), ContentName("loop")]
    public bool IsLoop { get; set; }

    [Doc("Seconds of silence before it."), ContentName("delay")]
    public float SoundDelay { get; set; }

    [Doc("Seconds of the clip that are left out."), ContentName("from")]
    public float PlayFromTime { get; set; }

    public override void DoAction() => GameSoundManager.PlaySound(SoundName, Volume, IsLoop, SoundDelay, PlayFromTime);

    public override string GetActionString() => $"[Play sound] {SoundName}";
}

/// <summary>Switches a stopwatch for developers; there is none to switch on a player's map.</summary>
public sealed class AnimatorToggleDebugTimerAction : AnimatorActionWithTarget
{
    [Doc("On or off.")]
    public bool IsEnabled { get; set; } = true;

    public override string GetActionString() => $"[Debug Timer] -> {(IsEnabled ? "ON" : "OFF")}";
}
