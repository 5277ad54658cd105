using System.Globalization;
using Tarnwick.Core;

namespace TavinWendle;

// How often pieces are drawn in this level.
public partial class LevelConfig
{
    /// <summary>Reads weights such as "CRx:0.5, A3s:20": a factor, or a new weight.</summary>
    public static void ParseWeights(string resourcePathForLog, string itemsAsText, out RandomPieceWeightModifier[] weight)
    {
        string[] parts = itemsAsText.Replace(",", "").Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (parts.Length == 0)
        {
            throw new FormatException($"LevelConfig: LoadFromResources: Please check config of level '{resourcePathForLog}'. Empty weights node is not allowed!");
        }
        weight = Array.ConvertAll(parts, part => ParseWeight(part)
            ?? throw new FormatException($"LevelConfig: LoadFromResources: Please check config of level '{resourcePathForLog}'. Wrong weights specified [{itemsAsText}]"));
    }

    private static RandomPieceWeightModifier? ParseWeight(string text)
    {
        if (text.Split("x:") is [string scaled, string factor])
        {
            return RandomPieceWeightModifier.CreateWithCoef(PieceTypeUtils.ParsePiece(scaled), float.Parse(factor, CultureInfo.InvariantCulture));
        }
        if (text.Split("s:") is [string changed, string value])
        {
            return RandomPieceWeightModifier.CreateWithValue(PieceTypeUtils.ParsePiece(changed), int.Parse(value, CultureInfo.InvariantCulture));
        }
        return null;
    }
}
