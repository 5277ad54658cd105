using System.Xml.Linq;

namespace TavinWendle.Builder;

/// <summary>
/// Reads <c>music</c>: parts with a row of notes for each instrument, played in the given order, round and round.
/// <para>A word is half a beat: a note, several joined by "+", "." for a pause, "-" to hold on; "|" parts the
/// bars. "~" puts the next higher note of D major before it, quickly. A shorter row begins again until the part is over.</para>
/// <para>A row with <c>octave</c> plays the part's <c>chords</c>, one a bar: its words are steps of the chord, from 1 on,
/// and 4 is the root again, an octave higher. An "x" is the row's own <c>note</c>, as for drums and rattles.</para>
/// </summary>
internal static class MusicReader
{
    private const int StepsPerBeat = 2;

    /// <summary>The part of a step that the quick note before the real one takes.</summary>
    private const float Grace = 0.22f;

    public static Recipe Read(XElement music)
    {
        double step = 60 / SoundReader.Number(music, "tempo", 100) / StepsPerBeat;
        int bar = (int)SoundReader.Number(music, "beats", 4) * StepsPerBeat;
        float swing = SoundReader.Number(music, "swing", 0);
        Dictionary<string, XElement> parts = music.Elements("part").ToDictionary(static part => part.Attribute("name")?.Value ?? "");
        List<Note> notes = [];
        Random hand = new(3);
        int steps = 0;
        foreach (string name in SoundReader.Words(music, "order"))
        {
            XElement part = parts.GetValueOrDefault(name) ?? throw new FormatException($"there is no part \"{name}\"");
            int length = SoundReader.Words(part, "chords").Length * bar;
            length = length > 0 ? length : part.Elements().Max(static row => WordsOf(row).Length);
            foreach (XElement row in part.Elements())
            {
                CheckBars(row, name, bar);
                notes.AddRange(ReadRow(row, part, bar, length).Select(note =>
                {
                    // Nobody in a band plays like a clock.
                    double late = (int)note.At % 2 == 1 ? swing : 0;
                    double at = (steps + note.At + late) * step + hand.NextDouble() * 0.012;
                    float accent = (int)note.At % bar == 0 ? 1.12f : (int)note.At % 2 == 0 ? 1 : 0.88f;
                    return note with
                    {
                        At = at,
                        Length = (float)(note.Length * step) + note.Fade,
                        Volume = note.Volume * accent * (0.92f + 0.16f * hand.NextSingle()),
                    };
                }));
            }
            steps += length;
        }
        return new Recipe { Notes = notes, Loops = true, Length = steps * step, Room = SoundReader.Number(music, "room", 0.35f) };
    }

    /// <summary>Notes whose times are still steps of their part.</summary>
    private static IEnumerable<Note> ReadRow(XElement row, XElement part, int bar, int length)
    {
        string[] words = WordsOf(row);
        string[] chords = SoundReader.Words(part, "chords");
        Instrument instrument = SoundReader.InstrumentOf(row);
        int octave = (int)SoundReader.Number(row, "octave", 0);
        float[] band = [.. SoundReader.Words(row, "note").Select(Pitch.Parse)];
        Note plain = new()
        {
            Instrument = instrument,
            Volume = SoundReader.Number(row, "volume", 1),
            Fade = SoundReader.Number(row, "fade", instrument.IsHeld ? 0.12f : 1.2f),
            Rise = SoundReader.Number(row, "rise", instrument.IsHeld ? 0.03f : 0),
            Mouth = row.Attribute("mouth")?.Value ?? "a",
        };
        for (int at = 0; at < length; at++)
        {
            string word = words[at % words.Length];
            if (word is "." or "-")
            {
                continue;
            }
            int held = 1;
            while (at + held < length && words[(at + held) % words.Length] == "-")
            {
                held++;
            }
            foreach (string one in word.TrimStart('~').Split('+'))
            {
                float pitch = octave > 0 ? Step(one, Pitch.Chord(chords[at / bar]), octave) : one == "x" ? band[0] : Pitch.Parse(one);
                float high = band.Length > 1 ? band[1] : pitch;
                // What is struck or shaken does not last as long as its step.
                Note note = plain with { At = at, Length = band.Length > 0 ? 0 : held, From = pitch, To = pitch, HighFrom = high, HighTo = high };
                if (word.StartsWith('~'))
                {
                    float above = Pitch.Above(pitch);
                    yield return note with { Length = Grace, Fade = 0.03f, Volume = note.Volume * 0.8f, From = above, To = above };
                    note = note with { At = at + Grace, Length = held - Grace };
                }
                yield return note;
            }
        }
    }

    private static float Step(string word, int[] chord, int octave)
    {
        if (!int.TryParse(word, out int step) || step < 1)
        {
            throw new FormatException($"\"{word}\" is no step of a chord");
        }
        step--;
        return Pitch.Of(chord[step % chord.Length] + 12 * (octave + 1 + step / chord.Length));
    }

    private static void CheckBars(XElement row, string part, int bar)
    {
        string[] bars = row.Value.Split('|');
        for (int i = 0; i < bars.Length; i++)
        {
            int steps = bars[i].Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries).Length;
            if (steps == 0 || steps % bar != 0)
            {
                throw new FormatException($"part {part}, {row.Name.LocalName}, bar {i + 1} has {steps} steps, not {bar}");
            }
        }
    }

    private static string[] WordsOf(XElement row) =>
        [.. row.Value.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries).Where(static word => word != "|")];
}
