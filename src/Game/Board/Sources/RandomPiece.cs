namespace TavinWendle;

/// <summary>Draws the pieces that nobody wrote down, by the weights of the level.</summary>
public partial class RandomPiece : Component
{
    private const float NoWeight = 0.000001f;

    private List<RandomPieceWeight> m_weights = [];
    private int m_totalWeight;

    public List<RandomPieceWeight> Weights => m_weights;

    /// <summary>One type of the table. The total must be that of the table.</summary>
    public static PieceType GetRandomPieceType(List<RandomPieceWeight> weights, int totalWeight)
    {
        int drawn = RandomUtils.IntRangeWithFixedSeed(1, totalWeight + 1);
        int sum = 0;
        foreach (RandomPieceWeight weight in weights)
        {
            sum += weight.Weight;
            if (sum >= drawn)
            {
                return weight.PieceType;
            }
        }
        throw new InvalidOperationException("GetRandomPieceType failed");
    }

    /// <summary>From the level's own table, unless another one is given.</summary>
    public PieceType GetRandomPieceType(int customTotalWeight = 0, List<RandomPieceWeight>? customWeights = null) =>
        customWeights is null ? GetRandomPieceType(m_weights, m_totalWeight) : GetRandomPieceType(customWeights, customTotalWeight);

    /// <summary>Boosters never lie on the board at the start.</summary>
    public PieceType GetRandomPieceTypeForFillGameBoard()
    {
        PieceType type;
        do
        {
            type = GetRandomPieceType();
        }
        while (Piece.IsPieceIsBooster(type));
        return type;
    }

    /// <summary>The heaviest first, equal ones in their order: it decides which piece a drawn number means.</summary>
    public static void SortWeights(ref List<RandomPieceWeight> weights, ref int totalWeight)
    {
        weights = [.. weights.Order()];
        totalWeight = weights.Sum(static weight => weight.Weight);
    }

    public List<PieceType> GeneratePieceTypeListOfRandomPieces(int count, int customTotalWeight = 0, List<RandomPieceWeight>? customWeights = null)
    {
        List<PieceType> types = [];
        for (int i = 0; i < count; i++)
        {
            types.Add(GetRandomPieceType(customTotalWeight, customWeights));
        }
        return types;
    }

    public List<SequenceEntry> GenerateSequenceEntryListOfRandomPieces(int count, int customTotalWeight = 0, List<RandomPieceWeight>? customWeights = null) =>
        GeneratePieceTypeListOfRandomPieces(count, customTotalWeight, customWeights).ConvertAll(static type => new SequenceEntry { PieceType = type });

    /// <summary>Changes the level's own table for good.</summary>
    public void ApplyCustomWeights(RandomPieceWeightModifier[]? customWeights) => ApplyCustomWeights(customWeights, ref m_weights, ref m_totalWeight);

    public static void ApplyCustomWeights(RandomPieceWeightModifier[]? customWeights, ref List<RandomPieceWeight> weights, ref int totalWeight)
    {
        if (customWeights is null)
        {
            return;
        }
        foreach (RandomPieceWeightModifier modifier in customWeights)
        {
            Apply(modifier, weights);
        }
        SortWeights(ref weights, ref totalWeight);
    }

    protected override void OnCreated()
    {
        m_weights = [.. GameData.Instanse.RandomPieceWeightDatas];
        SortWeights(ref m_weights, ref m_totalWeight);
    }

    private static void Apply(RandomPieceWeightModifier modifier, List<RandomPieceWeight> weights)
    {
        int index = weights.FindLastIndex(weight => weight.PieceType == modifier.PieceType);
        if (!modifier.IsCoefSpecified && !modifier.IsValueSpecified)
        {
            throw new InvalidOperationException("Please check PieceWeightModifier");
        }
        if (index < 0)
        {
            weights.Add(modifier.IsValueSpecified
                ? new RandomPieceWeight { PieceType = modifier.PieceType, Weight = modifier.Value }
                : throw new InvalidOperationException(
                    $"Please check PieceWeightModifier for {modifier.PieceType}. You tried to specify ratio, but default weight is 0"));
            return;
        }
        if (modifier.IsCoefSpecified ? modifier.Coef < NoWeight : modifier.Value < 1)
        {
            weights.RemoveAt(index);
            return;
        }
        weights[index] = weights[index] with
        {
            Weight = modifier.IsCoefSpecified ? (int)(weights[index].Weight * modifier.Coef) : modifier.Value,
        };
    }
}
