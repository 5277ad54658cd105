using System.Globalization;

namespace TavinWendle.Journey;

/// <summary>How a player came to a land: what he had when its map opened for the first time.</summary>
public sealed record Beginning(int Land, IReadOnlyDictionary<CurrencyType, int> Purse)
{
    private const string FileName = "Beginnings.txt";

    /// <summary>At this moment.</summary>
    public static Beginning Here(int land) => new(land, EnumUtils.GetValues<CurrencyType>()
        .Where(static kind => kind != CurrencyType.Life)
        .Select(static kind => (kind, Amount: CurrencyHelper.GetResourceAmount(kind)))
        .Where(static one => one.Amount > 0)
        .ToDictionary(static one => one.kind, static one => one.Amount));

    /// <summary>As the last whole journey has written it.</summary>
    public static Beginning Of(int land)
    {
        using Stream file = typeof(Beginning).Assembly.GetManifestResourceStream(FileName)!;
        using StreamReader lines = new(file);
        while (lines.ReadLine() is { } line)
        {
            if (line.Split(' ', StringSplitOptions.RemoveEmptyEntries) is [var number, .. var purse] && number == $"{land}")
            {
                return new Beginning(land, purse.Select(static one => one.Split('='))
                    .ToDictionary(static one => Enum.Parse<CurrencyType>(one[0]), static one => int.Parse(one[1], CultureInfo.InvariantCulture)));
            }
        }
        throw new InvalidOperationException($"{FileName} knows nothing of land {land}");
    }

    /// <summary>The next start leads to the land's map.</summary>
    public void Open()
    {
        foreach ((CurrencyType kind, int amount) in Purse)
        {
            CurrencyHelper.AddResource(kind, amount, null, isUpdateEvent: false);
        }
        LevelShortcut.OpenMapAfterStart($"w{Land}-1");
    }

    public override string ToString() => $"{Land} {string.Join(' ', Purse.Select(static one => $"{one.Key}={one.Value}"))}";
}
