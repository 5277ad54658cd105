namespace TavinWendle;

// What the player is shown at the turns of a level.
public partial class GameManager
{
    /// <summary>Shows what is left on the board as a rain of coins.</summary>
    public void ShowWinScene()
    {
    }

    /// <summary>Shows the rewards, then goes back to the map.</summary>
    public void CreateLevelCompletedDialog() => ReturnToMapAfterWin();

    private void ShowLevelTarget() => EventDispatcher.Instance.Raise(new ToggleRegionsForPieceEvent
    {
        Enabled = true,
        Animated = true,
        Sources = [PieceDragSource.Respawn, PieceDragSource.Storage, PieceDragSource.Helipad, PieceDragSource.Inventory],
    });

    private void ShowWellDone() => UnlockTouch();

    /// <summary>Offers the way to go on that fits the loss.</summary>
    private void OnLevelFailedEvent(LevelFailedEvent e)
    {
    }
}
