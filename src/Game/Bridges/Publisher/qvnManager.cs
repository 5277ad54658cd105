/*
 * Gives the game static access to the publisher's services on the device, with DeviceBridge.Call
 * carrying nearly all of the methods. The button methods all end in one of the two showCcsButton
 * overloads, which send a rectangle as an array of four floats. Policy events take another way:
 * the handlers are registered with NotificationCenter under names from qvnCommon, and must be
 * removed with the same handlers. Some methods throw NotImplementedException and never reach the
 * device.
 */
using TavinWendle;
using TavinWendle.Engine;

namespace QVNSDK;

/// <summary>The publisher's own services: who plays, its pages, the network, what the player has agreed to.</summary>
public static class qvnManager
{
    private const string Device = "com.quorvanegames.qvnplinthandroid.qvnManagerPlinthWrapper";

    public static long userID() => DeviceBridge.Call<long>(Device, "userID");

    public static void setUserID(long userID) => DeviceBridge.Call(Device, "setUserID", userID);

    public static long sessionCount() => DeviceBridge.Call<long>(Device, "sessionCount");

    public static bool isInitialLaunch() => DeviceBridge.Call<bool>(Device, "isInitialLaunch");

    public static bool isInitialized() => DeviceBridge.Call<bool>(Device, "isInitialized");

    public static void showMoreGames() => DeviceBridge.Call(Device, "showMoreGames");

    public static void showSupport() => DeviceBridge.Call(Device, "showSupport");

    public static void showPrivacy() => DeviceBridge.Call(Device, "showPrivacy");

    public static void showTerms() => DeviceBridge.Call(Device, "showTerms");

    public static void showWebBrowser(string startPage) => DeviceBridge.Call(Device, "showWebBrowser", startPage);

    public static void removeWebBrowser() => DeviceBridge.Call(Device, "removeWebBrowser");

    public static bool checkForInternetConnection() => DeviceBridge.Call<bool>(Device, "checkForInternetConnection");

    public static bool checkForInternetConnectionAndAlert(bool displayAlert) => DeviceBridge.Call<bool>(Device, "checkForInternetConnectionAndAlert", displayAlert);

    public static bool startBranding() => DeviceBridge.Call<bool>(Device, "startBranding");

    public static bool launchSDKByURLScheme(string urlScheme) => DeviceBridge.Call<bool>(Device, "launchSDKByURLScheme", urlScheme);

    public static void hideCcsButton() => DeviceBridge.Call(Device, "hideCcsButton");

    public static bool isShowingCcsButton() => DeviceBridge.Call<bool>(Device, "isShowingCcsButton");

    public static bool didAcceptPolicyControl(string policyControl) => DeviceBridge.Call<bool>(Device, "didAcceptPolicyControl", policyControl);

    public static void setLimitEventAndDataUsage(bool limitData) => DeviceBridge.Call(Device, "setLimitEventAndDataUsage", limitData);

    /// <summary>
    /// The device gets the numbers in the order x, y, w, h and not the object, so a null rectangle
    /// fails here before the call.
    /// </summary>
    public static void showCcsButton(qvnUtils.qvnRect buttonBounds) => DeviceBridge.Call(Device, "showCcsButton", buttonBounds.ToArray());

    public static void showCcsButton(qvnUtils.qvnRect buttonBounds, string gameLocation) =>
        DeviceBridge.Call(Device, "showCcsButton", buttonBounds.ToArray(), gameLocation);

    /// <summary>
    /// Lets the device work out the rectangle; the result can go straight into showCcsButton.
    /// </summary>
    public static qvnUtils.qvnRect createCcsButtonBounds(
        float widthPercentage, qvnUtils.qvnAnchorLocation horizontalAnchor, qvnUtils.qvnAnchorLocation verticalAnchor)
    {
        // The anchors travel as the names of the enum members, such as "TOP", so renaming a member
        // changes what the device receives.
        float[] bounds = DeviceBridge.Call<float[]>(Device, "createCcsButtonBounds", widthPercentage, $"{horizontalAnchor}", $"{verticalAnchor}");
        // Reads the same order that qvnRect.ToArray writes. An answer with fewer than four numbers
        // throws here.
        return new qvnUtils.qvnRect(bounds[0], bounds[1], bounds[2], bounds[3]);
    }

    /// <summary>
    /// Takes shares of the screen from 0 to 1, both ends included, and turns them into the units of
    /// Screen.Size. On a screen of 1920 by 1080, the shares 0.5, 0.9, 0.1 and 0.05 give x 960, y
    /// 972, width 192 and height 54.
    /// </summary>
    public static void showCcsButtonWithPercent(float xPercent, float yPercent, float widthPercent, float heightPercent, string location)
    {
        // Checked before anything is shown, so someone who passes 50 for one half gets an
        // exception and not a huge button.
        if (new[] { xPercent, yPercent, widthPercent, heightPercent }.Any(static percent => percent is < 0 or > 1))
        {
            throw new ArgumentException("percentages must be between 0-1");
        }
        System.Numerics.Vector2 screen = Screen.Size;
        // x and width scale with the width of the screen, y and height with its height, so equal
        // shares give a square only on a square screen.
        showCcsButton(new qvnUtils.qvnRect(screen.X * xPercent, screen.Y * yPercent, screen.X * widthPercent, screen.Y * heightPercent), location);
    }

    /// <summary>
    /// The numbers are used as they are, with no check against the screen.
    /// </summary>
    public static void showCcsButtonWithPixels(int x, int y, int width, int height, string location) =>
        showCcsButton(new qvnUtils.qvnRect(x, y, width, height), location);

    /// <summary>
    /// Registers the handlers in NotificationCenter only, each under its own name, and doesn't call
    /// the device. Pass the same two handlers to removePolicyListener later.
    /// </summary>
    public static void addPolicyListener(NotificationHandler willShowPolicies, NotificationHandler onPoliciesCompleted)
    {
        NotificationCenter.Instance.AddObserver(willShowPolicies, qvnCommon.QVN_POLICY_LISTENER_WILLSHOWPOLICIES);
        NotificationCenter.Instance.AddObserver(onPoliciesCompleted, qvnCommon.QVN_POLICY_LISTENER_ONPOLICIESCOMPLETED);
    }

    /// <summary>
    /// The two handlers are removed independently: one that isn't registered is logged, and the
    /// other is still taken out. The device is told in either case.
    /// </summary>
    public static void removePolicyListener(NotificationHandler willShowPolicies, NotificationHandler onPoliciesCompleted)
    {
        Remove(willShowPolicies, nameof(willShowPolicies), qvnCommon.QVN_POLICY_LISTENER_WILLSHOWPOLICIES);
        Remove(onPoliciesCompleted, nameof(onPoliciesCompleted), qvnCommon.QVN_POLICY_LISTENER_ONPOLICIESCOMPLETED);
        DeviceBridge.Call(Device, "removePolicyListener");
    }

    /// <summary>
    /// Asks before removing, so that an unknown handler leads to a line in the log. The parameter
    /// what serves only that message.
    /// </summary>
    private static void Remove(NotificationHandler handler, string what, string name)
    {
        if (NotificationCenter.Instance.HandlerSetHasObserver(handler, name))
        {
            NotificationCenter.Instance.RemoveObserver(handler, name);
        }
        else
        {
            Log.Info($"No instance of {what} in the NotificationHandlerSet for: {name}");
        }
    }

    /// <summary>
    /// Throws at every call, as do the methods from here to setDebugDictionary, so an out parameter
    /// never gets a value.
    /// </summary>
    public static void setParentViewController() => throw new NotImplementedException();

    public static bool isFirstTime() => throw new NotImplementedException();

    public static void stopBranding() => throw new NotImplementedException();

    public static void addPauseResumeDelegate() => throw new NotImplementedException();

    public static void removePauseResumeDelegate() => throw new NotImplementedException();

    public static bool isPaused() => throw new NotImplementedException();

    public static bool getDebugDictionary(out string? jsonDebugDictionary) => throw new NotImplementedException();

    public static void setDebugDictionary(string? jsonDebugDictionary) => throw new NotImplementedException();

    /// <summary>A record without fields: reading it only tells whether the text is a JSON object.</summary>
    public sealed class JsonList
    {
        /// <summary>
        /// Fields in the text are ignored, so {"a":1} gives an empty record. Broken JSON, or an
        /// array such as [1], throws a JsonException, which is how the caller learns of it.
        /// </summary>
        public static JsonList FromJson(string json) => System.Text.Json.JsonSerializer.Deserialize<JsonList>(json)!;
    }
}
