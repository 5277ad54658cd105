using TavinWendle;
using TavinWendle.Engine;

namespace Social;

/// <summary>
/// The copy in the account that this game goes on from. Whoever copies his data folder to a second computer has one installation
/// twice, and only this tells that the other one has sent a copy meanwhile.
/// </summary>
internal static class KnownCopy
{
    private const string MarkKey = "CloudSave/Copy";
    private const string SendingKey = "CloudSave/Sending";
    private const string None = "0";

    /// <summary>By which the backend knows it. Whoever has seen none says so: the other one may have sent the first.</summary>
    public static string Mark
    {
        get => Preferences.GetText(MarkKey) is { Length: > 0 } mark ? mark : None;
        set => Preferences.SetText(MarkKey, value, isUrgent: false);
    }

    /// <summary>The names of all that was sent and not answered, the newest last, or nothing. Any of it may lie there all the same.</summary>
    public static string Unanswered => Preferences.GetText(SendingKey);

    /// <summary>Names what is sent now: somebody may copy the data folder before there is an answer, and both send on.</summary>
    public static string Send()
    {
        const int MostNames = 50;
        const int LengthOfName = 8;
        IEnumerable<string> names = Unanswered.Split(' ', StringSplitOptions.RemoveEmptyEntries).Append(RandomUtils.UniqueId()[..LengthOfName]);
        Preferences.SetText(SendingKey, string.Join(' ', names.TakeLast(MostNames)), isUrgent: false);
        return Unanswered;
    }

    /// <summary>What was sent last lies there, under this mark.</summary>
    public static void OnArrived(string mark)
    {
        Mark = mark;
        Preferences.Delete(SendingKey);
    }
}
