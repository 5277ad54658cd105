using System.Globalization;
using System.Xml.Linq;

namespace TavinWendle.Builder;

/// <summary>
/// Reads a <c>sound</c>: <c>tone</c>, <c>pluck</c> and <c>noise</c> with <c>at note length fade volume</c>.
/// <para>Several notes sound together, or one after another with <c>every</c>; <c>times</c> goes on through them again,
/// <c>loose</c> makes them less regular. <c>to</c> is the pitch at the end, <c>rise</c> a soft beginning. The
/// <c>voice</c> names the instrument. A noise has two frequencies for a note: from low to high.</para>
/// </summary>
internal static class SoundReader
{
    public static Recipe Read(XElement sound)
    {
        List<Note> notes = [];
        Random chance = new(5);
        foreach (XElement element in sound.Elements())
        {
            notes.AddRange(element.Name.LocalName == "noise" ? ReadNoise(element, chance) : ReadNotes(element, chance));
        }
        if (notes.Count == 0)
        {
            throw new FormatException("the recipe makes no sound");
        }
        float length = Number(sound, "loop", 0);
        return new Recipe
        {
            Notes = notes,
            Loops = length > 0,
            Length = length,
            Peak = Number(sound, "peak", -6),
            Room = Number(sound, "room", 0.25f),
            Variation = Number(sound, "vary", 0),
            ClimbWithin = Number(sound, "within", 0),
            ClimbSteps = (int)Number(sound, "climb", 0),
        };
    }

    public static float Number(XElement element, string name, float otherwise) =>
        element.Attribute(name) is not { } attribute ? otherwise
        : float.TryParse(attribute.Value, CultureInfo.InvariantCulture, out float number) ? number
        : throw new FormatException($"{name}: \"{attribute.Value}\" is no number");

    public static string[] Words(XElement element, string name) =>
        element.Attribute(name)?.Value.Split(' ', StringSplitOptions.RemoveEmptyEntries) ?? [];

    public static Instrument InstrumentOf(XElement element) => Instrument.Find(
        element.Attribute("voice")?.Value ?? element.Name.LocalName switch
        {
            "pluck" => "lute",
            "tone" => "sine",
            "noise" => "noise",
            string other => throw new FormatException($"<{other}> is neither tone, pluck nor noise"),
        });

    private static IEnumerable<Note> ReadNotes(XElement element, Random chance)
    {
        float[] pitches = [.. Words(element, "note").Select(Pitch.Parse)];
        float[] ends = [.. Words(element, "to").Select(Pitch.Parse)];
        if (pitches.Length == 0)
        {
            throw new FormatException($"<{element.Name}> needs a note");
        }
        foreach ((int index, Note note) in Repeat(element, pitches.Length, chance))
        {
            float from = pitches[index];
            yield return note with { From = from, To = ends.Length == 0 ? from : ends[index % ends.Length] };
        }
    }

    private static IEnumerable<Note> ReadNoise(XElement element, Random chance)
    {
        float[] from = [.. Words(element, "note").Select(Pitch.Parse)];
        float[] to = [.. Words(element, "to").Select(Pitch.Parse)];
        if (from.Length != 2 || to.Length is not (0 or 2))
        {
            throw new FormatException("a noise has two frequencies, the lowest and the highest");
        }
        to = to.Length == 0 ? from : to;
        foreach ((_, Note note) in Repeat(element, 1, chance))
        {
            yield return note with { From = from[0], To = to[0], HighFrom = from[1], HighTo = to[1] };
        }
    }

    /// <summary>The notes of one element without their pitches, each with its place in the list of pitches.</summary>
    private static IEnumerable<(int Index, Note Note)> Repeat(XElement element, int pitches, Random chance)
    {
        Instrument instrument = InstrumentOf(element);
        float length = Number(element, "length", 0.3f);
        float every = Number(element, "every", 0);
        float loose = Number(element, "loose", 0);
        int times = (int)Number(element, "times", pitches);
        Note note = new()
        {
            Instrument = instrument,
            Length = length,
            Fade = Number(element, "fade", length * (instrument.IsHeld ? 0.6f : 0.3f)),
            Rise = Number(element, "rise", 0),
            Volume = Number(element, "volume", 1),
            Mouth = element.Attribute("mouth")?.Value ?? "a",
            Rough = Number(element, "rough", 0),
        };
        for (int i = 0; i < times; i++)
        {
            float slip = loose * (chance.NextSingle() * 2 - 1);
            yield return (i % pitches, note with
            {
                At = Math.Max(0, Number(element, "at", 0) + i * every + slip * every),
                Volume = note.Volume * (1 - loose * chance.NextSingle()),
            });
        }
    }
}
