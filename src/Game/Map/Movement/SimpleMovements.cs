namespace TavinWendle;

/// <summary>How a turn to or by an angle is meant.</summary>
public enum TurnMode
{
    /// <summary>To the angle, the shortest way.</summary>
    Shortest,

    /// <summary>To the angle, with all its rounds.</summary>
    Full,

    /// <summary>By the angle, from where it is.</summary>
    Add,
}

/// <summary>Turns for ever.</summary>
public sealed class RotateTransform : Component
{
    [Doc("Degrees of one round.")]
    public Vector3 Angle { get; set; } = new(0, 0, -360);

    [Doc("Seconds of one round.")]
    public float Time { get; set; } = 1;

    [Doc("How the degrees are meant.")]
    public TurnMode Mode { get; set; } = TurnMode.Add;

    [Doc("Rounds; -1 never ends.")]
    public int LoopsCount { get; set; } = Tween.Endless;

    protected override void OnEnabled()
    {
        Tween turn = Mode switch
        {
            TurnMode.Shortest => Host.TurnTo(Angle, Time),
            TurnMode.Full => Host.TurnFullTo(Angle, Time),
            _ => Host.TurnBy(Angle, Time),
        };
        UntilOff(turn.Ease(Ease.Linear).Loops(LoopsCount).Kill);
    }
}

/// <summary>Hops from point to point, round and round.</summary>
public sealed class MoveWithDelay : Component
{
    private int m_curStep;

    [Doc("Seconds before the first hop.")]
    public float StartDelay { get; set; } = 1;

    [Doc("Seconds between two hops.")]
    public float Delay { get; set; } = 5;

    [Doc("The points.")]
    public List<SceneObject> Path { get; set; } = [];

    protected override void OnStarted() => Later(StartDelay, Step);

    private void Step()
    {
        if (Path.Count == 0)
        {
            return;
        }
        Host.SetParent(Path[m_curStep++ % Path.Count], keepPlace: false);
        Host.LocalPosition = Vector3.Zero;
        Later(Delay, Step);
    }
}

/// <summary>Vanishes after a while.</summary>
public sealed class DestroySelfAfterDelay : Component
{
    [Doc("Seconds.")]
    public float Delay { get; set; }

    protected override void OnStarted() => Host.Destroy(Delay);
}
