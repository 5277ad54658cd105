using System.Numerics;

namespace TavinWendle.Engine;

/// <summary>Shakes cameras without ever changing where they belong.</summary>
public static class CameraShake
{
    /// <summary>
    /// Swings in x and y, each swing opposite to the last, give or take some randomness (0 to 1). It fades out unless
    /// told not to.
    /// </summary>
    public static Tween Shake(
        this Camera camera, float seconds, Vector2 strength, int swings = 10, float randomness = 0.5f, bool fadeOut = true)
    {
        ShakeList list = RunningGame.Single<ShakeList>();
        OneShake shake = new(camera, strength, Math.Max(1, swings), randomness, fadeOut, list.NextSeed());
        shake.Tween = Tweens.To(camera, static () => 0f, 1f, seconds, static (_, _, share) => share, share =>
        {
            shake.Share = share;
            list.Add(shake);
        }).Ease(Ease.Linear);
        return shake.Tween;
    }

    public static Tween Shake(this Camera camera, float seconds, float strength, int swings = 10) =>
        camera.Shake(seconds, new Vector2(strength), swings);
}

internal sealed class OneShake(Camera camera, Vector2 strength, int swings, float randomness, bool fadeOut, int seed)
{
    public Camera Camera { get; } = camera;
    public Tween Tween { get; set; } = null!;
    public float Share { get; set; }

    public Vector2 Offset
    {
        get
        {
            if (Share is <= 0 or >= 1)
            {
                return default;
            }
            int swing = (int)(Share * swings);
            float height = MathF.Sin((Share * swings - swing) * MathF.PI) * (fadeOut ? 1 - Share : 1) * (swing % 2 == 0 ? 1 : -1);
            return strength * height * new Vector2(1 - randomness * Chance(swing, 0), 1 - randomness * Chance(swing, 1));
        }
    }

    // Not the game's random numbers: what falls next on the board must not depend on a shake.
    private float Chance(int swing, int axis)
    {
        uint bits = (uint)(seed * 7919 + swing * 31 + axis * 17) * 2654435761;
        return (bits >> 8) / (float)(1 << 24);
    }
}

/// <summary>Puts all shakes on before the late hooks and takes them off before the next frame.</summary>
internal sealed class ShakeList
{
    private readonly List<OneShake> m_shakes = [];
    private readonly List<(Camera Camera, Vector3 Before, Vector3 Shaken)> m_moved = [];
    private int m_seed;

    public int NextSeed() => m_seed++;

    public void Add(OneShake shake)
    {
        if (!m_shakes.Contains(shake))
        {
            m_shakes.Add(shake);
        }
    }

    public void PutOn()
    {
        for (int i = m_shakes.Count - 1; i >= 0; i--)
        {
            OneShake shake = m_shakes[i];
            if (shake.Tween.IsOver || !shake.Camera.Exists())
            {
                m_shakes.RemoveAt(i);
                continue;
            }
            SceneObject host = shake.Camera.Host;
            Vector3 before = host.Position;
            host.Position = before + new Vector3(shake.Offset, 0);
            m_moved.Add((shake.Camera, before, host.Position));
        }
    }

    public void TakeOff()
    {
        for (int i = m_moved.Count - 1; i >= 0; i--)
        {
            (Camera camera, Vector3 before, Vector3 shaken) = m_moved[i];
            Vector3 now = camera.Host.Position;
            camera.Host.Position = now == shaken ? before : now - (shaken - before);
        }
        m_moved.Clear();
    }
}
