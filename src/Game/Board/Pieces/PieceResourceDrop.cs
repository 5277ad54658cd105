namespace TavinWendle;

/// <summary>Draws the resources that a merge of one type drops.</summary>
public sealed class PieceResourceDrop(ResourceDropProbabilityDef def)
{
    private readonly ResourceDropProbabilityDef m_def = def;

    /// <summary>Each variant is drawn by itself; nothing if none drops.</summary>
    public List<BonusDef>? GetBonusesForMatch()
    {
        List<BonusDef>? bonuses = null;
        foreach (ResourceDropProbability variant in m_def.Variants)
        {
            if (variant.Probability < RandomUtils.IntRangeRandom(1, 100))
            {
                continue;
            }
            int amount = RandomUtils.IntRangeRandom(variant.AmountFrom, variant.AmountTo);
            if (amount > 0)
            {
                (bonuses ??= []).Add(new BonusDef { CurrencyType = variant.ResourceType, Amount = amount });
            }
        }
        return bonuses;
    }
}
