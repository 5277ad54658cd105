using System.Xml.Linq;

namespace Config;

/// <summary>Knows which class holds which kind of value, and which classes a saved text may name.</summary>
public static class Factory
{
    private const string OwnNamespace = "TavinWendle.";

    /// <summary>Every kind of value that the game has a class for, wherever that lies.</summary>
    private static readonly (Type Held, Type Leaf)[] s_leaves = [.. typeof(Factory).Assembly.GetTypes()
        .Where(static type => type.BaseType is { IsGenericType: true } parent && parent.GetGenericTypeDefinition() == typeof(Value<>))
        .Select(static type => (type.BaseType!.GenericTypeArguments[0], type))];

    private static Registry Known => TavinWendle.Engine.RunningGame.Single<Registry>();

    public static void RegisterType(Type handledType, Type classType)
    {
        if (Known.Makers.ContainsKey(classType) || !Known.Handlers.TryAdd(handledType, classType))
        {
            Log.Warning($"Already registered: {handledType.FullName} | {classType.FullName}");
            return;
        }
        Known.Makers.Add(classType, () => Activator.CreateInstance(classType)!);
    }

    public static void RegisterType(Type classType)
    {
        if (!Known.Makers.TryAdd(classType, () => Activator.CreateInstance(classType)!))
        {
            Log.Error("Already registered: " + classType.FullName);
        }
    }

    public static object CreateByHandledType(Type handledType) =>
        Known.Handlers.TryGetValue(handledType, out Type? classType) ? CreateByHandlerType(classType) : throw Unregistered(handledType);

    public static object CreateByHandlerType(Type classType) =>
        Known.Makers.TryGetValue(classType, out Func<object>? make) ? make() : throw Unregistered(classType);

    public static Type? GetHandlerTypeForHandler(Type classType) =>
        Known.Handlers.FirstOrDefault(pair => pair.Value == classType).Key;

    /// <summary>The name of a class in saved texts and in content.</summary>
    public static string NameOf(Type type)
    {
        string name = type.FullName!;
        return name.StartsWith(OwnNamespace, StringComparison.Ordinal) ? name[OwnNamespace.Length..] : name;
    }

    /// <summary>The class of that name, if texts may name it. The texts can come from outside, so no other class is ever found.</summary>
    public static Type? FindClass(string name)
    {
        Type? found = typeof(Factory).Assembly.GetType(name) ?? typeof(Factory).Assembly.GetType(OwnNamespace + name);
        return found is not null && (Known.Makers.ContainsKey(found) || found.IsAssignableTo(typeof(INamedInConfigs))) ? found : null;
    }

    internal static IConfigSerializableItem Read(XElement element)
    {
        string? typeText = (string?)element.Attribute("type");
        Type type = string.IsNullOrEmpty(typeText) ? typeof(Container)
            : FindClass(typeText) ?? throw new FormatException("Unknown item type: " + typeText);
        object item = CreateByHandlerType(type);
        string? value = (string?)element.Attribute("value");
        if (item is Container container && value is null)
        {
            container.Deserialize(element);
        }
        else
        {
            ((IConfigDeserializableFromTextItem)item).Deserialize(value ?? element.ToString(SaveOptions.DisableFormatting));
        }
        return (IConfigSerializableItem)item;
    }

    private static KeyNotFoundException Unregistered(Type type) => new("Item type unregistered: " + type.FullName);

    private sealed class Registry
    {
        public Registry()
        {
            Add(typeof(Container), typeof(Container));
            foreach ((Type held, Type leaf) in s_leaves)
            {
                Add(held, leaf);
            }
        }

        public Dictionary<Type, Type> Handlers { get; } = [];
        public Dictionary<Type, Func<object>> Makers { get; } = [];

        private void Add(Type held, Type item)
        {
            Handlers.Add(held, item);
            Makers.Add(item, () => Activator.CreateInstance(item)!);
        }
    }
}

/// <summary>Marks classes that configurations may name, such as the souls of the board.</summary>
public interface INamedInConfigs
{
}
