namespace TavinWendle;

/// <summary>The states of one story object, read from their enumeration once and for all.</summary>
internal sealed class StoryStates(Type type)
{
    private const string Prefix = "FsmState";

    private static readonly Dictionary<Type, StoryStates> s_byType = typeof(StoryStates).Assembly.GetTypes()
        .Where(static type => type.IsEnum && type.Name.StartsWith(Prefix, StringComparison.Ordinal))
        .ToDictionary(static type => type, static type => new StoryStates(type));

    private static readonly Dictionary<string, StoryStates> s_byObject =
        s_byType.Values.ToDictionary(static states => NameOf(states.Type));

    public Type Type => type;

    /// <summary>In the order of the story.</summary>
    public string[] Ids => field ??= [.. Enum.GetNames(type).Select(name => $"{NameOf(type)}:{name}")];

    /// <summary>Nothing if no object of this name has a story.</summary>
    public static StoryStates? Of(string objectName) => s_byObject.GetValueOrDefault(objectName);

    public static string IdOf(Enum state)
    {
        Type type = state.GetType();
        return s_byType.TryGetValue(type, out StoryStates? states) && states.Ids.ElementAtOrDefault((int)(object)state) is { } id
            ? id
            : $"{NameOf(type)}:{state}";
    }

    /// <summary>The place in the story, or -1.</summary>
    public int PlaceOf(string id)
    {
        string[] ids = Ids;
        for (int i = 0; i < ids.Length; i++)
        {
            if (ids[i].Equals(id, StringComparison.OrdinalIgnoreCase))
            {
                return i;
            }
        }
        return -1;
    }

    private static string NameOf(Type type) => type.Name.Replace(Prefix, "", StringComparison.Ordinal);
}
