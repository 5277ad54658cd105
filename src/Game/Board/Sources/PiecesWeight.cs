using System.Globalization;
using System.Xml.Linq;

namespace TavinWendle;

/// <summary>One weight for several types, for the targets of the black knight.</summary>
public class PiecesWeight
{
    public int Weight { get; set; }
    public List<PieceType> PiecesType { get; set; } = [];

    public override string ToString() => $"[PiecesWeight: Weight={Weight}, PiecesType={string.Join(' ', PiecesType)}]";
}

/// <summary>A weight as level files keep it: &lt;item pieces="A1 A2" weight="10"/&gt;.</summary>
public sealed class PieceWeightValue : Config.Value<PiecesWeight>
{
    public override void Deserialize(string text)
    {
        XElement item = XElement.Parse(text);
        string pieces = (string?)item.Attribute("pieces") ?? throw new FormatException($"a weight needs \"pieces\": {text}");
        string weight = (string?)item.Attribute("weight") ?? throw new FormatException($"a weight needs \"weight\": {text}");
        m_value = new PiecesWeight
        {
            PiecesType = [.. pieces.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(EnumUtils.ParseEnum<PieceType>)],
            Weight = int.Parse(weight, CultureInfo.InvariantCulture),
        };
    }

    protected override string GetValueForSerialization() => "";
}

public class PiecesWeightManager
{
    private List<PiecesWeight> m_piecesWeights = [];

    public virtual void Init(List<PiecesWeight> piecesWeights) => m_piecesWeights = piecesWeights;

    public virtual void LogData() => Logger.Log(string.Join('\n', m_piecesWeights));

    /// <summary>The sum of all weights that name a type; 1 for those that none names.</summary>
    public virtual Dictionary<PieceType, int> CalcualteRealWeights(List<PieceType> currentPieces, List<PiecesWeight> piecesWeights)
    {
        Dictionary<PieceType, int> weights = [];
        foreach (PiecesWeight group in piecesWeights)
        {
            foreach (PieceType type in group.PiecesType)
            {
                if (currentPieces.Contains(type))
                {
                    weights[type] = weights.GetValueOrDefault(type) + group.Weight;
                }
            }
        }
        foreach (PieceType type in currentPieces)
        {
            weights.TryAdd(type, 1);
        }
        return weights;
    }
}
