namespace TavinWendle;

/// <summary>
/// A state of a story object, known by the object's name and the state's: "Circus:Rebuilded". The states of an object are
/// also an enumeration named FsmState and the object's name, in the order of the story.
/// </summary>
public sealed class FsmState : IEquatable<FsmState>
{
    public static readonly string STATE_NONE_STRING = "None";

    private const string EnumPrefix = "FsmState";

    private readonly string m_id;

    public FsmState() => m_id = STATE_NONE_STRING;

    public FsmState(Enum state) => m_id = AnyEnumToFsmStateString(state);

    public FsmState(string id)
    {
        if (!id.Contains(':') && id != STATE_NONE_STRING)
        {
            Logger.LogErrorFormat("FsmState (string) ctor requires full string like 'obj:state'. Provided string: {0}", id);
        }
        m_id = id;
    }

    public FsmState(string objectName, string stateName) : this($"{objectName}:{stateName}")
    {
    }

    public static FsmState None => new();

    public static FsmState Parse(string id) => new(id);

    public static bool operator ==(FsmState? left, FsmState? right) => left is not null && right is not null && left.m_id == right.m_id;

    public static bool operator !=(FsmState? left, FsmState? right) => !(left == right);

    public static bool operator ==(FsmState left, Enum right) => left.m_id == AnyEnumToFsmStateString(right);

    public static bool operator !=(FsmState left, Enum right) => !(left == right);

    public static bool operator ==(FsmState left, string right) => left.m_id == right;

    public static bool operator !=(FsmState left, string right) => !(left == right);

    public static bool operator ==(string left, FsmState right) => right == left;

    public static bool operator !=(string left, FsmState right) => !(right == left);

    public static string AnyEnumToFsmStateString(Enum state) => $"{state.GetType().Name.Replace(EnumPrefix, "")}:{state}";

    public string GetObjectName() => m_id.Split(':')[0];

    /// <summary>Empty if there is none.</summary>
    public string GetStateName() => m_id.Split(':') is { Length: > 1 } parts ? parts[1] : "";

    /// <summary>The place of the state in the story of its object, or -1.</summary>
    public int ToEnumInt()
    {
        if (m_id.Split(':').Length != 2 || GetEnumType() is not { } states)
        {
            return -1;
        }
        if (Enum.TryParse(states, GetStateName(), ignoreCase: true, out object? state))
        {
            return (int)state!;
        }
        Logger.LogWarningFormat("FsmState to int failed for: {0}", m_id);
        return -1;
    }

    public Type? GetEnumType() =>
        m_id.Split(':').Length == 2 ? typeof(FsmState).Assembly.GetType($"{typeof(FsmState).Namespace}.{EnumPrefix}{GetObjectName()}") : null;

    public bool Equals(FsmState? other) => other is not null && m_id == other.m_id;

    public override bool Equals(object? obj) => Equals(obj as FsmState);

    public override int GetHashCode() => m_id.GetHashCode();

    public override string ToString() => m_id;
}
