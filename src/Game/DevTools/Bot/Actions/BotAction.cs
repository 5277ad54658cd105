using TavinWendle;

namespace Automator;

/// <summary>The ways in which an action ends.</summary>
public abstract class BotAction : IBotAction
{
    private const float SecondsBetweenLooks = 0.1f;

    public abstract void Execute();

    /// <summary>Tells the bot that this action has ended.</summary>
    protected void Complete(string what = " executed") =>
        EventDispatcher.Instance.Raise(new BotActionCompletedEvent { Reason = $"{GetType().Name}{what}" });

    /// <summary>Looks again and again, for as long as it takes, and then goes on.</summary>
    protected static void Poll(Func<bool> isReached, Action next)
    {
        string id = UniqueAnimationId.Get();
        Tweens.Sequence(id).Then(Look).Delay(SecondsBetweenLooks).Loops(Tween.Endless);

        void Look()
        {
            if (isReached())
            {
                Tweens.Kill(id);
                next();
            }
        }
    }

    protected void CompleteWhen(Func<bool> isReached) => Poll(isReached, () => Complete());
}
