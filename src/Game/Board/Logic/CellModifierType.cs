namespace TavinWendle;

/// <summary>What lies over a cell, whatever stands on it. Tested bit by bit.</summary>
[Flags]
public enum CellModifierType
{
    Standard = 0,
    FogOfWar = 1,
}

/// <summary>The two-letter codes of modifiers in level grids.</summary>
public static class CellModifierTypeUtils
{
    [return: System.Diagnostics.CodeAnalysis.NotNullIfNotNull(nameof(text))]
    public static string? RestoreCellModifierNameFromAbbreviation(string? text) => text switch
    {
        "00" => nameof(CellModifierType.Standard),
        "FF" => nameof(CellModifierType.FogOfWar),
        _ => text,
    };

    [return: System.Diagnostics.CodeAnalysis.NotNullIfNotNull(nameof(text))]
    public static string? RestoreCellModifierNameFromType(string? text) => text switch
    {
        nameof(CellModifierType.Standard) => "00",
        nameof(CellModifierType.FogOfWar) => "FF",
        _ => text,
    };
}
