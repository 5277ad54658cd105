namespace TavinWendle;

/// <summary>Shows whether the player is logged in.</summary>
public interface ISmartLoginClient
{
    void ToggleToLoggedState();
    void ToggleToNotLoggedState();
}
