namespace TavinWendle;

/// <summary>A reward still flies, or the hero walks, and the player has tapped the level that he wants next, or a button. That is pressed once all have arrived.</summary>
internal sealed class TapOnBusyMap(Button button) : EarlyTap
{
    /// <summary>Whoever has looked on for longer taps anew.</summary>
    private const double LongestWay = 4;

    protected override TapAnswer Answer()
    {
        if (SecondsAgo > LongestWay || !button.Exists())
        {
            return TapAnswer.Taken;
        }
        if (PlayNextButton.IsMapBusy || MapController.Instance is { IsClaimOpen: true })
        {
            return TapAnswer.Wait;
        }
        // Somebody may have begun to speak, and he comes first.
        if (DialogsController.Instance.GetCountDialogs() == 0 && !DialogRebuild.IsAnyDialogRebuildDisplayed && button.CanBeUsed)
        {
            button.Press();
        }
        return TapAnswer.Taken;
    }
}
