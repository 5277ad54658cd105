using System.Globalization;
using System.Numerics;
using System.Xml.Linq;

namespace TavinWendle.Engine;

/// <summary>
/// Reads the data of an animator: <c>state</c>, <c>go</c> and <c>clip</c>, the first two also in a <c>layer</c> each.
/// <para>A state has <c>name clip loop speed place enter leave</c>; <c>on</c> is a trigger that leads here from any
/// state, <c>next</c> the state after the clip. Other ways: <c>go</c> with <c>from to on when at fade</c>.</para>
/// <para>A track has keys <c>time:value,ease</c> for <c>x y z turn turnX turnY</c>, which are added to what the template
/// says, <c>scale scaleX scaleY</c>, which multiply it, <c>width height active</c>, and any property of a component,
/// such as <c>alpha</c> or <c>Piece.Shine</c>.</para>
/// </summary>
internal sealed class AnimatorReader
{
    private readonly List<string> m_parameters = [];
    private readonly Dictionary<string, AnimationClip> m_clips = [];

    private AnimatorReader()
    {
    }

    public static AnimatorMachine Read(XElement root)
    {
        AnimatorReader reader = new();
        foreach (XElement clip in root.Elements("clip"))
        {
            if (!reader.m_clips.TryAdd(Text(clip, "name"), ReadClip(clip)))
            {
                throw Fault(clip, $"there are two clips \"{Text(clip, "name")}\"");
            }
        }
        List<AnimatorLayer> layers = [];
        foreach (XElement layer in root.Elements("layer").Prepend(root))
        {
            if (layer.Elements("state").Any())
            {
                layers.Add(reader.ReadLayer(layer));
            }
        }
        return new AnimatorMachine(NameOf(root), layers, [.. reader.m_clips.Values], reader.m_parameters);
    }

    private AnimatorLayer ReadLayer(XElement layer)
    {
        List<AnimatorState> states = [.. layer.Elements("state").Select(ReadState)];
        List<AnimatorWay> fromAny = [];
        Dictionary<AnimatorState, List<AnimatorWay>> ways = states.ToDictionary(
            static state => state, static _ => new List<AnimatorWay>());
        int index = 0;
        foreach (XElement element in layer.Elements())
        {
            if (element.Name == "state")
            {
                AnimatorState state = states[index++];
                if (element.Attribute("on") is { } trigger)
                {
                    fromAny.Add(new AnimatorWay { To = state, Trigger = Parameter(trigger.Value) });
                }
                if (element.Attribute("next") is { } next)
                {
                    ways[state].Add(new AnimatorWay { To = Find(states, element, next.Value), ExitTime = 1 });
                }
            }
            else if (element.Name == "go")
            {
                AnimatorWay way = ReadWay(element, states);
                List<AnimatorWay> place = element.Attribute("from") is { } from ? ways[Find(states, element, from.Value)] : fromAny;
                place.Add(way);
            }
        }
        foreach (AnimatorState state in states)
        {
            state.Ways = [.. ways[state]];
        }
        return new AnimatorLayer { States = [.. states], AnyWays = [.. fromAny] };
    }

    private AnimatorState ReadState(XElement state)
    {
        string name = Text(state, "name");
        string clipName = state.Attribute("clip")?.Value ?? name;
        AnimationClip? clip = m_clips.GetValueOrDefault(clipName);
        if (clip is null && state.Attribute("clip") is not null)
        {
            throw Fault(state, $"there is no clip \"{clipName}\"");
        }
        return new AnimatorState
        {
            Name = name,
            Clip = clip,
            Loops = (bool?)state.Attribute("loop") ?? clip?.Loops ?? false,
            Speed = Number(state, "speed", 1),
            Place = state.Attribute("place") is { } place ? Parameter(place.Value) : -1,
            Enter = state.Attribute("enter")?.Value,
            Leave = state.Attribute("leave")?.Value,
        };
    }

    private AnimatorWay ReadWay(XElement go, List<AnimatorState> states) => new()
    {
        To = Find(states, go, Text(go, "to")),
        Trigger = go.Attribute("on") is { } trigger ? Parameter(trigger.Value) : -1,
        Conditions = [.. Split(go.Attribute("when")?.Value, ',').Select(text => ReadCondition(go, text))],
        ExitTime = Number(go, "at", -1),
        FadeSeconds = Number(go, "fade", 0),
    };

    private AnimatorCondition ReadCondition(XElement go, string text)
    {
        switch (Split(text, ' '))
        {
            case [string name]:
                return new AnimatorCondition(Parameter(name), Comparison.NotEqual, 0);
            case ["not", string name]:
                return new AnimatorCondition(Parameter(name), Comparison.Equal, 0);
            case [string name, string sign, string value] when float.TryParse(value, CultureInfo.InvariantCulture, out float number):
                Comparison? comparison = sign switch
                {
                    "=" or "==" => Comparison.Equal,
                    "!=" => Comparison.NotEqual,
                    "<" => Comparison.Less,
                    "<=" => Comparison.LessOrEqual,
                    ">" => Comparison.Greater,
                    ">=" => Comparison.GreaterOrEqual,
                    _ => null,
                };
                if (comparison is { } known)
                {
                    return new AnimatorCondition(Parameter(name), known, number);
                }
                break;
        }
        throw Fault(go, $"\"{text}\" is no condition; write \"Open\", \"not Open\" or \"Stage > 2\"");
    }

    private static AnimationClip ReadClip(XElement clip)
    {
        List<Track> tracks = [];
        foreach (XElement track in clip.Elements("track"))
        {
            string of = track.Attribute("of")?.Value ?? "";
            foreach (XAttribute attribute in track.Attributes().Where(static one => one.Name != "of"))
            {
                TrackKey[] keys = [.. Split(attribute.Value, ' ').Select(key => ReadKey(track, key))];
                if (keys.Length == 0)
                {
                    throw Fault(track, $"\"{attribute.Name}\" has no keys");
                }
                tracks.Add(new Track(new TrackTarget(of, attribute.Name.LocalName), keys));
            }
        }
        List<ClipEvent> events = [];
        foreach (XElement one in clip.Elements("event"))
        {
            string[] call = Text(one, "call").Split(' ', 2, StringSplitOptions.TrimEntries);
            events.Add(new ClipEvent(Number(one, "at", 0), call[0], call.ElementAtOrDefault(1)));
        }
        float lastKey = tracks.SelectMany(static track => track.Keys).Select(static key => key.Time).DefaultIfEmpty(0).Max();
        return new AnimationClip(
            Text(clip, "name"), Number(clip, "length", lastKey), tracks, events, (bool?)clip.Attribute("loop") ?? false);
    }

    private static TrackKey ReadKey(XElement track, string text)
    {
        int colon = text.IndexOf(':');
        if (colon < 0 || !float.TryParse(text[..colon], CultureInfo.InvariantCulture, out float time))
        {
            throw Fault(track, $"\"{text}\" is no key; write \"0.5:12\" or \"0.5:12,OutQuad\"");
        }
        string[] parts = text[(colon + 1)..].Split(',');
        Ease ease = Ease.InOutSine;
        if (parts.Length > 1 && !Enum.TryParse(parts[1], out ease))
        {
            throw Fault(track, $"there is no ease \"{parts[1]}\"");
        }
        return new TrackKey(time, ReadValue(parts[0]), ease);
    }

    private static TrackValue ReadValue(string text)
    {
        if (float.TryParse(text, CultureInfo.InvariantCulture, out float number))
        {
            return new TrackValue(number);
        }
        if (bool.TryParse(text, out bool isOn))
        {
            return new TrackValue(isOn ? 1 : 0);
        }
        if (text.StartsWith('#') && Color.TryParse(text, out Color color))
        {
            return new TrackValue(color.ToVector());
        }
        return new TrackValue(Vector4.Zero, text);
    }

    private int Parameter(string name)
    {
        int index = m_parameters.IndexOf(name);
        if (index < 0)
        {
            m_parameters.Add(name);
            index = m_parameters.Count - 1;
        }
        return index;
    }

    private static AnimatorState Find(List<AnimatorState> states, XElement element, string name) =>
        states.Find(state => state.Name == name) ?? throw Fault(element, $"there is no state \"{name}\"");

    private static string Text(XElement element, string name) =>
        element.Attribute(name)?.Value ?? throw Fault(element, $"<{element.Name}> needs \"{name}\"");

    private static float Number(XElement element, string name, float otherwise) =>
        element.Attribute(name) is not { } attribute ? otherwise
        : float.TryParse(attribute.Value, CultureInfo.InvariantCulture, out float number) ? number
        : throw Fault(element, $"\"{attribute.Value}\" is no number");

    private static string[] Split(string? text, char at) =>
        text?.Split(at, StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries) ?? [];

    private static string NameOf(XElement root) =>
        root.Attribute("name")?.Value ?? Path.GetFileNameWithoutExtension(ContentFile.PlaceOf(root).File);

    private static FormatException Fault(XElement element, string text) =>
        new(element.Parent is null ? text : $"{text} (line {ContentFile.PlaceOf(element).Line})");
}
