namespace TavinWendle;

// What a merge of the piece brings in.
public partial class Piece
{
    private int? m_score;
    private PieceResourceDrop? m_resourceDrop;

    /// <summary>What a merge of this piece scores.</summary>
    public int Score => m_score ??= FindScore();

    /// <summary>Draws what a merge of this piece drops, or nothing.</summary>
    public List<BonusDef>? GetBonusesForMatch() => (m_resourceDrop ??= new PieceResourceDrop(FindDrops())).GetBonusesForMatch();

    private int FindScore()
    {
        foreach (PieceScoreData data in GameData.Instanse.PieceScores)
        {
            if (data.Piece == CurrentType)
            {
                return data.Score;
            }
        }
        return 0;
    }

    private ResourceDropProbabilityDef FindDrops()
    {
        foreach (ResourceDropProbabilityDef drops in GameData.Instanse.ResourceDrops)
        {
            if (drops.Key == CurrentType)
            {
                return drops;
            }
        }
        return new ResourceDropProbabilityDef { Key = CurrentType, Variants = [] };
    }
}
