namespace TavinWendle;

/// <summary>Tells the player that there is a newer game, or that this one is too old.</summary>
public static class DialogForcedUpdate
{
    public static void ShowIfPendingUpdateExists()
    {
    }
}
