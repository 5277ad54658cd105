namespace Config;

/// <summary>
/// A whole number that saved trees keep apart from plain integers: balances and counters are held in it.
/// </summary>
public readonly record struct CounterInt(int Value)
{
    public static implicit operator int(CounterInt counter) => counter.Value;

    public static implicit operator CounterInt(int value) => new(value);

    public override string ToString() => Value.ToString();
}

/// <summary>The same for long numbers.</summary>
public readonly record struct CounterLong(long Value)
{
    public static implicit operator long(CounterLong counter) => counter.Value;

    public static implicit operator CounterLong(long value) => new(value);

    public override string ToString() => Value.ToString();
}
