namespace TavinWendle;

/// <summary>
/// The first booster that finds its slot taken slows the game down for a moment, and Tavin says what happened.
/// </summary>
public static class BoosterHint
{
    private const float SecondsBefore = 0.9f;
    private const float SlowSpeed = 0.15f;
    private const float SecondsToSlowDown = 0.5f;
    private const float SecondsOfSlowness = 0.14f;
    private const float SecondsToSpeedUp = 0.2f;
    private const float SecondsBeforeWords = 1;

    private static bool IsWanted =>
        GameManager.Instance.TutorialController is { } tutorials && tutorials.GetCurrentTutorial() is null
        && !Config.UserManager.Instance.GetValue(UMFields.BOOSTERS_TUTORIAL_SHOWED);

    public static void ShowOnce()
    {
        if (IsWanted)
        {
            Tweens.After(SecondsBefore, SlowDown);
        }
    }

    private static void SlowDown()
    {
        if (!IsWanted)
        {
            return;
        }
        Tweens.Value(1, SlowSpeed, SecondsToSlowDown, static speed => Clock.Scale = speed).Ease(Ease.InExpo).OnEnd(static () =>
        {
            Config.UserManager.Instance.SetValue(UMFields.BOOSTERS_TUTORIAL_SHOWED, true);
            Tweens.After(SecondsOfSlowness, static () =>
            {
                Tweens.Value(SlowSpeed, 1, SecondsToSpeedUp, static speed => Clock.Scale = speed);
                Tweens.After(SecondsBeforeWords, static () => TextBober.CreateAndShow(Translate("tutorial.booster")));
            });
        });
    }
}
