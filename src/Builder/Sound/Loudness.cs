namespace TavinWendle.Builder;

/// <summary>How loud music feels, in LUFS: high tones count more, low ones less, and pauses not at all.</summary>
internal static class Loudness
{
    private const float SilentBelow = -70;
    private const float QuietBelow = -10;

    public static float Of(ReadOnlySpan<float> sound, int rate)
    {
        float[] heard = Weigh(sound, rate);
        int block = rate * 4 / 10;
        List<double> powers = [];
        for (int start = 0; start + block <= heard.Length; start += block / 4)
        {
            double power = 0;
            foreach (float sample in heard.AsSpan(start, block))
            {
                power += sample * sample;
            }
            powers.Add(power / block);
        }
        powers.RemoveAll(static power => Level(power) < SilentBelow);
        if (powers.Count == 0)
        {
            return SilentBelow;
        }
        double gate = Level(powers.Average()) + QuietBelow;
        return (float)Level(powers.Where(power => Level(power) >= gate).Average());
    }

    private static double Level(double power) => -0.691 + 10 * Math.Log10(power + 1e-12);

    /// <summary>The head raises what is above 1.5 kHz by 4 dB; below 40 Hz nobody hears much.</summary>
    private static float[] Weigh(ReadOnlySpan<float> sound, int rate)
    {
        float[] heard = new float[sound.Length];
        float reach = 1 - MathF.Exp(-MathF.Tau * 1500 / rate);
        float deepReach = 1 - MathF.Exp(-MathF.Tau * 38 / rate);
        float dull = 0;
        float deep = 0;
        float deeper = 0;
        for (int i = 0; i < sound.Length; i++)
        {
            dull += (sound[i] - dull) * reach;
            float raised = dull + (sound[i] - dull) * 1.585f;
            deep += (raised - deep) * deepReach;
            float once = raised - deep;
            deeper += (once - deeper) * deepReach;
            heard[i] = once - deeper;
        }
        return heard;
    }
}
