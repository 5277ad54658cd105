/*
 * Forwards the game's rating and feedback requests to a wrapper class on the device, and names two
 * notifications about the rating alert. No state is kept here.
 */
using TavinWendle;

namespace QVNSDK;

/// <summary>The publisher's questions for an opinion.</summary>
public static class qvnRating
{
    private const string Device = "com.quorvanegames.qvnplinthandroid.qvnRatingPlinthWrapper";

    /// <summary>
    /// The value is the constant's own name, so renaming it changes the text that a listener
    /// registers under.
    /// </summary>
    public const string QVNRATING_NOTIFICATION_RATING_ALERT_OPENED = nameof(QVNRATING_NOTIFICATION_RATING_ALERT_OPENED);
    public const string QVNRATING_NOTIFICATION_RATING_ALERT_CLOSED = nameof(QVNRATING_NOTIFICATION_RATING_ALERT_CLOSED);

    /// <summary>
    /// The two mainMenu methods below don't ask this themselves; whoever draws the button has to.
    /// </summary>
    public static bool canShowMainMenuRateButton() => DeviceBridge.Call<bool>(Device, "canShowMainMenuRateButton");

    public static void mainMenuGiveFeedback() => DeviceBridge.Call(Device, "mainMenuGiveFeedback");

    public static void mainMenuRateApp() => DeviceBridge.Call(Device, "mainMenuRateApp");

    public static void userDidSignificantEvent() => DeviceBridge.Call(Device, "userDidSignificantEvent");

    public static void enableRatingsPrompt() => DeviceBridge.Call(Device, "enableRatingsPrompt");

    public static void disableRatingsPrompt() => DeviceBridge.Call(Device, "disableRatingsPrompt");
}
