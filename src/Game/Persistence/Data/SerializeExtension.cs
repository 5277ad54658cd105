using System.Collections;
using System.Collections.Concurrent;
using System.Reflection;
using System.Xml;
using System.Xml.Linq;

namespace TavinWendle;

/// <summary>Numbers that a second reader of the same text fills.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class ReadLaterAttribute : Attribute;

/// <summary>
/// Plain records as XML: an element for each property, a list as an element around its items, each named after its class.
/// What a record doesn't know is skipped, what the text lacks keeps its default.
/// </summary>
public static class SerializeExtension
{
    private static readonly ConcurrentDictionary<Type, Dictionary<string, PropertyInfo>> s_toRead = new();

    public static string SerializeObject<T>(this T value) where T : class => Write(typeof(T).Name, value).ToString();

    public static T DeserializeObject<T>(this string text) where T : class, new() => (T)Record(typeof(T), XElement.Parse(text));

    /// <summary>What would be skipped: each element that nothing reads, and the names that may stand in its place.</summary>
    public static IEnumerable<(XElement Element, IReadOnlyCollection<string> Known)> FindUnknown(Type type, XElement element)
    {
        Dictionary<string, Type> known = PartsOf(type);
        return element.Elements().SelectMany(child => known.TryGetValue(child.Name.LocalName, out Type? part) ? FindUnknown(part, child) : [(child, known.Keys)]);
    }

    private static Dictionary<string, Type> PartsOf(Type type)
    {
        if (type == typeof(Price))
        {
            return new() { [nameof(Price.Currency)] = typeof(CurrencyType), [nameof(Price.Amount)] = typeof(int) };
        }
        if (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>))
        {
            Type item = type.GenericTypeArguments[0];
            return new() { [item == typeof(int) ? "int" : item.Name] = item };
        }
        return type.IsValueType || type == typeof(string) ? [] : Fields(type).ToDictionary(static field => field.Name, static field => field.PropertyType);
    }

    private static XElement Write(string name, object value) => value switch
    {
        string text => new XElement(name, text),
        Price price => new XElement(name, new XElement(nameof(Price.Currency), price.Currency), new XElement(nameof(Price.Amount), price.Amount)),
        IList list => new XElement(name, list.Cast<object>().Select(item => Write(item is int ? "int" : item.GetType().Name, item))),
        ValueType plain => new XElement(name, plain),
        _ => new XElement(name, Fields(value.GetType())
            .Select(field => (field.Name, Value: field.GetValue(value)))
            .Where(field => field.Value is not null)
            .Select(field => Write(field.Name, field.Value!))),
    };

    /// <summary>A derived record has the properties of its base first.</summary>
    private static PropertyInfo[] Fields(Type type) =>
        [.. type.GetProperties(BindingFlags.Public | BindingFlags.Instance).Where(field => field.CanWrite).OrderBy(field => field.DeclaringType == type)];

    private static object Record(Type type, XElement element)
    {
        object record = Activator.CreateInstance(type)!;
        Dictionary<string, PropertyInfo> fields = FieldsToRead(type);
        foreach (XElement child in element.Elements())
        {
            if (fields.TryGetValue(child.Name.LocalName, out PropertyInfo? field))
            {
                field.SetValue(record, Value(field.PropertyType, child));
            }
        }
        return record;
    }

    private static Dictionary<string, PropertyInfo> FieldsToRead(Type type) => s_toRead.GetOrAdd(type, static type =>
        Fields(type).Where(field => !field.IsDefined(typeof(ReadLaterAttribute))).ToDictionary(field => field.Name));

    private static object Value(Type type, XElement element)
    {
        if (type == typeof(string))
        {
            return element.Value;
        }
        if (type == typeof(int))
        {
            return XmlConvert.ToInt32(element.Value);
        }
        if (type == typeof(float))
        {
            return XmlConvert.ToSingle(element.Value);
        }
        if (type.IsEnum)
        {
            return Enum.Parse(type, element.Value.Trim());
        }
        if (type == typeof(Price))
        {
            return new Price(Enum.Parse<CurrencyType>(element.Element(nameof(Price.Currency))?.Value.Trim() ?? nameof(CurrencyType.Unknown)), 0);
        }
        if (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>))
        {
            Type item = type.GenericTypeArguments[0];
            IList list = (IList)Activator.CreateInstance(type)!;
            foreach (XElement child in element.Elements(item.Name))
            {
                list.Add(Value(item, child));
            }
            return list;
        }
        return Record(type, element);
    }
}
