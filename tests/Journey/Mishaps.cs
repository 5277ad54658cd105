namespace TavinWendle.Journey;

/// <summary>What came of a player's clicks and drags that he had not meant.</summary>
public enum Mishap
{
    /// <summary>A piece lies where he didn't want it, or when.</summary>
    Move,

    /// <summary>The same with a booster.</summary>
    Booster,

    /// <summary>A button was pressed that he had not seen there, or one twice.</summary>
    Press,

    /// <summary>A window or a speech was gone before he could read it.</summary>
    Unread,

    /// <summary>Nothing came of a click or a drag.</summary>
    InVain,
}

/// <summary>Counts them in one game.</summary>
public sealed class Mishaps
{
    private readonly int[] m_counts = new int[Enum.GetValues<Mishap>().Length];

    private static Mishaps Own => RunningGame.Single<Mishaps>();

    /// <summary>Hears of each one, with the situation that led there.</summary>
    public static Action<string>? Told { get => Own.m_told; set => Own.m_told = value; }

    private Action<string>? m_told;

    /// <summary>All so far; empty if there were none.</summary>
    public static string Sum => string.Join(", ", Enum.GetValues<Mishap>().Where(static kind => Own.m_counts[(int)kind] > 0).Select(static kind => $"{kind} {Own.m_counts[(int)kind]}"));

    public static void Add(Mishap kind, string situation)
    {
        Own.m_counts[(int)kind]++;
        Own.m_told?.Invoke($"?? {kind}: {situation}");
    }
}
