using System.Xml.Linq;
using TavinWendle.Engine;

namespace TavinWendle.Builder;

/// <summary>Turns the recipe of a sound or a piece of music into samples. Equal recipes give equal samples.</summary>
public static class SoundRenderer
{
    private const int SoundRate = 44100;
    private const int MusicRate = 32000;
    private const float MusicLoudness = -20;

    /// <summary>How far a sound is pressed against its loudest sample.</summary>
    private const float Drive = 1.5f;

    /// <summary>Nothing begins or ends faster, or it would click.</summary>
    private const float Softest = 0.003f;

    /// <summary>Seconds for the room to become silent.</summary>
    private const float Tail = 0.6f;

    public static SoundClip Render(XElement recipe, string name)
    {
        bool isMusic = recipe.Name.LocalName == "music";
        Recipe read = isMusic ? MusicReader.Read(recipe) : SoundReader.Read(recipe);
        int rate = isMusic ? MusicRate : SoundRate;
        float[] sound = Mix(read, rate);
        float loudest = MathF.Pow(10, read.Peak / 20);
        float volume = isMusic
            ? MathF.Pow(10, (MusicLoudness - Loudness.Of(sound, rate)) / 20) / loudest
            : Drive / Math.Max(0.0001f, sound.Max(MathF.Abs));
        // Single peaks are rounded off, so that the rest can be louder.
        short[] samples = [.. Trim(sound, read, rate).Select(sample =>
            (short)(MathF.Tanh(sample * volume) * loudest * short.MaxValue))];
        return new SoundClip(name, rate, samples)
        {
            Variation = read.Variation,
            ClimbWithin = read.ClimbWithin,
            ClimbSteps = read.ClimbSteps,
        };
    }

    private static float[] Mix(Recipe recipe, int rate)
    {
        double end = recipe.Notes.Max(static note => note.At + note.Length) + (recipe.Room > 0 ? Tail : 0);
        float[] sound = new float[(int)Math.Ceiling((recipe.Loops ? recipe.Length : end) * rate)];
        Random chance = new(17);
        foreach (Note note in recipe.Notes)
        {
            float[] wave = new float[Math.Max(1, (int)(note.Length * rate))];
            note.Instrument.Play(note, wave, rate, chance);
            float volume = note.Volume * note.Instrument.Level;
            int start = (int)(note.At * rate);
            for (int i = 0; i < wave.Length; i++)
            {
                int at = start + i;
                // What rings on after the end of a loop is heard at its beginning.
                if (recipe.Loops)
                {
                    at %= sound.Length;
                }
                if (at < sound.Length)
                {
                    sound[at] += wave[i] * volume * Envelope(note, (float)i / rate);
                }
            }
        }
        new Room(rate).Fill(sound, recipe.Room, recipe.Loops);
        Brighten(sound, recipe.Loops, rate);
        return sound;
    }

    /// <summary>Raises what makes plucks and bows clear, as a hall with wooden walls does.</summary>
    private static void Brighten(Span<float> sound, bool loops, int rate)
    {
        float reach = 1 - MathF.Exp(-MathF.Tau * 2000 / rate);
        float dull = 0;
        // A loop comes from its own end.
        foreach (float sample in loops ? sound[^(rate / 100)..] : [])
        {
            dull += (sample - dull) * reach;
        }
        foreach (ref float sample in sound)
        {
            dull += (sample - dull) * reach;
            sample += (sample - dull) * 0.9f;
        }
    }

    private static float Envelope(Note note, float seconds)
    {
        float rise = Math.Min(1, seconds / Math.Max(Softest, note.Rise));
        float left = Math.Clamp((note.Length - seconds) / Math.Max(Softest, note.Fade), 0, 1);
        return rise * left * left * (3 - 2 * left);
    }

    /// <summary>Cuts the silence at the end, and the last bit of sound softly.</summary>
    private static float[] Trim(float[] sound, Recipe recipe, int rate)
    {
        if (recipe.Loops)
        {
            return sound;
        }
        float silence = sound.Max(MathF.Abs) * 0.002f;
        int length = Array.FindLastIndex(sound, sample => MathF.Abs(sample) > silence) + 1;
        int soft = Math.Min(length, rate / 100);
        for (int i = 0; i < soft; i++)
        {
            sound[length - 1 - i] *= (float)i / soft;
        }
        return sound[..length];
    }
}
