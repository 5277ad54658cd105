namespace TavinWendle;

/// <summary>Shows how pieces merge: they are drawn into the one that was dropped, it swells, and something new pops up.</summary>
public sealed partial class MatchAnimator : Component
{
    /// <summary>Until a dropped piece stands.</summary>
    public const float PIECE_PLACE_TIME = 0.3f;

    /// <summary>For each merge of a chain.</summary>
    public const float STEP_TIME = 1.25f;

    private bool isGrowthSide = true;
    private GameBoardRenderer m_gameboardRenderer = null!;
    private float m_restsAt;

    [Doc("Seconds in which a piece swells before it is drawn in.")]
    public float FirstScaleTime { get; set; } = 0.12f;

    [Doc("How much it swells.")]
    public float FirstScaleAmount { get; set; } = 1;

    [Doc("Shakes the view at big merges.")]
    public LevelCompletedShake? Shake { get; set; }

    /// <summary>Seconds until the merges that are shown now are over.</summary>
    public float SecondsLeft => Math.Max(0, m_restsAt - (float)Clock.Time);

    public void RestIn(float seconds) => m_restsAt = (float)Clock.Time + seconds;

    /// <summary>Swells the object by one more step, wider and higher by turns.</summary>
    public float StartGrowth(SceneObject obj, float additionalScale, int animationId, float timeSpeed)
    {
        obj.Scale = new Vector3(obj.Scale.X + additionalScale, obj.Scale.Y + additionalScale, 1);
        obj.Punch(isGrowthSide ? new Vector3(0.15f, 0.3f, 0) : new Vector3(0.3f, 0.15f, 0), timeSpeed, 1).Ease(Ease.InOutSine).Id(animationId);
        isGrowthSide = !isGrowthSide;
        return timeSpeed;
    }

    public void SetOpacity(SceneObject obj, float opacity) => obj.GetComponent<Piece>()!.Alpha = opacity;

    public VazaOverlay CreateOverlay() => VazaOverlay.FastInstantiate();

    public SceneObject? ShowParticleAtPosition(Vector3 position, string name) => ParticleFactory.Instance.Play(name, position, true, false);

    protected override void OnStarted()
    {
        m_gameboardRenderer = GetComponent<GameBoardRenderer>()!;
        Shake ??= m_gameboardRenderer.Shake;
    }
}
