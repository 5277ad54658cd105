namespace TavinWendle.Engine;

/// <summary>What the elements with a small letter make: an object with these components.</summary>
public static class ObjectElements
{
    private static readonly Dictionary<string, Type[]> s_own = new()
    {
        ["node"] = [],
        ["sprite"] = [typeof(SpriteRenderer)],
        ["image"] = [typeof(Image)],
        ["text"] = [typeof(Text)],
        ["label"] = [typeof(WorldText)],
        ["button"] = [typeof(Image), typeof(Button)],
        ["toggle"] = [typeof(Image), typeof(Toggle)],
        ["slider"] = [typeof(Image), typeof(Slider)],
        ["field"] = [typeof(Image), typeof(TextField)],
        ["scroll"] = [typeof(Touchable), typeof(ScrollView), typeof(Crop)],
        ["canvas"] = [typeof(Canvas)],
        ["particles"] = [typeof(ParticleSystem)],
        ["camera"] = [typeof(Camera)],
    };

    /// <summary>The engine's own ones, in the order in which they are taught.</summary>
    public static IReadOnlyDictionary<string, Type[]> Own => s_own;

    public static IEnumerable<string> Names =>
        s_own.Keys.Concat(ComponentTypes.Names.Where(static name => char.IsLower(name[0])));

    /// <summary>The game can declare more of them, see <see cref="ContentNameAttribute"/>.</summary>
    public static IReadOnlyList<Type>? Find(string name) =>
        s_own.TryGetValue(name, out Type[]? components) ? components : ComponentTypes.Find(name) is { } type ? [type] : null;
}
