namespace TavinWendle;

/// <summary>What the first login pays.</summary>
public sealed class LoginReward
{
    public List<Price> Rewards = [];
    public bool ForSocialOnly;
}

/// <summary>Leads a login from the button to its reward.</summary>
public sealed class SmartLoginController
{
    public LoginReward? LoginReward;

    public void OnDestroy()
    {
    }
}
