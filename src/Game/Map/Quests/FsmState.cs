namespace TavinWendle;

/// <summary>
/// A state of a story object, known by the object's name and the state's: "Circus:Rebuilded". The states of an object are
/// also an enumeration named FsmState and the object's name, in the order of the story.
/// </summary>
public sealed class FsmState : IEquatable<FsmState>
{
    public static readonly string STATE_NONE_STRING = "None";

    private readonly string m_id;

    public FsmState() => m_id = STATE_NONE_STRING;

    public FsmState(Enum state) => m_id = AnyEnumToFsmStateString(state);

    public FsmState(string id)
    {
        if (!id.Contains(':') && id != STATE_NONE_STRING)
        {
            Log.Error($"FsmState (string) ctor requires full string like 'obj:state'. Provided string: {id}");
        }
        m_id = id;
    }

    public FsmState(string objectName, string stateName) : this($"{objectName}:{stateName}")
    {
    }

    public static FsmState None => new();

    /// <summary>For content, where a state that the story of its object lacks is a fault.</summary>
    public static FsmState Parse(string id) => FindFault(id) is { } fault ? throw new FormatException(fault) : new FsmState(id);

    /// <summary>What to tell whoever wrote this; nothing if it is right, or if nothing is known of the object.</summary>
    public static string? FindFault(string id) => new FsmState(id).States is { } states && !states.Ids.Contains(id)
        ? $"there is no state \"{id}\"{Nearest.Hint(id, states.Ids)}"
        : null;

    /// <summary>What is missing equals nothing, not even another missing one.</summary>
    public static bool operator ==(FsmState? left, FsmState? right)
    {
        if (left is not null && right is not null)
        {
            return left.m_id == right.m_id;
        }
        Log.Warning("FsmState: a missing state was compared");
        return false;
    }

    public static bool operator !=(FsmState? left, FsmState? right) => !(left == right);

    public static bool operator ==(FsmState left, Enum right) => left.m_id == AnyEnumToFsmStateString(right);

    public static bool operator !=(FsmState left, Enum right) => !(left == right);

    public static bool operator ==(FsmState left, string right) => left.m_id == right;

    public static bool operator !=(FsmState left, string right) => !(left == right);

    public static bool operator ==(string left, FsmState right) => right == left;

    public static bool operator !=(string left, FsmState right) => !(right == left);

    public static string AnyEnumToFsmStateString(Enum state) => StoryStates.IdOf(state);

    public string GetObjectName() => m_id.IndexOf(':') is >= 0 and var colon ? m_id[..colon] : m_id;

    /// <summary>Empty if there is none.</summary>
    public string GetStateName() => m_id.Split(':') is { Length: > 1 } parts ? parts[1] : "";

    /// <summary>The place of the state in the story of its object, or -1.</summary>
    public int ToEnumInt()
    {
        if (States is not { } states)
        {
            return -1;
        }
        int place = states.PlaceOf(m_id);
        if (place < 0)
        {
            Log.Warning($"FsmState to int failed for: {m_id}");
        }
        return place;
    }

    public Type? GetEnumType() => States?.Type;

    /// <summary>The state as a member of the enumeration of its object.</summary>
    public T To<T>() where T : struct, Enum => EnumUtils.ParseEnum<T>(GetStateName());

    /// <summary>Another state of the same object.</summary>
    public FsmState Beside(string stateName) => new(GetObjectName(), stateName);

    /// <summary>Whether the object stands mended: in one of these states or, if none is named, after its rebuilding.</summary>
    public bool IsRebuilded(IReadOnlyCollection<string> states) =>
        states.Count > 0 ? states.Contains(GetStateName()) : ToEnumInt() > Beside("Rebuilding").ToEnumInt();

    public bool Equals(FsmState? other) => other is not null && m_id == other.m_id;

    public override bool Equals(object? obj) => Equals(obj as FsmState);

    public override int GetHashCode() => m_id.GetHashCode();

    public override string ToString() => m_id;

    private StoryStates? States => m_id.AsSpan().Count(':') == 1 ? StoryStates.Of(GetObjectName()) : null;
}
