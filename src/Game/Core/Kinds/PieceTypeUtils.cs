namespace TavinWendle;

/// <summary>The two-letter codes of pieces in level grids, and the two chains of simple pieces.</summary>
public static class PieceTypeUtils
{
    private static readonly Dictionary<string, string> s_names = new()
    {
        ["--"] = nameof(PieceType.Wall),
        ["00"] = nameof(PieceType.Free),
        ["CR"] = nameof(PieceType.Crystal),
        ["LT"] = nameof(PieceType.Saw),
        ["D1"] = nameof(PieceType.Obstacle),
        ["LJ"] = nameof(PieceType.Helicopter),
        ["TB"] = nameof(PieceType.TimeBomb),
        ["LU"] = nameof(PieceType.BoosterLevelUp),
        ["CP"] = nameof(PieceType.BoosterClonePiece),
    };

    private static readonly Dictionary<string, string> s_codes = s_names.ToDictionary(pair => pair.Value, pair => pair.Key);

    public static IReadOnlyList<PieceType> APieces { get; } =
    [
        PieceType.A1, PieceType.A2, PieceType.A3, PieceType.A4, PieceType.A5,
        PieceType.A6, PieceType.A7, PieceType.A8, PieceType.A9, PieceType.A10,
    ];

    public static IReadOnlyList<PieceType> BPieces { get; } =
        [PieceType.B1, PieceType.B2, PieceType.B3, PieceType.B4, PieceType.B5, PieceType.B9];

    /// <summary>A code becomes the name of its piece; any other text stays as it is.</summary>
    [return: System.Diagnostics.CodeAnalysis.NotNullIfNotNull(nameof(text))]
    public static string? RestorePieceNameFromAbbreviation(string? text) => text is null ? null : s_names.GetValueOrDefault(text, text);

    [return: System.Diagnostics.CodeAnalysis.NotNullIfNotNull(nameof(text))]
    public static string? RestoreAbbreviationFromPieceName(string? text) => text is null ? null : s_codes.GetValueOrDefault(text, text);

    /// <summary>The piece of a code or a name. Throws <see cref="UnknownWordException"/> with the nearest right one.</summary>
    public static PieceType ParsePiece(string code) => Enum.TryParse(RestorePieceNameFromAbbreviation(code), ignoreCase: true, out PieceType piece)
        ? piece
        : throw new UnknownWordException(code, $"there is no piece \"{code}\"{Nearest.Hint(code, s_names.Keys.Concat(Enum.GetNames<PieceType>()))}");

    public static bool PieceIsA(PieceType piece) => APieces.Contains(piece);

    public static bool PieceIsB(PieceType piece) => BPieces.Contains(piece);

    public static bool PieceIsSimple(PieceType piece) => PieceIsA(piece) || PieceIsB(piece);
}
