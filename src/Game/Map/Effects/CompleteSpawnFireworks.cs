namespace TavinWendle;

/// <summary>The fireworks of a finished world. They never end.</summary>
public sealed class CompleteSpawnFireworks : MapSpawnFireworks
{
    private const float ShortStep = 1.5f;
    private const float LongStep = 1.8f;

    private readonly Stack<int> m_randomValue = new();
    private bool m_isLag;

    [Doc("They appear up to this far from their place.")]
    public float Border { get; set; }

    /// <summary>From now on one after the other, in any order.</summary>
    public void Lag() => m_isLag = true;

    protected override void OnStarted()
    {
        LevelsControllerEngine levels = LevelsController.Instance;
        if (levels.IsAllStageInCurrentWorldComplete() && levels.IsAllStageComplete)
        {
            Lag();
            CloseCallback = SpawnFireworks;
            SpawnFireworks();
        }
    }

    protected override float GetRandomTimeBetweenCreateFireworks(int emitter)
    {
        if (!m_isLag)
        {
            return base.GetRandomTimeBetweenCreateFireworks(emitter);
        }
        if (m_randomValue.Count == 0)
        {
            List<int> places = [.. Enumerable.Range(0, FireworksEmmiters.Count)];
            while (places.Count > 0)
            {
                int one = RandomUtils.IntRangeRandom(0, places.Count);
                m_randomValue.Push(places[one]);
                places.RemoveAt(one);
            }
        }
        return m_randomValue.Pop() * (RandomUtils.Boolean() ? ShortStep : LongStep);
    }

    protected override Vector2 GetPosition() => new(RandomUtils.FloatRange(-Border, Border), RandomUtils.FloatRange(-Border, Border));
}
