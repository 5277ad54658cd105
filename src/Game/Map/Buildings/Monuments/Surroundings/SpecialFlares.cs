/*
 * Copies flares onto randomly picked things of its own tree until LifeTime has passed. OnStarted
 * gathers these things, so StartFlares must not be called before it. The two flags make it a
 * single run: m_started bars a second start, and m_forceClosed ends the loop in Waves.
 */
namespace TavinWendle;

/// <summary>Flares turn up here and there for a few seconds, once.</summary>
public sealed class SpecialFlares : Component
{
    private const float TurnSeconds = 2;

    private List<SceneObject> m_emmiters = [];
    private bool m_started;
    private bool m_forceClosed;

    [Required, Doc("Template of a flare.")]
    public SceneObject FireWorkPrefab { get; set; } = null!;

    [Doc("It begins by itself.")]
    public bool ForceStart { get; set; }

    [Doc("Seconds until no more come.")]
    public float LifeTime { get; set; } = 3.5f;

    public void StartFlares()
    {
        if (m_started || m_forceClosed)
        {
            return;
        }
        m_started = true;
        Later(LifeTime, () => m_forceClosed = true);
        Perform(Waves());
    }

    protected override void OnStarted()
    {
        m_emmiters = [.. WithAllBelow(Host)];
        if (ForceStart)
        {
            StartFlares();
        }
    }

    /// <summary>
    /// The thing itself comes first, so the list has at least one entry to pick from.
    /// </summary>
    private static IEnumerable<SceneObject> WithAllBelow(SceneObject thing) => thing.Children.SelectMany(WithAllBelow).Prepend(thing);

    private IEnumerable<Wait> Waves()
    {
        while (!m_forceClosed)
        {
            SceneObject flare = FireWorkPrefab.Copy(m_emmiters[RandomUtils.IntRangeRandom(0, m_emmiters.Count)]);
            flare.LocalPosition = default;
            flare.TurnBy(RandomUtils.IntRangeRandom(0, 2) == 0 ? 360 : -360, TurnSeconds);
            // It goes when its one turn ends, so the last flares outlive LifeTime by up to two
            // seconds.
            flare.Destroy(TurnSeconds);
            yield return Wait.Seconds(RandomUtils.FloatRange(0.1f, 0.4f));
        }
    }
}
