using System.Globalization;
using System.Numerics;

namespace Config;

public sealed class IntValue : Value<int>
{
    public override void Deserialize(string text) => m_value = int.Parse(text, CultureInfo.InvariantCulture);
}

public sealed class LongValue : Value<long>
{
    public override void Deserialize(string text) => m_value = long.Parse(text, CultureInfo.InvariantCulture);
}

public sealed class ObscuredIntValue : Value<CounterInt>
{
    public override void Deserialize(string text) => m_value = int.Parse(text, CultureInfo.InvariantCulture);
}

public sealed class ObscuredLongValue : Value<CounterLong>
{
    public override void Deserialize(string text) => m_value = long.Parse(text, CultureInfo.InvariantCulture);
}

public sealed class BoolValue : Value<bool>
{
    public override void Deserialize(string text) => m_value = bool.Parse(text);
}

public sealed class StringValue : Value<string>
{
    public override void Deserialize(string text) => m_value = text;
}

public sealed class FloatValue : Value<float>
{
    public override void Deserialize(string text) => m_value = Parse(text);

    /// <summary>Seven digits: what a saved number has always had.</summary>
    internal static string Print(float value) => value.ToString("G7", CultureInfo.InvariantCulture);

    internal static float Parse(string text) =>
        float.Parse(text, NumberStyles.Float | NumberStyles.AllowThousands, CultureInfo.InvariantCulture);

    protected override string GetValueForSerialization() => Print(m_value);
}

public sealed class Vector2Value : Value<Vector2>
{
    public override void Deserialize(string text)
    {
        string[] parts = XmlText.Parts(text, ';', atLeast: 2);
        m_value = new Vector2(FloatValue.Parse(parts[0]), FloatValue.Parse(parts[1]));
    }

    protected override string GetValueForSerialization() => $"{FloatValue.Print(m_value.X)};{FloatValue.Print(m_value.Y)}";
}

public sealed class DateTimeValue : Value<DateTime>
{
    /// <summary>The time zone is not kept: who reads the value knows it.</summary>
    public override void Deserialize(string text) =>
        m_value = DateTime.SpecifyKind(DateTime.Parse(text, CultureInfo.InvariantCulture), DateTimeKind.Unspecified);

    protected override string GetValueForSerialization() => m_value.ToString("MM/dd/yyyy HH:mm:ss", CultureInfo.InvariantCulture);
}
