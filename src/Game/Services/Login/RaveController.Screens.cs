/*
 * Opens the platform's sign-in, connect and profile screens and passes their endings to the
 * caller's callback. The listener is set before the screen opens, so an early answer isn't missed.
 */
using QVNSDK;

namespace TavinWendle;

// The platform's own screens.
public sealed partial class RaveController
{
    public void LogIn(RaveLoginCallback onComplete, bool isForceFacebook)
    {
        if (isForceFacebook)
        {
            ConnectFacebook(onComplete);
            return;
        }
        QvnNotificationListnerRaveLogin.Process(
            () => onComplete(RaveCallbackResult.RaveResultSuccessful, null),
            error => onComplete(RaveCallbackResult.RaveResultError, error),
            () => onComplete(RaveCallbackResult.RaveResultCanceled, null));
        qvnRave.presentSignIn();
    }

    public void ConnectFacebook(RaveLoginCallback onComplete)
    {
        QvnNotificationListnerFacebookConnect.Process(error =>
        {
            // No error isn't success yet. The token is first brought over from the device, and if
            // SocialNetwork still isn't logged in, the error becomes "cancelled" and goes out as
            // RaveResultError, not as RaveResultCanceled.
            if (string.IsNullOrEmpty(error))
            {
                FbTokenHelper.SyncPlinthFbWithNative();
                error = SocialNetwork.Instance.IsLoggedIn ? error : "cancelled";
            }
            onComplete(string.IsNullOrEmpty(error) ? RaveCallbackResult.RaveResultSuccessful : RaveCallbackResult.RaveResultError, error);
        });
        DeviceBridge.Call(Device, "ConnectToFacebook");
    }

    /// <summary>A log-out that the player did on the device needs no second one there.</summary>
    public void LogOut(RaveCompletionCallback onComplete, bool manual)
    {
        if (manual)
        {
            qvnRave.logoutCurrentUser();
        }
        // Called at once and without an error, whether or not the platform was asked to log out.
        onComplete(null);
    }

    /// <summary>The backend refuses this account. The next login begins a new one.</summary>
    public void ForgetUser() => DeviceBridge.Call(Device, "ForgetCurrentUser");

    public void ManageProfile(Action? onComplete)
    {
        QvnNotificationListnerManageProfile.Process(() => onComplete?.Invoke());
        qvnRave.presentProfile();
    }
}
