using System.Reflection;

namespace TavinWendle;

// Conditions that content cannot write: code adds them to a move.

public enum CompareOperation
{
    None = 0,
    Equal = 1,
    Less = 2,
    LessOrEqual = 3,
    Greater = 4,
    GreaterOrEqual = 5,
}

/// <summary>A flag of the stories is set. They belong to no object, so the first argument does not matter.</summary>
public sealed class FsmTransitionConditionFlag(SceneObject? thing, string flag) : IFsmTransitionCondition
{
    public SceneObject? Thing => thing;

    public bool Check() => FsmController.Instance.GetFlag(flag);

    public string GetDescription() => flag;
}

public sealed class FsmTransitionConditionResourcesDef
{
    public CurrencyType Currency { get; set; }
    public int Value { get; set; }
    public CompareOperation Operation { get; set; }
}

/// <summary>The player has more of something than this, or less, or just as much.</summary>
public sealed class FsmTransitionConditionResources(FsmTransitionConditionResourcesDef def) : IFsmTransitionCondition
{
    public bool Check()
    {
        int held = CurrencyHelper.GetResourceAmount(def.Currency);
        return def.Operation switch
        {
            CompareOperation.Equal => held == def.Value,
            CompareOperation.Less => held < def.Value,
            CompareOperation.LessOrEqual => held <= def.Value,
            CompareOperation.Greater => held > def.Value,
            CompareOperation.GreaterOrEqual => held >= def.Value,
            _ => throw new ArgumentOutOfRangeException(nameof(def), $"amounts cannot be compared by {def.Operation}"),
        };
    }

    public string GetDescription() => $"Resources: {def.Currency} is {def.Operation} {def.Value}";
}

/// <summary>On a question that a story object can answer without arguments: moves may depend on it.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class FsmTransitionConditionAttribute(string description = "") : Attribute
{
    public string Description => description;
}

/// <summary>A story object says yes. One that cannot be asked stands in nobody's way.</summary>
public sealed class FsmTransitionConditionCustomFunction : IFsmTransitionCondition
{
    private SceneObject? m_target;
    private string m_method = "";
    private Func<bool>? m_ask;

    public void SetFunction(SceneObject target, string name) => (m_target, m_method, m_ask) = (target, name, null);

    public bool Check()
    {
        m_ask ??= Find();
        if (m_ask is null)
        {
            Log.Error("FsmTransitionConditionCustomFunction - can't invoke method");
            return true;
        }
        return m_ask();
    }

    public string GetDescription()
    {
        string text = $"bool {m_method}()";
        return m_ask?.Method.GetCustomAttribute<FsmTransitionConditionAttribute>() is { Description: var description }
            ? $"{text} [{(description.Length > 0 ? description : "No description")}]"
            : text;
    }

    private Func<bool>? Find() => m_target.OrNone()?.GetComponent<IFsmAgent>() is { } agent
        ? Array.Find(agent.GetType().GetMethods(), method => method.Name == m_method && method.IsDefined(typeof(FsmTransitionConditionAttribute)))
            ?.CreateDelegate<Func<bool>>(agent)
        : null;
}
