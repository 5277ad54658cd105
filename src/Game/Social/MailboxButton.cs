namespace TavinWendle;

/// <summary>Opens the mail of the player's friends.</summary>
public sealed class MailboxButton : Component
{
    /// <summary>Points at it for a while.</summary>
    public void ShowArrow()
    {
    }
}
