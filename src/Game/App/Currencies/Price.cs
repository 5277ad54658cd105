namespace TavinWendle;

/// <summary>So much of a currency: the unit of all costs and rewards.</summary>
public readonly record struct Price(CurrencyType Currency, int Amount)
{
    public string Print() => $"{Currency}: {Amount}";

    public override string ToString() => Print();
}
