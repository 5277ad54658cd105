using System.Xml.Linq;

namespace Config;

public interface IConfigDeserializableFromXmlItem
{
    void Deserialize(XElement element);
}

public interface IConfigDeserializableFromTextItem
{
    void Deserialize(string text);
}

public interface IConfigSerializableItem
{
    string Serialize(string name);
}

public interface IGetValueAsObject
{
    object? GetValueAsObject();
}

public interface IValueSetable
{
    void SetValueObject(object? value);
}

public interface IValueType
{
    Type CurrentValueType { get; }
}
