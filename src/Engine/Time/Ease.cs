/*
 * Bends a share of time into a share of the way, with one accelerating curve per family in In,
 * which At mirrors for the Out kinds and halves and joins for the InOut kinds.
 */
namespace TavinWendle.Engine;

/// <summary>How a movement speeds up and slows down.</summary>
public enum Ease
{
    Linear,
    InSine, OutSine, InOutSine,
    InQuad, OutQuad, InOutQuad,
    InCubic, OutCubic, InOutCubic,
    InQuart, OutQuart, InOutQuart,
    InQuint, OutQuint, InOutQuint,
    InExpo, OutExpo, InOutExpo,
    InCirc, OutCirc, InOutCirc,
    InBack, OutBack, InOutBack,
    InElastic, OutElastic, InOutElastic,
    InBounce, OutBounce, InOutBounce,
}

public static class Eases
{
    private const float Overshoot = 1.70158f;
    private const float Period = 0.3f;

    /// <summary>The share of the way that is done after a share of the time.</summary>
    public static float At(this Ease ease, float time)
    {
        // Linear has to leave here, since its value 0 would give a remainder of -1 and be treated
        // as InOut.
        if (ease == Ease.Linear || time <= 0 || time >= 1)
        {
            return Math.Clamp(time, 0, 1);
        }
        // The order of the enum carries this: InOutCubic is 9, so family 2 and remainder 2, and at
        // time 0.25 the result is 0.5³ / 2 = 0.0625.
        int family = ((int)ease - 1) / 3;
        return (((int)ease - 1) % 3) switch
        {
            0 => In(family, time),
            1 => 1 - In(family, 1 - time),
            _ => time < 0.5f ? In(family, time * 2) / 2 : 1 - In(family, 2 - time * 2) / 2,
        };
    }

    private static float In(int family, float t) => family switch
    {
        0 => 1 - MathF.Cos(t * MathF.PI / 2),
        1 => t * t,
        2 => t * t * t,
        3 => t * t * t * t,
        4 => t * t * t * t * t,
        5 => MathF.Pow(2, 10 * (t - 1)),
        6 => 1 - MathF.Sqrt(1 - t * t),
        7 => t * t * ((Overshoot + 1) * t - Overshoot),
        8 => -MathF.Pow(2, 10 * (t - 1)) * MathF.Sin((t - 1 - Period / 4) * 2 * MathF.PI / Period),
        _ => 1 - Bounce(1 - t),
    };

    private static float Bounce(float t)
    {
        const float Strength = 7.5625f;
        const float Width = 2.75f;
        // Each branch shifts t to the middle of its own arc before squaring: 0.5 becomes about
        // -0.045, which gives 0.766.
        return t switch
        {
            < 1 / Width => Strength * t * t,
            < 2 / Width => Strength * (t -= 1.5f / Width) * t + 0.75f,
            < 2.5f / Width => Strength * (t -= 2.25f / Width) * t + 0.9375f,
            _ => Strength * (t -= 2.625f / Width) * t + 0.984375f,
        };
    }
}
