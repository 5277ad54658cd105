/*
 * Keeps the day's count of videos in the player's save, and refills it when it is read.
 */
using Config;

namespace TavinWendle;

/// <summary>Three rewarded videos a day. The first question after midnight fills them up.</summary>
public static class AdViewController
{
    public const int MAX = 3;

    private static Container Progress => UserManager.Instance;

    public static int AdsRemaining
    {
        get
        {
            DateTime now = TimeController.Instance.LocalNow;
            // The stamp is a midnight: at 23:59 that day Days is 0 and the count stands, at 0:00
            // the next day it is 1.
            if (Progress.IsValueExists(UMFields.AD_TIMESTAMP) && (now - Progress.GetValue(UMFields.AD_TIMESTAMP)).Days < 1)
            {
                return Progress.GetValue(UMFields.AD_COUNT);
            }
            Progress.SetValue(UMFields.AD_TIMESTAMP, now.Date);
            Progress.SetValue(UMFields.AD_COUNT, MAX);
            return MAX;
        }
    }

    public static void AdUsed()
    {
        // Reading through AdsRemaining refills first, so a new day's first use leaves 2.
        int left = AdsRemaining - 1;
        Progress.SetValue(UMFields.AD_COUNT, left);
    }

    /// <summary>A video may be offered now.</summary>
    public static bool Check() => AdsRemaining >= 1 && AdvertisingService.Current is { IsAdReady: true };
}
