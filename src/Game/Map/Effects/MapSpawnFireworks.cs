namespace TavinWendle;

/// <summary>Fireworks over the map, in volleys: one from each place. It falls silent with its map.</summary>
public class MapSpawnFireworks : Component
{
    private const float SecondsAfterLast = 1;

    [Required, Doc("Template of one firework.")]
    public SceneObject FireWorkPrefab { get; set; } = null!;

    [Doc("The places from which they rise, in order.")]
    public List<SceneObject> FireworksEmmiters { get; set; } = [];

    [Doc("Least and greatest seconds between two places.")]
    public List<float> TimeBetweenCreateFireworks { get; set; } = [];

    [Doc("Least and greatest seconds that a firework lives.")]
    public List<float> LifetimeFireworks { get; set; } = [];

    [Doc("One volley comes by itself.")]
    public bool Autorun { get; set; }

    [Doc("Seconds before it.")]
    public float AutorunDelay { get; set; }

    /// <summary>Called when a volley has ended.</summary>
    public Action? CloseCallback { get; set; }

    /// <summary>Called halfway through a volley.</summary>
    public Action? MiddleCallback { get; set; }

    /// <summary>Called when a volley begins.</summary>
    public Action? StartCallback { get; set; }

    public void SpawnFireworks()
    {
        float last = 0;
        for (int i = 0; i < FireworksEmmiters.Count; i++)
        {
            SceneObject emitter = FireworksEmmiters[i];
            float delay = GetRandomTimeBetweenCreateFireworks(i);
            last = MathF.Max(last, delay);
            Later(delay, () => Launch(emitter));
        }
        Later(last + SecondsAfterLast, () => CloseCallback?.Invoke());
        Later((last + SecondsAfterLast) / 2, () => MiddleCallback?.Invoke());
        Later(0, () => StartCallback?.Invoke());
    }

    protected override void OnStarted()
    {
        if (Autorun)
        {
            Later(AutorunDelay, SpawnFireworks);
        }
    }

    /// <summary>Seconds from the begin of the volley to the firework of this place.</summary>
    protected virtual float GetRandomTimeBetweenCreateFireworks(int emitter) => emitter * Within(TimeBetweenCreateFireworks);

    /// <summary>Seen from the emitter.</summary>
    protected virtual Vector2 GetPosition() => Vector2.Zero;

    private static float Within(List<float> range) => range is [var from, var to] ? RandomUtils.FloatRange(from, to) : 0;

    private void Launch(SceneObject emitter)
    {
        if (!emitter.Exists())
        {
            return;
        }
        SceneObject firework = FireWorkPrefab.Copy(emitter);
        firework.LocalPosition = new Vector3(GetPosition(), 0);
        if (Within(LifetimeFireworks) is > 0 and var seconds)
        {
            firework.Destroy(seconds);
        }
        GameSoundManager.PlayExplosionEffect(isVolumeRandom: true);
    }
}
