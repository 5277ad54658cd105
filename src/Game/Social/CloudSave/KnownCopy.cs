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

    /// <summary>By which the backend knows it; nothing if it has never told.</summary>
    public static string Mark => Preferences.GetText(MarkKey);

    /// <summary>The name of all that is sent until the backend answers: what lies there may be this game's own, and only the answer was lost.</summary>
    public static string Sending
    {
        get
        {
            if (!Preferences.Has(SendingKey))
            {
                Preferences.SetText(SendingKey, RandomUtils.UniqueId(), isUrgent: false);
            }
            return Preferences.GetText(SendingKey);
        }
    }

    public static void Keep(string mark)
    {
        Preferences.SetText(MarkKey, mark, isUrgent: false);
        Preferences.Delete(SendingKey);
    }
}
