namespace TavinWendle.Engine;

/// <summary>References to objects of the scene that stand in other files. Found when the objects come alive.</summary>
internal sealed class SceneLinks : Component
{
    [Doc("Which property of which component takes which object.")]
    public List<SceneLink> Links { get; set; } = [];

    protected override void OnCreated()
    {
        foreach (SceneLink link in Links)
        {
            if (!link.Connect())
            {
                Log.Warning($"there is no \"{link.Missing}\" in the scene for \"{link.Property.Name}\"", link.Owner.Host.Path);
            }
        }
    }
}

/// <summary>The objects are written with commas between them: <c>@Level (13), @Bridge</c>.</summary>
internal sealed record SceneLink(Component Owner, AuthoredProperty Property, string Text) : IRelinked
{
    public string? Missing { get; private set; }

    public bool Connect()
    {
        List<object?> found = [];
        foreach (string name in Text.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
        {
            Type kind = ContentValues.ItemType(Property.Type) ?? Property.Type;
            object? thing = Wiring.As(Scene.FindAnywhere(name.TrimStart('@')), kind);
            if (thing is null)
            {
                Missing = name.TrimStart('@');
                return false;
            }
            found.Add(thing);
        }
        Property.Set(Owner, ContentValues.ItemType(Property.Type) is null ? found[0] : ContentValues.MakeList(Property.Type, found));
        return true;
    }

    public object Relink(Func<object, object> toCopy) => this with { Owner = (Component)toCopy(Owner) };
}
