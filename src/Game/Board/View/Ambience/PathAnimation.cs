namespace TavinWendle;

/// <summary>Where a butterfly flies, out and back.</summary>
public sealed class PathAnimationGroup
{
    [Doc("The points of the way out.")]
    public List<SceneObject> PathStart { get; set; } = [];

    [Doc("The points of the way back.")]
    public List<SceneObject> PathEnd { get; set; } = [];
}

/// <summary>A butterfly that rests near the board, flies a round and asks the board for its next place.</summary>
public sealed class PathAnimation : Component
{
    private const float SecondsBeforeFirstRequest = 2;
    private const float ShortestRest = 2;
    private const float LongestRest = 5;
    private const float LookAhead = 0.01f;
    private const int WidestTurn = 30;

    private int m_curPath;

    [Required, Doc("Holds all ways. It moves to each resting place.")]
    public SceneObject HostGroups { get; set; } = null!;

    [Required, Doc("Shows the butterfly.")]
    public SpriteLoader SpriteLoader { get; set; } = null!;

    [Doc("Its dresses."), IconId]
    public List<string> ButterflyNameSkins { get; set; } = [];

    [Doc("The ways, flown in turn.")]
    public List<PathAnimationGroup> PathGroup { get; set; } = [];

    [Doc("Seconds of one round.")]
    public float Duration { get; set; } = 10;

    [Doc("Seconds between a new resting place and the start.")]
    public float StartDelay { get; set; } = 1;

    [Doc("Moves the wings.")]
    public Animator? ButterflyAnimator { get; set; }

    protected override void OnStarted()
    {
        HostGroups.Active = true;
        this.Hear<UpdateButterflyEvent>(OnUpdateButterflyEvent);
        InTurn().Delay(SecondsBeforeFirstRequest).Then(AskForPlace);
    }

    private static void AskForPlace() => EventDispatcher.Instance.Raise(new ButterflyEndFlyingEvent());

    private void OnUpdateButterflyEvent(UpdateButterflyEvent e)
    {
        m_curPath %= PathGroup.Count;
        HostGroups.Position = new Vector3(e.Position, 0);
        int turn = RandomUtils.IntRangeRandom(0, WidestTurn + 1);
        HostGroups.Rotation += new Vector3(0, 0, RandomUtils.Boolean() ? turn : -turn);
        InTurn().Delay(StartDelay).Then(FlyOut);
    }

    private void FlyOut() => Fly(PathGroup[m_curPath].PathStart, () =>
    {
        ButterflyAnimator?.Speed = 0.5f;
        InTurn().Delay(RandomUtils.FloatRange(ShortestRest, LongestRest)).Then(FlyBack);
    });

    private void FlyBack() => Fly(PathGroup[m_curPath].PathEnd, () =>
    {
        m_curPath++;
        if (ButterflyNameSkins.Count > 0)
        {
            SpriteLoader.TexturePath = ButterflyNameSkins[RandomUtils.IntRangeRandom(0, ButterflyNameSkins.Count)];
        }
        AskForPlace();
    });

    private void Fly(List<SceneObject> way, Action onEnd)
    {
        ButterflyAnimator?.Speed = 1;
        Vector3[] points = [.. way.Select(static point => point.Position)];
        if (way == PathGroup[m_curPath].PathStart)
        {
            Host.Position = points[0];
        }
        InTurn().Then(Host.Follow(points, Duration / 2, lookAhead: LookAhead).Ease(Ease.InOutSine)).OnEnd(onEnd);
    }
}
