using System.Runtime.InteropServices;
using System.Xml.Linq;
using TavinWendle.Builder;

namespace TavinWendle.Tests;

public class SoundRendererTests
{
    private static (SoundClip Clip, short[] Samples) Render(string recipe)
    {
        SoundClip clip = SoundRenderer.Render(XElement.Parse(recipe), "test");
        return (clip, MemoryMarshal.Cast<byte, short>(clip.ToBytes().AsSpan(SoundClip.HeaderLength)).ToArray());
    }

    /// <summary>The frequency whose wave fits best on itself, looked for a whole tone around the wanted one.</summary>
    private static double Frequency(short[] samples, int rate, double wanted)
    {
        const int From = 8000;
        const int Length = 8000;
        double best = 0;
        double bestFit = double.MinValue;
        for (double frequency = wanted / 1.1; frequency < wanted * 1.1; frequency *= 1.001)
        {
            double sin = 0;
            double cos = 0;
            for (int i = 0; i < Length; i++)
            {
                double window = Math.Sin(Math.PI * i / Length);
                (double s, double c) = Math.SinCos(Math.Tau * frequency * i / rate);
                sin += samples[From + i] * s * window;
                cos += samples[From + i] * c * window;
            }
            double fit = sin * sin + cos * cos;
            (best, bestFit) = fit > bestFit ? (frequency, fit) : (best, bestFit);
        }
        return best;
    }

    [Theory]
    [InlineData("pluck", "lute", "D3", 146.83)]
    [InlineData("pluck", "harp", "A5", 880.0)]
    [InlineData("tone", "flute", "F#5", 739.99)]
    [InlineData("tone", "fiddle", "D4", 293.66)]
    [InlineData("tone", "horn", "A3", 220.0)]
    public void Every_instrument_is_in_tune(string element, string voice, string note, double frequency)
    {
        (SoundClip clip, short[] samples) = Render($"<sound room='0'><{element} voice='{voice}' note='{note}' length='0.6'/></sound>");
        Assert.Equal(1, Frequency(samples, clip.Rate, frequency) / frequency, 0.004);
    }

    [Fact]
    public void A_sound_begins_and_ends_softly_at_the_asked_loudness()
    {
        (_, short[] samples) = Render("<sound peak='-12'><tone note='A4' length='0.2' fade='0'/><noise note='200 5000' length='0.2'/></sound>");
        Assert.InRange(Math.Abs((int)samples[0]), 0, 300);
        Assert.InRange(Math.Abs((int)samples[^1]), 0, 300);
        Assert.InRange(20 * Math.Log10(samples.Max(static sample => Math.Abs((int)sample)) / 32767.0), -13.5, -12);
    }

    [Fact]
    public void Music_goes_round_without_a_seam()
    {
        const string Waltz = """
            <music tempo="120" beats="3" order="A B">
              <part name="A" chords="D G"> <tone voice="flute">D5 - - F#5 - - | G5 - - - - -</tone> <pluck octave="3">1 3 4 5 4 3</pluck> </part>
              <part name="B" chords="A"> <tone voice="fiddle">~E5 - - - - -</tone> </part>
            </music>
            """;
        (SoundClip clip, short[] samples) = Render(Waltz);
        Assert.Equal(3 * 3 * 0.5, clip.Length, 0.001);

        int steepest = samples.Zip(samples.Skip(1), static (a, b) => Math.Abs(a - b)).Max();
        Assert.InRange(Math.Abs(samples[0] - samples[^1]), 0, steepest);
        Assert.Equal(clip.ToBytes(), Render(Waltz).Clip.ToBytes());
    }

    [Theory]
    [InlineData("<sound/>", "makes no sound")]
    [InlineData("<sound><tone note='H4'/></sound>", "\"H4\" is no note")]
    [InlineData("<sound><tone note='A4' voice='tuba'/></sound>", "no instrument \"tuba\"")]
    [InlineData("<sound><noise note='400'/></sound>", "two frequencies")]
    [InlineData("<music order='B'><part name='A'/></music>", "no part \"B\"")]
    [InlineData("<music order='A'><part name='A'><tone>D4 - - - - - - - | D4 - -</tone></part></music>", "bar 2 has 3 steps, not 8")]
    public void A_wrong_recipe_says_what_is_wrong(string recipe, string message) =>
        Assert.Contains(message, Assert.Throws<FormatException>(() => Render(recipe)).Message, StringComparison.Ordinal);
}
