using System.Collections.Frozen;

namespace TavinWendle;

/// <summary>The states of one story object, read from their enumeration once and for all.</summary>
internal sealed class StoryStates
{
    private const string Prefix = "FsmState";

    private static readonly FrozenDictionary<string, StoryStates> s_byObject = typeof(StoryStates).Assembly.GetTypes()
        .Where(static type => type.IsEnum && type.Name.StartsWith(Prefix, StringComparison.Ordinal))
        .Select(static type => new StoryStates(type)).ToFrozenDictionary(static states => states.m_objectName);

    private static readonly FrozenDictionary<Type, StoryStates> s_byType =
        s_byObject.Values.ToFrozenDictionary(static states => states.Type);

    private readonly string m_objectName;
    private readonly FrozenDictionary<string, int> m_places;

    private StoryStates(Type type)
    {
        Type = type;
        m_objectName = NameOf(type);
        string[] names = Enum.GetNames(type);
        Ids = [.. names.Select(name => $"{m_objectName}:{name}")];
        m_places = names.Index().ToFrozenDictionary(static one => one.Item, static one => one.Index, StringComparer.OrdinalIgnoreCase);
    }

    public Type Type { get; }

    /// <summary>In the order of the story.</summary>
    public IReadOnlyList<string> Ids { get; }

    /// <summary>Nothing if no object of this name has a story.</summary>
    public static StoryStates? Of(string objectName) => s_byObject.GetValueOrDefault(objectName);

    public static string IdOf(Enum state)
    {
        Type type = state.GetType();
        return s_byType.TryGetValue(type, out StoryStates? states) && (int)(object)state is var place && place >= 0 && place < states.Ids.Count
            ? states.Ids[place]
            : $"{NameOf(type)}:{state}";
    }

    /// <summary>The place in the story, or -1.</summary>
    public int PlaceOf(string stateName) => m_places.GetValueOrDefault(stateName, -1);

    private static string NameOf(Type type) => type.Name.Replace(Prefix, "", StringComparison.Ordinal);
}
