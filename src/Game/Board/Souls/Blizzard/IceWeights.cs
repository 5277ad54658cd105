namespace TavinWendle;

/// <summary>Which pieces a blizzard prefers to freeze, and how many hits each of its ice blocks needs.</summary>
internal sealed class IceWeights
{
    private static readonly PieceType[] s_allowedPieces =
    [
        PieceType.A1, PieceType.A2, PieceType.A3, PieceType.A4, PieceType.A5, PieceType.A6, PieceType.B1, PieceType.B2, PieceType.B3,
    ];

    private readonly string? m_weightsText;
    private readonly string m_blocksText;
    private readonly List<RandomPieceWeight> m_weights = [.. s_allowedPieces.Select(type => new RandomPieceWeight { PieceType = type, Weight = 1 })];

    private IceWeights(string? weightsText, string blocksText)
    {
        m_weightsText = weightsText;
        m_blocksText = blocksText;
        if (weightsText is not null)
        {
            int total = m_weights.Count;
            LevelConfig.ParseWeights("blizzard:iceWeights", weightsText, out RandomPieceWeightModifier[] modifiers);
            RandomPiece.ApplyCustomWeights(modifiers, ref m_weights, ref total);
        }

        KeysOfBlocks = [.. blocksText.Split(',', StringSplitOptions.RemoveEmptyEntries).Select(int.Parse)];
    }

    /// <summary>One entry for each ice block that a launch makes.</summary>
    public List<int> KeysOfBlocks { get; }

    /// <summary>Reads the definition, unless these are its weights already: every step clones the blizzard.</summary>
    public static IceWeights Read(Config.Container? def, IceWeights? known)
    {
        string? weightsText = def is not null && def.IsValueExists("iceWeights") ? def.GetValue<string>("iceWeights") : null;
        string blocksText = def?.GetValue("iceBlock", "2") ?? "2";
        return known is not null && known.m_weightsText == weightsText && known.m_blocksText == blocksText
            ? known
            : new IceWeights(weightsText, blocksText);
    }

    public bool IsWanted(PieceType pieceType) =>
        s_allowedPieces.Contains(pieceType) && m_weights.Exists(entry => entry.PieceType == pieceType && entry.Weight > 0);

    /// <summary>Draws one of the types that are there.</summary>
    public PieceType Draw(ICollection<PieceType> present)
    {
        List<RandomPieceWeight> weights = [.. m_weights.Where(entry => present.Contains(entry.PieceType)).DistinctBy(entry => entry.PieceType)];
        return RandomPiece.GetRandomPieceType(weights, weights.Sum(entry => entry.Weight));
    }
}
