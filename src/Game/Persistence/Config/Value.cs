namespace Config;

/// <summary>A leaf of the tree that holds one kind of value and knows its text form.</summary>
public abstract class Value<T> : IConfigDeserializableFromTextItem, IConfigSerializableItem, IGetValueAsObject, IValueSetable, IValueType
{
    protected T m_value = default!;

    public T CurrentValue
    {
        get => m_value;
        set => m_value = value;
    }

    public Type CurrentValueType => typeof(T);

    public Type CurrentType => GetType();

    public virtual T GetValue() => m_value;

    public virtual void SetValue(T value) => m_value = value;

    public virtual object? GetValueAsObject() => m_value;

    public void SetValueObject(object? value) => m_value = (T)value!;

    public virtual void Deserialize(string text) => throw new NotImplementedException();

    public virtual string Serialize(string name) =>
        $"<item name=\"{XmlText.Escape(name)}\" value=\"{XmlText.Escape(GetValueForSerialization())}\" type=\"{Factory.NameOf(GetType())}\" />";

    /// <summary>Registers the class for the kind of its value.</summary>
    public void Register() => Factory.RegisterType(typeof(T), GetType());

    protected virtual string GetValueForSerialization() => m_value?.ToString() ?? "";
}
