namespace TavinWendle;

public enum BtnConnectLocation { Main, LoadLevel, MarryBand, Settings }

/// <summary>The button that connects the game with the player's account.</summary>
public sealed class BtnConnect : Component
{
    public void Init(SmartLoginController controller, BtnConnectLocation location, bool isForceSocial, int bonus, string analyticsTag)
    {
    }
}
