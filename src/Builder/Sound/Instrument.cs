namespace TavinWendle.Builder;

/// <summary>Makes the bare wave of a note. The recipe's rise, fade and volume are laid over it afterwards.</summary>
internal abstract class Instrument
{
    private static readonly Dictionary<string, Instrument> s_all = new()
    {
        ["sine"] = new Chime((1, 1, 0)) { Level = 0.4f },
        ["bell"] = new Chime((1, 1, 5), (2.76f, 0.45f, 9), (5.4f, 0.22f, 16), (8.93f, 0.1f, 26)) { Level = 1.2f },
        ["glass"] = new Chime((1, 1, 7), (2.32f, 0.6f, 9), (4.25f, 0.5f, 12), (6.63f, 0.35f, 18), (9.38f, 0.2f, 24)) { Level = 1.2f },
        ["metal"] = new Chime((1, 0.8f, 6), (1.47f, 0.7f, 7), (2.09f, 0.6f, 8), (2.56f, 0.5f, 10), (3.39f, 0.4f, 12)) { Level = 1.2f },
        ["wood"] = new Chime((1, 1, 12), (2.57f, 0.35f, 22), (4.95f, 0.12f, 40)) { Level = 1.8f },
        ["drum"] = new Drum { Level = 1.2f },
        ["flute"] = new Flute { Level = 0.4f },
        ["fiddle"] = new Fiddle { Level = 0.42f },
        ["horn"] = new Horn { Level = 0.5f },
        ["throat"] = new Throat { Level = 2.2f },
        ["lute"] = new Lute(bright: 0.85f, lasting: 1, 0.9988f, 1.0012f) { Level = 0.6f },
        ["harp"] = new Lute(bright: 0.6f, lasting: 1.6f, 1) { Level = 0.85f },
        ["noise"] = new Noise { Level = 0.4f },
    };

    /// <summary>Makes all instruments about as loud at the same volume.</summary>
    public float Level { get; private init; } = 1;

    /// <summary>Plays on until it is told to stop; others die away by themselves.</summary>
    public virtual bool IsHeld => false;

    public static Instrument Find(string name) => s_all.GetValueOrDefault(name)
        ?? throw new FormatException($"there is no instrument \"{name}\", only {string.Join(", ", s_all.Keys)}");

    public abstract void Play(Note note, Span<float> wave, int rate, Random chance);

    /// <summary>Late and growing, as a player's hand makes it.</summary>
    protected static float Vibrato(float seconds, float depth, float perSecond = 5.3f) =>
        1 + depth * Math.Clamp((seconds - 0.15f) * 3, 0, 1) * MathF.Sin(seconds * perSecond * MathF.Tau);

    /// <summary>The sum of many overtones, each of them quieter than the one before by a factor, or by its number.</summary>
    protected static float Overtones(double phase, int count, float fading)
    {
        // Each sine follows from the two before it.
        (double before, double cos) = Math.SinCos(phase * Math.Tau);
        double earlier = 0;
        double sum = before;
        double level = 1;
        for (int partial = 2; partial <= count; partial++)
        {
            (earlier, before) = (before, 2 * cos * before - earlier);
            level *= fading;
            sum += fading == 1 ? before / partial : before * level;
        }
        return (float)sum;
    }

    /// <summary>No note is hit exactly.</summary>
    protected static float Tuning(Random chance) => 1 + (chance.NextSingle() - 0.5f) * 0.003f;
}

/// <summary>Partials that each die away at their own speed: bells, wood, glass, or a bare sine.</summary>
internal sealed class Chime(params (float Ratio, float Level, float Speed)[] partials) : Instrument
{
    public override bool IsHeld => partials[0].Speed == 0;

    public override void Play(Note note, Span<float> wave, int rate, Random chance)
    {
        foreach ((float ratio, float level, float speed) in partials)
        {
            double phase = 0;
            for (int i = 0; i < wave.Length; i++)
            {
                float share = (float)i / wave.Length;
                float pitch = note.PitchAt(share) * ratio;
                phase += pitch / rate;
                if (pitch < rate * 0.45f)
                {
                    wave[i] += (float)Math.Sin(phase * Math.Tau) * level * MathF.Exp(-speed * share);
                }
            }
        }
    }
}

/// <summary>A skin: a sine that falls into its pitch, and the slap of the hand.</summary>
internal sealed class Drum : Instrument
{
    public override void Play(Note note, Span<float> wave, int rate, Random chance)
    {
        Filter slap = default;
        double phase = 0;
        for (int i = 0; i < wave.Length; i++)
        {
            float seconds = (float)i / rate;
            float share = (float)i / wave.Length;
            phase += note.PitchAt(share) * (1 + 1.1f * MathF.Exp(-seconds * 45)) / rate;
            slap.Next(chance.NextSingle() * 2 - 1, 900, 1, rate);
            wave[i] = (float)Math.Sin(phase * Math.Tau) * MathF.Exp(-5 * share)
                + (float)Math.Sin(phase * Math.Tau * 1.59) * 0.5f * MathF.Exp(-9 * share)
                + (float)Math.Sin(phase * Math.Tau * 2.3) * 0.35f * MathF.Exp(-14 * share)
                + slap.Band * 0.5f * MathF.Exp(-seconds * 90);
        }
    }
}

/// <summary>A wooden flute: nearly a sine, with breath.</summary>
internal sealed class Flute : Instrument
{
    public override bool IsHeld => true;

    public override void Play(Note note, Span<float> wave, int rate, Random chance)
    {
        Filter breath = default;
        double phase = 0;
        float tuning = Tuning(chance);
        for (int i = 0; i < wave.Length; i++)
        {
            float seconds = (float)i / rate;
            float pitch = note.PitchAt((float)i / wave.Length) * tuning * Vibrato(seconds, 0.006f) * (1 - 0.02f * MathF.Exp(-seconds * 60));
            phase += pitch / rate;
            breath.Next(chance.NextSingle() * 2 - 1, pitch * 1.5f, 2, rate);
            float chiff = 0.05f + 0.25f * MathF.Exp(-seconds * 40);
            wave[i] = Overtones(phase, 4, 0.25f)
                * (0.8f + 0.2f * MathF.Min(1, seconds * 4)) * Vibrato(seconds, 0.1f) + breath.Band * chiff;
        }
    }
}

/// <summary>A bowed string in a wooden body.</summary>
internal sealed class Fiddle : Instrument
{
    public override bool IsHeld => true;

    public override void Play(Note note, Span<float> wave, int rate, Random chance)
    {
        Filter belly = default;
        Filter bridge = default;
        double phase = chance.NextDouble();
        float tuning = Tuning(chance);
        for (int i = 0; i < wave.Length; i++)
        {
            float seconds = (float)i / rate;
            float pitch = note.PitchAt((float)i / wave.Length) * tuning * Vibrato(seconds, 0.008f, 5.7f) * (1 - 0.012f * MathF.Exp(-seconds * 35));
            phase += pitch / rate;
            float sum = Overtones(phase, Math.Min(16, (int)(rate * 0.42f / pitch)), fading: 1);
            sum += (chance.NextSingle() - 0.5f) * 0.04f;
            belly.Next(sum, 480, 1.2f, rate);
            bridge.Next(sum, 2300, 1.5f, rate);
            wave[i] = sum * 0.35f + belly.Band * 0.5f + bridge.Band * 0.22f;
        }
    }
}

/// <summary>Brass: the louder it is, the brighter.</summary>
internal sealed class Horn : Instrument
{
    public override bool IsHeld => true;

    public override void Play(Note note, Span<float> wave, int rate, Random chance)
    {
        double phase = 0;
        for (int i = 0; i < wave.Length; i++)
        {
            float seconds = (float)i / rate;
            float pitch = note.PitchAt((float)i / wave.Length) * Vibrato(seconds, 0.004f, 4.8f) * (1 - 0.03f * MathF.Exp(-seconds * 30));
            phase += pitch / rate;
            float bright = 0.45f + 0.25f * (1 - MathF.Exp(-seconds * 14));
            wave[i] = Overtones(phase, Math.Min(10, (int)(rate * 0.42f / pitch)), bright) * 0.6f;
        }
    }
}

/// <summary>Somebody's voice: people, trolls and beasts.</summary>
internal sealed class Throat : Instrument
{
    private static readonly Dictionary<char, float[]> s_vowels = new()
    {
        ['a'] = [800, 1250, 2600],
        ['o'] = [460, 820, 2500],
        ['u'] = [330, 680, 2300],
        ['e'] = [470, 1900, 2600],
        ['i'] = [290, 2250, 3000],
        ['m'] = [240, 900, 2100],
    };

    public override bool IsHeld => true;

    public override void Play(Note note, Span<float> wave, int rate, Random chance)
    {
        Span<Filter> mouth = [default, default, default];
        float[] levels = [1, 0.55f, 0.25f];
        // A deep voice belongs to somebody big.
        float size = Math.Clamp(MathF.Pow(note.From / 160, 0.3f), 0.6f, 1.7f);
        double phase = 0;
        float shake = 0;
        for (int i = 0; i < wave.Length; i++)
        {
            float seconds = (float)i / rate;
            float share = (float)i / wave.Length;
            shake += (chance.NextSingle() - 0.5f - shake * 0.02f) * 0.05f;
            phase += note.PitchAt(share) * (1 + shake * (0.02f + note.Rough * 0.06f)) / rate;
            float cycle = (float)(phase % 1);
            float pulse = cycle < 0.6f ? MathF.Sin(cycle / 0.6f * MathF.PI) - 0.6f : -0.6f + (cycle - 0.6f) * 0.5f;
            float air = (chance.NextSingle() - 0.5f) * (0.06f + note.Rough * 0.3f);
            float growl = 1 - note.Rough * 0.5f * (1 + MathF.Sin(seconds * 29 * MathF.Tau + shake * 9));
            float source = (pulse + air) * growl;
            float sum = 0;
            for (int part = 0; part < mouth.Length; part++)
            {
                mouth[part].Next(source, Formant(note.Mouth, share, part) * size, 7, rate);
                sum += mouth[part].Band * levels[part];
            }
            wave[i] = sum * 0.4f;
        }
    }

    private static float Formant(string mouth, float share, int part)
    {
        float at = share * (mouth.Length - 1);
        int from = Math.Min((int)at, mouth.Length - 1);
        int to = Math.Min(from + 1, mouth.Length - 1);
        return float.Lerp(Find(mouth[from])[part], Find(mouth[to])[part], at - from);
    }

    private static float[] Find(char vowel) =>
        s_vowels.GetValueOrDefault(vowel) ?? throw new FormatException($"a throat cannot say \"{vowel}\"");
}

/// <summary>A pulse that runs up and down a string and loses its edge. A lute has two strings for each note.</summary>
internal sealed class Lute(float bright, float lasting, params float[] strings) : Instrument
{
    public override void Play(Note note, Span<float> wave, int rate, Random chance)
    {
        foreach (float tuning in strings)
        {
            Pluck(note with { From = note.From * tuning }, wave, rate, chance);
        }
    }

    private void Pluck(Note note, Span<float> wave, int rate, Random chance)
    {
        // Taking the mean of two samples costs half a sample of the string's length.
        float length = rate / note.From - 0.5f;
        float[] line = Excite((int)MathF.Ceiling(length), note.Volume, chance);
        float early = line.Length - length;
        float seconds = lasting * (0.8f + 160 / note.From);
        float keep = MathF.Pow(0.001f, 1 / (note.From * seconds));
        float last = 0;
        float body = 0;
        int at = 0;
        for (int i = 0; i < wave.Length; i++)
        {
            int next = (at + 1) % line.Length;
            float now = line[at] + (line[next] - line[at]) * early;
            float soft = (now + last) / 2 * keep;
            last = now;
            line[at] = soft;
            at = next;
            body += (soft - body) * 0.12f;
            wave[i] += soft + body * 0.5f;
        }
    }

    /// <summary>A pulse as wide as the finger is from the bridge. The harder it is plucked, the sharper its edges.</summary>
    private float[] Excite(int length, float volume, Random chance)
    {
        float edge = Math.Clamp(bright * (0.6f + volume * 0.5f), 0.1f, 0.9f);
        int finger = Math.Max(1, (int)(length * 0.22f));
        float[] line = new float[length];
        float soft = 0;
        float softer = 0;
        // The second round begins where the first one ended, as if the string had always swung.
        for (int i = 0; i < 2 * length; i++)
        {
            float pulse = i % length < finger ? 1 : -(float)finger / (length - finger);
            soft += (pulse + 0.12f * (chance.NextSingle() * 2 - 1) - soft) * edge;
            softer += (soft - softer) * edge;
            line[i % length] = softer;
        }
        return line;
    }
}

/// <summary>Air, leaves, stone and water: noise between two frequencies.</summary>
internal sealed class Noise : Instrument
{
    public override bool IsHeld => true;

    public override void Play(Note note, Span<float> wave, int rate, Random chance)
    {
        Filter low = default;
        Filter high = default;
        for (int i = 0; i < wave.Length; i++)
        {
            float share = (float)i / wave.Length;
            low.Next(chance.NextSingle() * 2 - 1, note.PitchAt(share), 0.8f, rate);
            high.Next(low.High, note.HighFrom * MathF.Pow(note.HighTo / note.HighFrom, share), 0.8f, rate);
            wave[i] = high.Low * (1 + note.Rough * MathF.Sin(i * 31 * MathF.Tau / rate));
        }
    }
}
