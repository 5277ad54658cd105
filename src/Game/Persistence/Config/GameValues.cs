using System.Globalization;
using TavinWendle;

namespace Config;

public sealed class CellPointValue : Value<CellPoint>
{
    public override void Deserialize(string text)
    {
        string[] parts = XmlText.Parts(text, ',', atLeast: 2);
        m_value = new CellPoint(int.Parse(parts[0], CultureInfo.InvariantCulture), int.Parse(parts[1], CultureInfo.InvariantCulture));
    }

    protected override string GetValueForSerialization() => $"{m_value.x},{m_value.y}";
}

public sealed class PieceTypeValue : Value<PieceType>
{
    public override void Deserialize(string text) =>
        m_value = PieceTypeUtils.ParsePiece(text);
}

public sealed class PriceValue : Value<Price>
{
    public override void Deserialize(string text)
    {
        string[] parts = XmlText.Parts(text, ':', atLeast: 2);
        m_value = new Price(EnumUtils.ParseEnum<CurrencyType>(parts[0]), int.Parse(parts[1], CultureInfo.InvariantCulture));
    }

    protected override string GetValueForSerialization() => $"{m_value.Currency}:{m_value.Amount}";
}

/// <summary>One of the game's classes, such as a soul of the board.</summary>
public sealed class TypeValue : Value<Type?>
{
    public override void Deserialize(string text) => m_value = Factory.FindClass(text);

    protected override string GetValueForSerialization() => m_value is null ? "" : Factory.NameOf(m_value);
}
