namespace TavinWendle.Engine;

/// <summary>What the elements with a small letter make: an object with these components.</summary>
internal static class ObjectElements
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
        ["scroll"] = [typeof(Touchable), typeof(Crop), typeof(ScrollView)],
        ["canvas"] = [typeof(Canvas)],
        ["particles"] = [typeof(ParticleSystem)],
        ["camera"] = [typeof(Camera)],
    };

    public static IEnumerable<string> Names =>
        s_own.Keys.Concat(ComponentTypes.Names.Where(static name => char.IsLower(name[0])));

    /// <summary>The game can declare more of them, see <see cref="ContentNameAttribute"/>.</summary>
    public static IReadOnlyList<Type>? Find(string name) =>
        s_own.TryGetValue(name, out Type[]? components) ? components : ComponentTypes.Find(name) is { } type ? [type] : null;
}
