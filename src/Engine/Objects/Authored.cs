/*
 * Finds by reflection which properties of a type content may set, and reads, writes and copies
 * them. Authored.Of builds one description for a type and keeps it; each property in it is wrapped
 * in an AuthoredProperty with typed delegates. Copy carries a value from one object to another and
 * sends anything that may hold references through Relink, which rebuilds containers and swaps tree
 * references for their copies. Entries with documented properties of their own lead back into
 * Authored.Of, so nesting is followed to any depth.
 */
using System.Collections;
using System.Collections.Concurrent;
using System.Reflection;

namespace TavinWendle.Engine;

/// <summary>A value that holds references into the tree around it, and knows how to hold them in a copy.</summary>
public interface IRelinked
{
    /// <summary>
    /// The result is cast to the type of the property or stored in a container of the same type, so
    /// it must fit there.
    /// </summary>
    object Relink(Func<object, object> toCopy);
}

/// <summary>What content can set on a component: its properties with <see cref="DocAttribute"/>, base classes first.</summary>
public sealed class Authored
{
    /// <summary>
    /// Two threads may build the same description at once, but only one is kept and handed out.
    /// </summary>
    private static readonly ConcurrentDictionary<Type, Authored> s_known = new();

    private readonly Dictionary<string, AuthoredProperty> m_names = [];

    private Authored(Type type)
    {
        // A property declared again keeps the place of its first declaration but uses the last
        // one. If a base has A and B, and the derived class documents A again and adds C, the
        // order is A, B, C with A from the derived class.
        Properties = Chain(type)
            .SelectMany(static part => part.GetProperties(BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly))
            .Where(static property => property.IsDefined(typeof(DocAttribute), inherit: true))
            .GroupBy(static property => property.Name)
            .Select(static same => AuthoredProperty.Of(same.Last()))
            .ToArray();
        foreach (AuthoredProperty property in Properties)
        {
            m_names[property.ContentName] = property;
        }
    }

    public IReadOnlyList<AuthoredProperty> Properties { get; }

    /// <summary>The property that content calls so.</summary>
    public AuthoredProperty? Find(string contentName) =>
        m_names.GetValueOrDefault(contentName);

    public static Authored Of(Type type) => s_known.GetOrAdd(type, static type => new Authored(type));

    /// <summary>
    /// Leaves out Component itself and, for other classes, object. For B derived from A derived
    /// from Component it gives A, then B.
    /// </summary>
    private static IEnumerable<Type> Chain(Type type) =>
        type.BaseType is null || type == typeof(Component) ? [] : Chain(type.BaseType).Append(type);
}

/// <summary>One property that content can set.</summary>
public abstract class AuthoredProperty
{
    private protected AuthoredProperty(PropertyInfo info)
    {
        Info = info;
        // AnchorMin becomes "anchorMin" unless a ContentNameAttribute says otherwise.
        ContentName = info.GetCustomAttribute<ContentNameAttribute>()?.Name ?? char.ToLowerInvariant(info.Name[0]) + info.Name[1..];
        // Relies on the filter in Authored, which lets only properties with a DocAttribute
        // through.
        Text = info.GetCustomAttribute<DocAttribute>()!.Text;
        IsRequired = info.IsDefined(typeof(RequiredAttribute), inherit: true);
        IsIconId = info.IsDefined(typeof(IconIdAttribute), inherit: true);
        Words = info.GetCustomAttribute<WordsAttribute>();
    }

    public PropertyInfo Info { get; }

    /// <summary>How content writes it: with a small first letter, unless the property has a name for this.</summary>
    public string ContentName { get; }

    public string Text { get; }
    public bool IsRequired { get; }

    public bool IsIconId { get; }

    /// <summary>Set if the property takes the words between an element's tags.</summary>
    public WordsAttribute? Words { get; }

    public string Name => Info.Name;
    public Type Type => Info.PropertyType;

    public abstract object? Get(object component);

    public abstract void Set(object component, object? value);

    /// <summary>Gives the copy the value that stands there now; references into the copied tree point to the copies.</summary>
    public abstract void Copy(object from, object to, Func<object, object> toCopy);

    /// <summary>
    /// The types are known only at run time, so the generic class is closed by reflection.
    /// Activator looks for a public constructor, which is why that one is public in an internal
    /// class.
    /// </summary>
    internal static AuthoredProperty Of(PropertyInfo info) =>
        (AuthoredProperty)Activator.CreateInstance(
            typeof(AuthoredProperty<,>).MakeGenericType(info.DeclaringType!, info.PropertyType), info)!;
}

internal sealed class AuthoredProperty<TComponent, TValue> : AuthoredProperty where TComponent : class
{
    /// <summary>
    /// Such values are handed over as they are; a struct is not searched for references.
    /// </summary>
    private static readonly bool s_isPlain = typeof(TValue).IsValueType || typeof(TValue) == typeof(string);

    private readonly Func<TComponent, TValue> m_get;
    private readonly Action<TComponent, TValue>? m_set;

    public AuthoredProperty(PropertyInfo info) : base(info)
    {
        // Delegates spare the cost of a reflection call at each access. A getter is required;
        // without a setter, Set and Copy write nothing.
        m_get = info.GetMethod!.CreateDelegate<Func<TComponent, TValue>>();
        m_set = info.SetMethod?.CreateDelegate<Action<TComponent, TValue>>();
    }

    public override object? Get(object component) => m_get((TComponent)component);

    /// <summary>
    /// Converts nothing: the value must already have the property's type, so a boxed int for a
    /// float throws.
    /// </summary>
    public override void Set(object component, object? value) => m_set?.Invoke((TComponent)component, (TValue)value!);

    public override void Copy(object from, object to, Func<object, object> toCopy)
    {
        TValue value = m_get((TComponent)from);
        m_set?.Invoke((TComponent)to, s_isPlain || value is null ? value : (TValue)Relink(value, toCopy));
    }

    private static object Relink(object value, Func<object, object> toCopy)
    {
        // The order matters. Scene objects and components must be caught first, or the case for
        // documented properties would build a second component instead of pointing to the copied
        // one.
        switch (value)
        {
            case SceneObject or Component:
                return toCopy(value);
            case IRelinked linked:
                return linked.Relink(toCopy);
            case Array array:
                // The clone keeps element type and length, and each slot is then overwritten, so
                // the source array stays untouched.
                Array copies = (Array)array.Clone();
                for (int i = 0; i < copies.Length; i++)
                {
                    copies.SetValue(array.GetValue(i) is { } item ? Relink(item, toCopy) : null, i);
                }
                return copies;
            case IList list when list.GetType().IsGenericType:
                // Made with the same type so that the cast in Copy holds, which needs a
                // constructor without parameters. An empty list also gets its own copy, so later
                // additions aren't shared.
                IList copy = (IList)Activator.CreateInstance(list.GetType())!;
                foreach (object? item in list)
                {
                    copy.Add(item is null ? null : Relink(item, toCopy));
                }
                return copy;
            case not string when Authored.Of(value.GetType()).Properties is { Count: > 0 } properties:
                // Only documented properties are carried over; everything else in the new entry is
                // as its constructor left it.
                object entry = Activator.CreateInstance(value.GetType())!;
                foreach (AuthoredProperty property in properties)
                {
                    property.Copy(value, entry, toCopy);
                }
                return entry;
            default:
                // Original and copy share this value, for instance a string from a list.
                return value;
        }
    }
}
