namespace TavinWendle.Engine;

/// <summary>Calls in the order in which they were added. A failing one stops no other.</summary>
public sealed class Listeners
{
    private Action[] m_calls = [];

    public int Count => m_calls.Length;

    public void Add(Action call) => m_calls = [.. m_calls, call];

    public void Remove(Action call)
    {
        int place = Array.LastIndexOf(m_calls, call);
        if (place >= 0)
        {
            m_calls = [.. m_calls[..place], .. m_calls[(place + 1)..]];
        }
    }

    public void Clear() => m_calls = [];

    public void Call()
    {
        foreach (Action call in m_calls)
        {
            Guard.Run(call, null, "listener");
        }
    }
}

/// <summary>Calls with a value, in the order in which they were added. A failing one stops no other.</summary>
public sealed class Listeners<T>
{
    private Action<T>[] m_calls = [];

    public int Count => m_calls.Length;

    public void Add(Action<T> call) => m_calls = [.. m_calls, call];

    public void Call(T value)
    {
        foreach (Action<T> call in m_calls)
        {
            Guard.Run(call, value, null, "listener");
        }
    }
}
