using System.Reflection;

namespace TavinWendle.Engine;

/// <summary>The component classes of engine and game by the names that content uses.</summary>
public static class ComponentTypes
{
    private static Table s_table = new([]);

    /// <summary>All names: class names and short names with a capital, object elements with a small letter.</summary>
    public static IReadOnlyCollection<string> Names => Fresh().Types.Keys;

    public static IEnumerable<Type> All => Fresh().Types.Values.Distinct();

    public static Type? Find(string name) =>
        s_table.Types.GetValueOrDefault(name) ?? Fresh().Types.GetValueOrDefault(name);

    /// <summary>Assemblies are loaded when they are first needed, so the table may have to grow.</summary>
    private static Table Fresh()
    {
        Assembly[] assemblies = AppDomain.CurrentDomain.GetAssemblies();
        if (s_table.AssemblyCount != assemblies.Length)
        {
            s_table = new Table(assemblies);
        }
        return s_table;
    }

    /// <summary>The assemblies that can hold components. The game may have a class of the same name as the engine; its own is meant then.</summary>
    internal static IEnumerable<Assembly> Users(Assembly[]? among = null)
    {
        Assembly engine = typeof(Component).Assembly;
        string engineName = engine.GetName().Name!;
        return (among ?? AppDomain.CurrentDomain.GetAssemblies())
            .Where(assembly => !assembly.IsDynamic && assembly.GetReferencedAssemblies().Any(used => used.Name == engineName))
            .Append(engine);
    }

    private sealed class Table
    {
        public Table(Assembly[] assemblies)
        {
            AssemblyCount = assemblies.Length;
            foreach (Assembly assembly in Users(assemblies))
            {
                IEnumerable<Type> components = assembly.GetTypes()
                    .Where(static type => type.IsSubclassOf(typeof(Component)) && !type.IsAbstract && !type.IsGenericTypeDefinition)
                    .OrderBy(static type => type.IsNested);
                foreach (Type type in components)
                {
                    Types.TryAdd(type.Name, type);
                    foreach (ContentNameAttribute name in type.GetCustomAttributes<ContentNameAttribute>(inherit: false))
                    {
                        Types.TryAdd(name.Name, type);
                    }
                }
            }
        }

        public int AssemblyCount { get; }
        public Dictionary<string, Type> Types { get; } = [];
    }
}
