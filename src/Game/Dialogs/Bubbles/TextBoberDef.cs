namespace TavinWendle;

/// <summary>Who can speak in a bubble.</summary>
public enum TextBoberEnum
{
    None = 0,
    Tavin = 1,
    John = 2,
    Sherif = 3,
    BlackKnight = 4,

    /// <summary>Tavin, where he explains the stages of a level.</summary>
    Stage = 5,
}

/// <summary>What somebody says, and from which side.</summary>
public sealed class TextBoberDef
{
    private readonly Queue<string> m_queueText = new();
    private readonly Dictionary<DialogState, Action> m_actionsCallbacks = [];

    /// <summary>Seconds in which a text can't be skipped.</summary>
    public float CloseDelay { get; set; } = 0.8f;

    public TextBoberEnum BoberType { get; set; } = TextBoberEnum.Tavin;

    /// <summary>Right enters from the left corner, everything else from the right one.</summary>
    public Direction Direction { get; set; } = Direction.Left;

    public Queue<string> GetQueue() => m_queueText;

    public Dictionary<DialogState, Action> GetDictionaryCallbacks() => m_actionsCallbacks;

    /// <summary>False if the same text waits already.</summary>
    public bool AddTextToQueue(string text)
    {
        if (m_queueText.Contains(text))
        {
            return false;
        }
        m_queueText.Enqueue(text);
        return true;
    }

    public TextBoberDef AddCallbackByAction(DialogState state, Action callback)
    {
        m_actionsCallbacks.Add(state, callback);
        return this;
    }
}
