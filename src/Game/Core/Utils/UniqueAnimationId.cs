namespace TavinWendle;

/// <summary>Ids by which each dialog, widget or view finds its own tweens.</summary>
public static class UniqueAnimationId
{
    public static string Get() => "ANIMATION_ID_" + ++RunningGame.Single<Counter>().Last;

    private sealed class Counter
    {
        public int Last;
    }
}
