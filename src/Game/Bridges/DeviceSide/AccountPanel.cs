namespace TavinWendle;

/// <summary>The account's own screen: it signs the player in, joins him with the friends, and shows his profile.</summary>
public sealed class AccountPanel : DevicePanel
{
    private const string TemplateName = "AccountPanel";

    private Action<AccountAnswer>? m_onAnswer;

    [Required, Doc("The headline.")] public Text Title { get; set; } = null!;
    [Required, Doc("What the player decides here.")] public Text Message { get; set; } = null!;
    [Required, Doc("The player's name.")] public TextField NameField { get; set; } = null!;
    [Required, Doc("Joins the friends at once. Not there where that is the question or was answered.")] public Toggle Friends { get; set; } = null!;
    [Required, Doc("Carries the account to another machine, or brings it from there.")] public SceneObject Elsewhere { get; set; } = null!;
    [Required, Doc("Says which of the two.")] public Text ElsewhereLabel { get; set; } = null!;
    [Required, Doc("Leaves the account.")] public SceneObject SignOut { get; set; } = null!;

    /// <summary>The texts are "account.key.title" and "account.key.message".</summary>
    public static void Show(string key, string name, bool asksForFriends, bool canSignOut, bool canTake, Action<AccountAnswer> onAnswer)
    {
        if (Library.Current.Template(TemplateName)?.Copy().GetComponent<AccountPanel>() is not { } panel)
        {
            onAnswer(new AccountAnswer(AccountChoice.Close, name, false));
            return;
        }
        panel.Title.Value = Translate($"account.{key}.title");
        panel.Message.Value = Translate(key == "signIn" && AccountCarrier.IsPossible ? "account.signIn.server.message" : $"account.{key}.message");
        panel.NameField.Value = name;
        // What is still to be written can be typed at once.
        panel.NameField.HasFocus = name.Length == 0;
        panel.Friends.Host.Active = asksForFriends;
        panel.SignOut.Active = canSignOut;
        panel.Elsewhere.Active = AccountCarrier.IsPossible && (canSignOut || canTake);
        panel.ElsewhereLabel.Value = Translate($"account.elsewhere.{(canSignOut ? "give" : "take")}");
        panel.m_onAnswer = onAnswer;
    }

    public void OnAccept()
    {
        if (!string.IsNullOrWhiteSpace(NameField.Value))
        {
            Answer(AccountChoice.Accept);
        }
    }

    public void OnElsewhere() => Answer(AccountChoice.Elsewhere);

    public void OnSignOut() => Answer(AccountChoice.SignOut);

    public void OnButtonClose() => Answer(AccountChoice.Close);

    public override void OnBackKey() => OnButtonClose();

    private void Answer(AccountChoice choice)
    {
        GameSoundManager.PlayButtonClickEffect();
        Leave();
        m_onAnswer?.Invoke(new AccountAnswer(choice, NameField.Value.Trim(), Friends.IsOn));
        m_onAnswer = null;
    }
}

public enum AccountChoice { Close, Accept, SignOut, Elsewhere }

public sealed record AccountAnswer(AccountChoice Choice, string Name, bool WantsFriends);
