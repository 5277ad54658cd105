/*
 * Carries out what a click in the settings asks for. OnClick picks the action by the button's
 * name. Actions that need the network go through WithInternet, which shows an error instead when
 * there is no connection, and calls that may throw go through Try, which turns the exception into
 * a message for the player. Support has a longer way, as a logged-in player's own support data is
 * looked up first.
 */
using QVNSDK;

namespace TavinWendle;

// What the buttons of the settings lead to.
public partial class DialogSetting
{
    /// <summary>The button of this name was clicked.</summary>
    public void OnClick(string name)
    {
        GameSoundManager.PlayButtonClickEffect();
        // The names must match those that the buttons pass; an unknown one only makes the click
        // sound.
        switch (name)
        {
            case "ButtonCredits":
                DialogCredits.CreateAndShow();
                CloseDialog();
                break;
            case "ButtonLanguage":
                Localizator.Instance.LoadNextLanguage();
                break;
            case "CheatSheet":
                GameSoundManager.PlayButtonClickEffect();
                CloseDialog();
                ScenesManager.Instance.LoadScene(Scenes.CheatSheet);
                break;
            case "ButtonConnect":
                m_smartLoginController.LoginButtonClick(false, "dlg_settings");
                break;
            case "ButtonRestorePurchases":
                WithInternet(static () => Try(PurchaseController.RestoreIfReady, "'Restore Purchases' is not available in the Editor"));
                break;
            case "ButtonPrivacyPolicy":
                WithInternet(static () => Try(qvnManager.showPrivacy, "'Privacy Policy' not yet available"));
                break;
            case "ButtonTermsOfUse":
                WithInternet(static () => Try(qvnManager.showTerms, "'Terms Of Use' not yet available"));
                break;
            case "ButtonSupport":
                WithInternet(OnBtnShowSupportClick);
                break;
        }
    }

    /// <summary>
    /// Does nothing while there is no controller.
    /// </summary>
    public void RestorePurchases() => PurchaseController.sharedInstance.OrNone()?.processRestorePurchase();

    /// <summary>Help that was prepared for this player comes first.</summary>
    public static void OnBtnShowSupportClick()
    {
        // Without a login there is no user to look anything up for, so the page opens directly.
        if (!SocialUtils.IsLoggedInRave)
        {
            ShowSupportPage();
            return;
        }
        DialogLoading.CreateAndShow();
        UpdatesManager.Instance.CheckClientSupportEndShowDialogIfDataExists(false, SocialUtils.SessionUser?.UserId ?? "", ShowSupportPage, isDialogShowed =>
        {
            if (!isDialogShowed)
            {
                ShowSupportPage();
            }
            // Reached even if the support page fails to open, because Try catches the exception;
            // otherwise the loading dialog would stay.
            DialogLoading.Hide();
        });
    }

    private static void ShowSupportPage() => Try(qvnManager.showSupport, "'Support' not yet available");

    private static void WithInternet(Action action)
    {
        if (NetworkUtils.Instance.CheckInternetConnection())
        {
            action();
        }
        else
        {
            StandardDialogsFactory.ShowNoInternetError();
        }
    }

    private static void Try(Action action, string messageOnFailure)
    {
        try
        {
            action();
        }
        catch (Exception error)
        {
            // The log gets the cause, the player only the general message.
            Log.Warning($"{messageOnFailure}: {error.Message}");
            DialogMessageBox.CreateAndShow().AddTitle("Message").SetMessage(messageOnFailure);
        }
    }
}
