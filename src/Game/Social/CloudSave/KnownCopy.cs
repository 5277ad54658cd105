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

    /// <summary>The name of what was sent and not answered, or nothing. It may lie there all the same.</summary>
    public static string Unanswered => Preferences.GetText(SendingKey);

    /// <summary>Names what is sent now. The name stays until the backend answers.</summary>
    public static string Send()
    {
        if (Unanswered.Length == 0)
        {
            Preferences.SetText(SendingKey, RandomUtils.UniqueId(), isUrgent: false);
        }
        return Unanswered;
    }

    public static void OnAnswer()
    {
        if (Unanswered.Length > 0)
        {
            Preferences.Delete(SendingKey);
        }
    }
}
