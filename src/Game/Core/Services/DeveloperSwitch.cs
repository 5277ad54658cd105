namespace TavinWendle;

/// <summary>Opens shortcuts that would spoil the game for a player. A preference named "Developer" turns it on.</summary>
public sealed class DeveloperSwitch
{
    private const string Key = "Developer";

    private readonly bool m_isOn = Preferences.GetBool(Key);

    public static bool IsOn => RunningGame.Single<DeveloperSwitch>().m_isOn;

    /// <summary>Turns it for this run and all later ones.</summary>
    public static void Remember(bool isOn)
    {
        Preferences.SetBool(Key, isOn);
        RunningGame.ForgetSingle<DeveloperSwitch>();
    }
}
