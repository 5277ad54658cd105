using Config;

namespace TavinWendle;

/// <summary>
/// An account that is only pretended, for trying things without the real one. It remembers who is logged in, and everything
/// works after a moment.
/// </summary>
public sealed class RaveEmulator
{
    public const string FIELD_ID = "user_id";
    public const string FIELD_IS_LOGGED_IN = "is_logged_in";

    private const string FileName = "RaveEmulator.xml";
    private const string MailDomain = "example.com";

    private readonly ConfigHandler m_config = new(encoded: false, AutoSaveMode.Immediate);
    private readonly string m_dummyUserId = QVNSDK.qvnUtils.qvnUDID();
    private readonly string m_guestUserId;

    public RaveEmulator()
    {
        m_guestUserId = $"GUEST_{m_dummyUserId}1";
        if (PlayerPrefsFileSystem.Instance.IsFileExists(FileName))
        {
            m_config.LoadFromFile(FileName);
        }
        else
        {
            m_config.SaveToFile(FileName);
            m_config.SaveToStorage();
        }
        Tweens.After(RandomUtils.FloatRange(0.5f, 1), () =>
        {
            IsInitialized = true;
            EventDispatcher.Instance.Raise(new RaveInitializedEvent());
        });
    }

    public bool IsInitialized { get; private set; }

    public bool IsLoggedIn => m_config.Data.GetValue(FIELD_IS_LOGGED_IN, false);

    public string UserId => IsLoggedIn ? m_config.Data.GetValue(FIELD_ID, "") : m_guestUserId;

    public string? UserName => IsLoggedIn ? $"Name_{UserId}" : null;

    public string? UserEmail => IsLoggedIn ? $"{UserId}@{MailDomain}" : null;

    public void LogIn(RaveController.RaveLoginCallback onComplete, bool isForceFacebook) => Later(() =>
    {
        Remember(m_dummyUserId, isLoggedIn: true);
        onComplete(RaveCallbackResult.RaveResultSuccessful, null);
    });

    public void LogOut(RaveCompletionCallback? onComplete, bool manual) => Later(() =>
    {
        Remember("", isLoggedIn: false);
        onComplete?.Invoke("");
    });

    /// <summary>A box from which one can log out.</summary>
    public void ManageProfile(Action? callback)
    {
        DialogMessageBox box = DialogMessageBox.CreateAndShow().AddTitle("[DEBUG]").SetMessage("Manage profile").AddCallbackOnCloseButton(callback);
        box.AddButton(new DialogButtonDef { Text = "Logout" }, () => LogOut(_ =>
        {
            callback?.Invoke();
            box.CloseDialog();
        }, manual: false), removeCloseCallback: true);
    }

    private static void Later(Action action) => Tweens.After(RandomUtils.FloatRange(0.1f, 1), action);

    private void Remember(string id, bool isLoggedIn)
    {
        m_config.Data.SetValue(FIELD_ID, id);
        m_config.Data.SetValue(FIELD_IS_LOGGED_IN, isLoggedIn);
        m_config.SaveToStorage();
    }
}
