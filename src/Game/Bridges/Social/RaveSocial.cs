/*
 * Gives the game static access to the social platform and creates the scene object that receives
 * its answers. Questions about the login state go to RaveDevice and return at once; logins,
 * connections and screens are started with a callback, whose arguments RaveDevice.Back supplies.
 * Some calls go to a second device class through DeviceBridge, and the sign-in and profile screens
 * go to qvnRave. Initialize puts this component and RaveCallbackManager on one object, whose name
 * InitializeRave sends along as the address for the answer, so Initialize belongs before calls
 * that expect one.
 */
using QVNSDK;
using TavinWendle;
using TavinWendle.Engine;

namespace RAVESDK;

/// <summary>The social platform as a whole: who is logged in, its networks and its screens.</summary>
public sealed class RaveSocial : Component
{
    /// <summary>
    /// The target that DeviceBridge gets as its first argument; calls through RaveDevice do not
    /// name one.
    /// </summary>
    private const string Quorvane = "co.ravesocial.plinth.QuorvaneStatics";

    /// <summary>
    /// Stands in for a null callback in ShowFindFriendsScene, so that Back is given a real delegate
    /// there.
    /// </summary>
    private static readonly RaveSceneCallback s_nobody = static _ => { };

    /// <summary>
    /// Used to name the object, to find it again and to tell the device where to answer, so all
    /// three stay in step through this one property.
    /// </summary>
    public static string moduleName => "RaveSocialManager";

    /// <summary>The object that hears the answers.</summary>
    public static SceneObject? instance => Scene.Find(moduleName);

    /// <summary>
    /// Asked anew on each access and possibly null, so compare against a local copy rather than
    /// reading it twice.
    /// </summary>
    public static string? VolatileRaveId => RaveDevice.Ask("RaveSocialVolatileRaveId");

    /// <summary>Only makes the object that hears the answers; the callback is never called.</summary>
    public static void Initialize(RaveCompletionCallback? callback)
    {
        // Makes repeated calls harmless: a second object of the same name would leave it open
        // which one Scene.Find returns.
        if (!instance.Exists())
        {
            SceneObject receiver = new(moduleName);
            receiver.Add<RaveSocial>();
            // Has to sit on this same object, because answers are addressed by object name and the
            // name of one of its Parse methods.
            receiver.Add<RaveCallbackManager>();
            receiver.Keep();
        }
    }

    public static void OnStart()
    {
        Log.Info("RaveSocial.OnStart");
        RaveDevice.Call("RaveSocialOnStart");
    }

    public static void OnStop()
    {
        Log.Info("RaveSocial.OnStop");
        RaveDevice.Call("RaveSocialOnStop");
    }

    public static void EnableDefaultMergePolicy() => DeviceBridge.Call(Quorvane, "EnableQuorvaneMergePolicy");

    /// <summary>
    /// This and the questions below are put to the device on each call; no login state is kept here
    /// that could grow stale.
    /// </summary>
    public static bool IsInitialized() => RaveDevice.IsTrue("RaveSocialIsInitialized");

    public static bool IsLoggedIn() => RaveDevice.IsTrue("RaveSocialIsLoggedIn");

    public static bool IsLoggedInAsGuest() => RaveDevice.IsTrue("RaveSocialIsLoggedInAsGuest");

    public static bool IsPersonalized() => RaveDevice.IsTrue("RaveSocialIsPersonalized");

    public static bool IsAuthenticated() => RaveDevice.IsTrue("RaveSocialIsAuthenticated");

    /// <summary>
    /// The answer holds for the moment of the call and for one plugin; CheckReadinessOf asks about
    /// a plugin with a callback instead.
    /// </summary>
    public static bool IsPluginReady(string? pluginKeyName) => RaveDevice.IsTrue("RaveSocialIsPluginReady", pluginKeyName);

    public static void LoginAsGuest(RaveCompletionCallback? callback) => RaveDevice.Call("RaveSocialLoginAsGuest", RaveDevice.Back(callback));

    public static void LogOut(RaveCompletionCallback? callback) => RaveDevice.Call("RaveSocialLogOut", RaveDevice.Back(callback));

    /// <summary>
    /// The plugin key goes first and the callback's arguments after it, as in the other calls that
    /// name a plugin.
    /// </summary>
    public static void LoginWith(string? pluginKeyName, RaveCompletionCallback? callback) =>
        RaveDevice.Call("RaveSocialLoginWith", [pluginKeyName, .. RaveDevice.Back(callback)]);

    public static void ConnectTo(string? pluginKeyName, RaveCompletionCallback? callback) =>
        RaveDevice.Call("RaveSocialConnectTo", [pluginKeyName, .. RaveDevice.Back(callback)]);

    public static void DisconnectFrom(string? pluginKeyName, RaveCompletionCallback? callback) =>
        RaveDevice.Call("RaveSocialDisconnectFrom", [pluginKeyName, .. RaveDevice.Back(callback)]);

    public static void CheckReadinessOf(string? pluginKeyName, RaveReadinessCallback? callback) =>
        RaveDevice.Call("RaveSocialCheckReadinessOf", [pluginKeyName, .. RaveDevice.Back(callback)]);

    /// <summary>
    /// Compares the answer with the names of the enum members, case included: "OptedOut" gives
    /// OptedOut, while "optedout", null or an unknown text gives None. Renaming a member also
    /// changes the text that is expected.
    /// </summary>
    public static RaveCALState GetCALState() => RaveDevice.Ask("RaveSocialGetCALState") switch
    {
        nameof(RaveCALState.Enabled) => RaveCALState.Enabled,
        nameof(RaveCALState.NoPermission) => RaveCALState.NoPermission,
        nameof(RaveCALState.OptedOut) => RaveCALState.OptedOut,
        _ => RaveCALState.None,
    };

    public static void NativeLog(string? tag, string? message) => RaveDevice.Call("RaveSocialNativeLog", tag, message);

    /// <summary>The policy is asked at every merge from now on.</summary>
    public static void SetMergePolicy(RaveMergePolicy? callback) =>
        RaveDevice.Call("RaveSocialSetMergePolicy", RaveDevice.Back(nameof(RaveCallbackManager.ParseRaveMergePolicyCallback), callback));

    /// <summary>
    /// A null callback is replaced by one that does nothing, so the screen can be opened without a
    /// listener.
    /// </summary>
    public static void ShowFindFriendsScene(RaveSceneCallback? callback) =>
        DeviceBridge.Call(Quorvane, "QuorvaneShowFindFriendsScene", RaveDevice.Back(callback ?? s_nobody));

    /// <summary>
    /// Another name for ShowFindFriendsScene, with the same handling of null.
    /// </summary>
    public static void ShowFindFriendsScreen(RaveSceneCallback? callback) => ShowFindFriendsScene(callback);

    /// <summary>Hears one event at most.</summary>
    public static void RegisterCALEventListener(QuorvaneCALListener? callback) =>
        DeviceBridge.Call(Quorvane, "RaveSocialRegisterCALEventListener", RaveDevice.Back(callback));

    public static void CheckCrossAppLogin(RaveCompletionCallback? callback) =>
        DeviceBridge.Call(Quorvane, "RaveSocialCheckCrossAppLogin", RaveDevice.Back(callback));

    /// <summary>What comes of it is told by the publisher's notifications, here and in the next two.</summary>
    public static void ShowLoginScene(QuorvaneSignUpSceneCallback? callback)
    {
        Log.Info("WARNING - RaveSocial.QuorvaneShowLoginScene() is deprecated with this version of the QVN SDK. Using qvnRave.presentSignIn() instead. ");
        qvnRave.presentSignIn();
    }

    public static void ShowAccountInfoScene(QuorvaneSignUpSceneCallback? callback)
    {
        Log.Info("WARNING - RaveSocial.ShowAccountInfoScene() is deprecated with this version of the QVN SDK. Please use qvnRave.presentProfile() instead");
        qvnRave.presentProfile();
    }

    public static void ShowSignUpEmailScene(QuorvaneSignUpSceneCallback? callback)
    {
        Log.Info("WARNING - RaveSocial.QuorvaneShowSignUpEmailScene() is deprecated with this version of the QVN SDK. Please use qvnRave.presentSignIn() instead");
        qvnRave.presentSignIn();
    }

    /// <summary>
    /// An error is any text that is neither null nor empty; its content is not examined.
    /// </summary>
    public static bool HasError(string? data) => !string.IsNullOrEmpty(data);

    /// <summary>
    /// Logs only when there is an error and returns whether there was one, so a callback can log
    /// and leave in a single condition.
    /// </summary>
    public static bool LogError(string? data)
    {
        if (HasError(data))
        {
            Log.Info(data!);
        }
        return HasError(data);
    }

    public static void SetIgnoreFacebookUrls(bool ignore)
    {
    }

    /// <summary>The first two say where the answer should go, but it always goes to the same place.</summary>
    internal static void InitializeRave(string? callbackModule, string? callbackName, string? pid) =>
        DeviceBridge.Call(Quorvane, "QuorvaneInitialize", moduleName, nameof(RaveCallbackManager.ParseRaveCompletionCallback), pid);
}
