namespace TavinWendle;

/// <summary>Opens shortcuts that would spoil the game for a player. A preference named "Developer" turns it on.</summary>
public sealed class DeveloperSwitch
{
    private readonly bool m_isOn = Preferences.GetBool("Developer");

    public static bool IsOn => RunningGame.Single<DeveloperSwitch>().m_isOn;
}
