using System.Text;
using System.Xml.Linq;
using TavinWendle.Engine;

namespace TavinWendle.Builder;

/// <summary>Writes recipes as WAV files, to listen to while one works on them, with their length, loudness and loudest moment.</summary>
internal static class SoundSheet
{
    /// <summary>The folder to write to, then recipes or folders of them.</summary>
    public static void Write(string[] arguments)
    {
        string folder = Directory.CreateDirectory(arguments[0]).FullName;
        string[] files = [.. arguments[1..].SelectMany(static path => Directory.Exists(path) ? Directory.GetFiles(path, "*.xml") : [path])
            .Order(StringComparer.Ordinal)];
        string[] lines = new string[files.Length];
        Parallel.For(0, files.Length, i =>
        {
            string name = Path.GetFileNameWithoutExtension(files[i]);
            SoundClip clip = SoundRenderer.Render(XElement.Load(files[i]), name);
            byte[] samples = clip.ToBytes()[SoundClip.HeaderLength..];
            WriteWave(Path.Combine(folder, $"{name}.wav"), samples, clip.Rate);
            float[] heard = new float[samples.Length / 2];
            for (int k = 0; k < heard.Length; k++)
            {
                heard[k] = BitConverter.ToInt16(samples, k * 2) / (float)short.MaxValue;
            }
            lines[i] = $"{name,-24} {clip.Length,6:0.00} s  peak {20 * MathF.Log10(heard.Max(MathF.Abs)),6:0.0} dB  "
                + $"loudness {Loudness.Of(heard, clip.Rate),6:0.0} LUFS  loudest at {LoudestMoment(heard, clip.Rate),5:0.00} s";
        });
        Console.WriteLine(string.Join(Environment.NewLine, lines));
    }

    /// <summary>In seconds, to put beside the moment when the picture hits.</summary>
    private static float LoudestMoment(float[] heard, int rate)
    {
        const float Seconds = 0.02f;
        return heard.Chunk((int)(rate * Seconds)).Index().MaxBy(static step => step.Item.Sum(static sample => sample * sample)).Index * Seconds;
    }

    private static void WriteWave(string file, byte[] samples, int rate)
    {
        using BinaryWriter writer = new(File.Create(file));
        writer.Write(Encoding.ASCII.GetBytes("RIFF"));
        writer.Write(36 + samples.Length);
        writer.Write(Encoding.ASCII.GetBytes("WAVEfmt "));
        writer.Write(16);
        writer.Write((short)1);
        writer.Write((short)1);
        writer.Write(rate);
        writer.Write(rate * 2);
        writer.Write((short)2);
        writer.Write((short)16);
        writer.Write(Encoding.ASCII.GetBytes("data"));
        writer.Write(samples.Length);
        writer.Write(samples);
    }
}
