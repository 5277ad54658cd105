namespace TavinWendle;

/// <summary>
/// The first booster that its slot can't take slows the game down for a moment, and Tavin says what happened.
/// </summary>
public static class BoosterHint
{
    private const float SecondsBefore = 0.9f;
    private const float SlowSpeed = 0.15f;
    private const float SecondsToSlowDown = 0.5f;
    private const float SecondsOfSlowness = 0.14f;
    private const float SecondsToSpeedUp = 0.2f;
    private const float SecondsBeforeWords = 1;

    public static void ShowOnce(InventoryItem slot)
    {
        if (IsWanted)
        {
            Tweens.After(SecondsBefore, () => SlowDown(slot));
        }
    }

    private static bool IsWanted => IsQuiet && !Config.UserManager.Instance.GetValue(UMFields.BOOSTERS_TUTORIAL_SHOWED);

    /// <summary>Nobody teaches or asks for something else.</summary>
    private static bool IsQuiet => DialogsController.Instance.GetCountDialogs() == 0
        && GameManager.Instance.TutorialController is { } tutorials && tutorials.GetCurrentTutorial() is null;

    private static void SlowDown(InventoryItem slot)
    {
        if (!IsWanted)
        {
            return;
        }
        Tweens.Value(1, SlowSpeed, SecondsToSlowDown, static speed => Clock.Scale = speed).Ease(Ease.InExpo).OnEnd(() =>
        {
            Config.UserManager.Instance.SetValue(UMFields.BOOSTERS_TUTORIAL_SHOWED, true);
            Tweens.After(SecondsOfSlowness, () =>
            {
                Tweens.Value(SlowSpeed, 1, SecondsToSpeedUp, static speed => Clock.Scale = speed);
                Tweens.After(SecondsBeforeWords, () => Speak(slot));
            });
        });
    }

    /// <summary>From the corner that is farther from the slot, which stays bright.</summary>
    private static void Speak(InventoryItem slot)
    {
        if (IsQuiet && slot.Exists())
        {
            TextBober.CreateAndShow(Translate("tutorial.booster"))
                .SetDirection(slot.Host.Position.X > Camera.Main.Host.Position.X ? Direction.Right : Direction.Left)
                .ShineOn(slot.Host);
        }
    }
}
