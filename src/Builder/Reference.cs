using System.Reflection;
using TavinWendle.Engine;

namespace TavinWendle.Builder;

/// <summary>The page for whoever writes content: every component and what can be set on it.</summary>
internal static class Reference
{
    public static void Print(TextWriter page)
    {
        page.WriteLine("# Elements");
        page.WriteLine();
        foreach ((string element, Type[] components) in ObjectElements.Own)
        {
            page.WriteLine($"- `{element}`: an object{(components.Length == 0 ? "" : " with " + string.Join(" and ", components.Select(static type => type.Name)))}");
        }
        page.WriteLine();
        page.WriteLine("All take `id name pos size anchor pivot scale turn layer order cameraLayer tag active touch`.");
        page.WriteLine();
        page.WriteLine("# Components");
        foreach (Type type in ComponentTypes.All.OrderBy(static type => type.Name, StringComparer.Ordinal))
        {
            Print(page, type, ComponentTypes.Names.Where(name => ComponentTypes.Find(name) == type));
        }
    }

    private static void Print(TextWriter page, Type type, IEnumerable<string> names)
    {
        IReadOnlyList<AuthoredProperty> properties = Authored.Of(type).Properties;
        page.WriteLine();
        page.WriteLine($"## {string.Join(", ", names.Order(StringComparer.Ordinal))}");
        foreach (ContentNameAttribute inner in type.GetCustomAttributes<ContentNameAttribute>().Where(static name => name.Inside is not null))
        {
            page.WriteLine($"Inside `{inner.Inside!.Name}` its name is `{inner.Name}`.");
        }
        object? fresh = TryMake(type);
        foreach (AuthoredProperty property in properties)
        {
            page.WriteLine($"- `{property.ContentName}` ({KindOf(property)}): {property.Text}{UsualOf(property, fresh)}");
            PrintEntry(page, ContentValues.ItemType(property.Type) ?? property.Type, "  ");
        }
    }

    /// <summary>What stands in an entry of a list.</summary>
    private static void PrintEntry(TextWriter page, Type entry, string indent)
    {
        if (typeof(Component).IsAssignableFrom(entry))
        {
            return;
        }
        foreach (AuthoredProperty property in Authored.Of(entry).Properties)
        {
            page.WriteLine($"{indent}- `{property.ContentName}` ({KindOf(property)}): {property.Text}");
        }
    }

    private static string KindOf(AuthoredProperty property)
    {
        Type? item = ContentValues.ItemType(property.Type);
        Type type = Nullable.GetUnderlyingType(item ?? property.Type) ?? item ?? property.Type;
        string name = type.IsEnum && type.GetFields(BindingFlags.Static | BindingFlags.Public).Length <= 12 ? string.Join(" or ", Enum.GetNames(type))
            : type == typeof(string) ? property.IsIconId ? "icon" : "text"
            : type == typeof(Call) ? "operation"
            : type == typeof(SceneObject) ? "object"
            : type == typeof(bool) ? "true or false"
            : type == typeof(int) ? "whole number"
            : type == typeof(float) || type == typeof(double) ? "number"
            : type == typeof(System.Numerics.Vector2) ? "x y"
            : type == typeof(System.Numerics.Vector3) ? "x y z"
            : type.Name;
        return (property.IsRequired ? "needed, " : "") + (item is null ? name : $"list of {name}");
    }

    private static string UsualOf(AuthoredProperty property, object? fresh)
    {
        try
        {
            object? value = fresh is null ? null : property.Get(fresh);
            return value is null or "" or false or 0 or 0f or System.Collections.IEnumerable and not string ? "" : $" Usually {value}.";
        }
        catch (Exception)
        {
            // Some answer only on an object.
            return "";
        }
    }

    private static object? TryMake(Type type)
    {
        try
        {
            return Activator.CreateInstance(type);
        }
        catch (Exception)
        {
            return null;
        }
    }
}
