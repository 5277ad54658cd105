namespace TavinWendle;

// Telling friends of what was reached.
public static partial class SocialUtils
{
    /// <summary>Calls when the player has decided.</summary>
    public static void ShowSharingDialog(string contentUid, Action onComplete) => onComplete();
}
