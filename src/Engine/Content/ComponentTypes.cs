using System.Reflection;

namespace TavinWendle.Engine;

/// <summary>The component classes of engine and game by the names that content uses.</summary>
public static class ComponentTypes
{
    private static Table s_table = new();

    /// <summary>All names: class names and short names with a capital, object elements with a small letter.</summary>
    public static IReadOnlyCollection<string> Names => Fresh().Types.Keys;

    public static IEnumerable<Type> All => Fresh().Types.Values.Distinct();

    public static Type? Find(string name) =>
        s_table.Types.GetValueOrDefault(name) ?? Fresh().Types.GetValueOrDefault(name);

    /// <summary>What the name means inside the element of that component; there may be no such name.</summary>
    public static Type? FindInside(Type component, string name) => Fresh().Inner.GetValueOrDefault((component, name));

    /// <summary>The names that only count inside the element of that component.</summary>
    public static IEnumerable<string> NamesInside(Type component) => Fresh().Inner.Keys.Where(key => key.Around == component).Select(static key => key.Name);

    /// <summary>Assemblies are loaded when they are first needed, so the table may have to grow.</summary>
    private static Table Fresh()
    {
        if (s_table.AssemblyCount != AppDomain.CurrentDomain.GetAssemblies().Length)
        {
            s_table = new Table();
        }
        return s_table;
    }

    /// <summary>The assemblies that can hold components. The game may have a class of the same name as the engine; its own is meant then.</summary>
    internal static IEnumerable<Assembly> Users()
    {
        Assembly engine = typeof(Component).Assembly;
        string engineName = engine.GetName().Name!;
        LoadGame(engineName.Split('.')[0]);
        return AppDomain.CurrentDomain.GetAssemblies()
            .Where(assembly => !assembly.IsDynamic && assembly.GetReferencedAssemblies().Any(used => used.Name == engineName))
            .Append(engine);
    }

    /// <summary>The game's assembly may be needed here for the first time, by its name in content only.</summary>
    private static void LoadGame(string firstWord)
    {
        foreach (AssemblyName used in Assembly.GetEntryAssembly()?.GetReferencedAssemblies() ?? [])
        {
            if (used.Name!.StartsWith(firstWord, StringComparison.Ordinal))
            {
                Assembly.Load(used);
            }
        }
    }

    private sealed class Table
    {
        public Table()
        {
            foreach (Assembly assembly in Users())
            {
                IEnumerable<Type> components = assembly.GetTypes()
                    .Where(static type => type.IsSubclassOf(typeof(Component)) && !type.IsAbstract && !type.IsGenericTypeDefinition)
                    .OrderBy(static type => type.IsNested);
                foreach (Type type in components)
                {
                    Types.TryAdd(type.Name, type);
                    foreach (ContentNameAttribute name in type.GetCustomAttributes<ContentNameAttribute>(inherit: false))
                    {
                        if (name.Inside is null)
                        {
                            Types.TryAdd(name.Name, type);
                        }
                        else
                        {
                            Inner.Add((name.Inside, name.Name), type);
                        }
                    }
                }
            }
            AssemblyCount = AppDomain.CurrentDomain.GetAssemblies().Length;
        }

        public int AssemblyCount { get; }
        public Dictionary<string, Type> Types { get; } = [];
        public Dictionary<(Type Around, string Name), Type> Inner { get; } = [];
    }
}
