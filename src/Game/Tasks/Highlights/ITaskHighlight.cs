namespace TavinWendle;

/// <summary>Shows the player where to go for a task.</summary>
public interface ITaskHighlight
{
    /// <summary>The highest one is taken.</summary>
    int Priority { get; }

    bool IsCompatibleWithTask(BaseTask task);

    void Highlight(BaseTask task);

    /// <summary>Whether there is anything to point at now.</summary>
    bool CanHighlight(BaseTask task);
}

/// <summary>What most highlights share.</summary>
internal static class TaskHighlightTools
{
    public const int General = 10;
    public const int OfOneQuest = 20;

    /// <summary>Of the camera's way to a house or to somebody of the story.</summary>
    public const float SecondsToThing = 0.5f;

    private const float ArrowFadeSeconds = 0.7f;

    /// <summary>The camera goes to a thing and an arrow points at it for a while.</summary>
    public static TutorialArrow PointAt(SceneObject thing, Vector3 raised, float turn, float seconds)
    {
        TutorialArrow arrow = TutorialArrow.CreateAndShow(Direction.Up, thing.Position + raised, Vector2.One, thing);
        arrow.Host.Rotation += new Vector3(0, 0, turn);
        arrow.Hide(ArrowFadeSeconds, seconds);
        return arrow;
    }

    /// <summary>The same for somebody who may be in view already.</summary>
    public static void ShowWhere(SceneObject thing)
    {
        const float ArrowSeconds = 2;
        ScrollTo(thing, SecondsToThing);
        PointAt(thing, new Vector3(0, 130, 0), turn: -180, ArrowSeconds);
    }

    public static void ScrollTo(SceneObject thing, float seconds) => EventDispatcher.Instance.Raise(
        new ScrollMapToTransformEvent { Transform = thing, Animated = true, AnimationTime = seconds, Ease = Ease.InOutQuad });
}
