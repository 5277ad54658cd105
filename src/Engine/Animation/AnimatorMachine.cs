using System.Xml.Linq;

namespace TavinWendle.Engine;

public enum Comparison { Equal, NotEqual, Less, LessOrEqual, Greater, GreaterOrEqual }

/// <summary>A question to a parameter of the animator, by its place among the parameters.</summary>
public readonly record struct AnimatorCondition(int Parameter, Comparison Comparison, float Value)
{
    public bool Holds(float present) => Comparison switch
    {
        Comparison.Equal => present == Value,
        Comparison.NotEqual => present != Value,
        Comparison.Less => present < Value,
        Comparison.LessOrEqual => present <= Value,
        Comparison.Greater => present > Value,
        _ => present >= Value,
    };
}

/// <summary>What an animator shows at one time.</summary>
public sealed class AnimatorState
{
    public required string Name { get; init; }
    public AnimationClip? Clip { get; init; }
    public bool Loops { get; init; }
    public float Speed { get; init; } = 1;

    /// <summary>The parameter that says which share of the clip is shown, in place of the clock. None: -1.</summary>
    public int Place { get; init; } = -1;

    /// <summary>Operations of the animator's object.</summary>
    public string? Enter { get; init; }

    public string? Leave { get; init; }

    /// <summary>In the order in which they are tried.</summary>
    public AnimatorWay[] Ways { get; internal set; } = [];

    public float Length => Clip?.Length ?? 0;
}

/// <summary>A way from one state to another. All it asks for must hold.</summary>
public sealed class AnimatorWay
{
    public required AnimatorState To { get; init; }

    /// <summary>The trigger that it uses up. None: -1.</summary>
    public int Trigger { get; init; } = -1;

    public AnimatorCondition[] Conditions { get; init; } = [];

    /// <summary>The share of the clip that must have played. None: below 0.</summary>
    public float ExitTime { get; init; } = -1;

    public float FadeSeconds { get; init; }
}

/// <summary>States of which one is shown at a time. What a later layer names wins over the earlier ones.</summary>
public sealed class AnimatorLayer
{
    /// <summary>The first one is shown at the beginning.</summary>
    public required AnimatorState[] States { get; init; }

    /// <summary>Ways that lead on from any state. They are tried first.</summary>
    public AnimatorWay[] AnyWays { get; init; } = [];

    public AnimatorState? Find(string name)
    {
        foreach (AnimatorState state in States)
        {
            if (state.Name == name)
            {
                return state;
            }
        }
        return null;
    }
}

/// <summary>The data of an animator: clips, and states that play them. Many animators share one.</summary>
[ContentName("animator")]
public sealed class AnimatorMachine : IDescribed<AnimatorMachine>
{
    private readonly Dictionary<string, int> m_parameters = [];
    private readonly Dictionary<string, AnimationClip> m_clips;

    public AnimatorMachine(
        string name, IReadOnlyList<AnimatorLayer> layers, IReadOnlyList<AnimationClip> clips, IReadOnlyList<string> parameters)
    {
        Name = name;
        Layers = layers;
        Clips = clips;
        Parameters = parameters;
        m_clips = clips.ToDictionary(static clip => clip.Name);
        for (int i = 0; i < parameters.Count; i++)
        {
            m_parameters[parameters[i]] = i;
        }

        Triggers = [.. layers.SelectMany(static layer => layer.States.SelectMany(static state => state.Ways).Concat(layer.AnyWays))
            .Select(static way => way.Trigger).Where(static trigger => trigger >= 0).Distinct()];

        List<TrackTarget> targets = [];
        foreach (Track track in clips.SelectMany(static clip => clip.Tracks))
        {
            track.Slot = targets.IndexOf(track.Target);
            if (track.Slot < 0)
            {
                track.Slot = targets.Count;
                targets.Add(track.Target);
            }
        }
        Targets = targets;
    }

    public string Name { get; }
    public IReadOnlyList<AnimatorLayer> Layers { get; }
    public IReadOnlyList<AnimationClip> Clips { get; }
    public IReadOnlyList<string> Parameters { get; }

    /// <summary>The parameters that a way uses up.</summary>
    public int[] Triggers { get; }

    /// <summary>All values that its clips name.</summary>
    public IReadOnlyList<TrackTarget> Targets { get; }

    public static AnimatorMachine Read(XElement element) => AnimatorReader.Read(element);

    public AnimationClip? FindClip(string name) => m_clips.GetValueOrDefault(name);

    /// <summary>-1 if no state asks for it.</summary>
    public int FindParameter(string name) => m_parameters.GetValueOrDefault(name, -1);

    public override string ToString() => Name;
}
