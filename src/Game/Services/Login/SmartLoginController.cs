namespace TavinWendle;

/// <summary>What the first login pays.</summary>
public sealed class LoginReward
{
    public List<Price> Rewards = [];
    public bool ForSocialOnly;
}

/// <summary>Leads a login from the button to its reward, and keeps the views of one screen up to date.</summary>
public sealed class SmartLoginController
{
    private readonly List<ISmartLoginClient> m_views = [];

    public LoginReward? LoginReward { get; set; }

    public void RegisterView(ISmartLoginClient view)
    {
        if (!m_views.Contains(view))
        {
            m_views.Add(view);
            UpdateViews();
        }
    }

    public void DeregisterView(ISmartLoginClient view) => m_views.Remove(view);

    public void LoginButtonClick(bool forceSocial, string analytics)
    {
        GameSoundManager.PlayButtonClickEffect();
        StandardDialogsFactory.ShowNotImplementedPopup();
    }

    public void ManageButtonClick()
    {
    }

    public void OnDestroy()
    {
    }

    private void UpdateViews()
    {
        foreach (ISmartLoginClient view in m_views.ToArray())
        {
            if (SocialUtils.IsLoggedInRave)
            {
                view.ToggleToLoggedState();
            }
            else
            {
                view.ToggleToNotLoggedState();
            }
        }
    }
}
