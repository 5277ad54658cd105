using static TavinWendle.PieceKinds;

namespace TavinWendle;

/// <summary>All merges that one piece sets off, and the board as they leave it.</summary>
internal sealed class MergeChain
{
    public required PieceType[,] Matrix { get; set; }
    public required Dictionary<object, PieceSoul> Souls { get; set; }
    public List<MatchStepDef> Links { get; } = [];

    /// <summary>The cells whose pieces are used up.</summary>
    public List<CellPoint> Merged { get; } = [];

    /// <summary>What stands on the drop cell in the end; Free if nothing merges.</summary>
    public PieceType Result { get; set; }

    /// <summary>What the merges drop. A long chain drops something more.</summary>
    public List<BonusDef> Prizes { get; } = [];
    public int Score { get; set; }
}

/// <summary>Finds out what merges where a piece is dropped. The given board stays as it is.</summary>
internal sealed class MergeSearch(LogicProcessor rules)
{
    private const float KomboBonus = 0.2f;

    public MergeChain Find(PieceType[,] matrix, Dictionary<object, PieceSoul> souls, CellPoint dropPoint, PieceType dropped)
    {
        MergeChain chain = new() { Matrix = matrix, Souls = souls, Result = dropped };
        while (FindRegion(chain.Result, dropPoint, chain.Matrix, chain.Souls, out PieceType nextType) is { } region)
        {
            if (chain.Links.Count == 0)
            {
                chain.Matrix = (PieceType[,])matrix.Clone();
                chain.Souls = souls.Clone();
            }
            MatchStepDef link = DescribeMatch(region, dropPoint, chain.Result, nextType, chain.Souls);
            chain.Links.Add(link);
            chain.Prizes.AddRange(link.spawnedBonuses);
            Merge(region, dropPoint, nextType, chain.Matrix, chain.Souls);
            chain.Merged.AddRange(region);
            chain.Result = nextType;
        }
        if (chain.Links.Count == 0)
        {
            chain.Result = PieceType.Free;
            return chain;
        }

        chain.Score = ScoreChain(chain.Links);
        List<MatchBonusData> superBonuses = GameData.Instanse.SuperMatchBonuses;
        if (superBonuses.Count > 0 && chain.Links.Count >= superBonuses[0].MatchCount)
        {
            chain.Links[^1].spawnedBonuses.AddRange(rules.GetBonusesForSuperMatch(chain.Links.Count));
        }
        return chain;
    }

    /// <summary>Enough equal pieces beside the drop cell to merge there; null if there are not.</summary>
    public List<CellPoint>? FindRegion(
        PieceType type, CellPoint dropPoint, PieceType[,] matrix, Dictionary<object, PieceSoul> souls, out PieceType nextType)
    {
        nextType = NextOf(type);
        if (nextType == PieceType.None || BehaviourOf(type) is PieceBehaviour.Walking or PieceBehaviour.Teleporting)
        {
            return null;
        }
        List<CellPoint> region = rules.FindRegionFilled(dropPoint, type, matrix, souls, false, false);
        return region.Count >= LogicProcessor.PIECE_COUNT_FOR_MATCH - 1 ? region : null;
    }

    private MatchStepDef DescribeMatch(
        List<CellPoint> region, CellPoint dropPoint, PieceType type, PieceType nextType, Dictionary<object, PieceSoul> souls)
    {
        MatchStepDef step = new()
        {
            matchPoint = dropPoint,
            newPiece = nextType,
            droppedPieceType = type,
            droppedPieceSoul = rules.GetSoulAt(dropPoint, souls),
        };
        foreach (CellPoint cell in region)
        {
            step.matchedPieces.Add(cell, rules.GetSoulAt(cell, souls));
        }
        step.spawnedBonuses = rules.GetBonusesForMatch(step);
        return step;
    }

    private void Merge(List<CellPoint> region, CellPoint dropPoint, PieceType nextType, PieceType[,] matrix, Dictionary<object, PieceSoul> souls)
    {
        matrix[dropPoint.x, dropPoint.y] = nextType;
        rules.RemoveSoulByDependency(SoulDependency.Piece, dropPoint, souls);
        foreach (CellPoint cell in region)
        {
            matrix[cell.x, cell.y] = PieceType.Free;
            rules.RemoveSoulByDependency(SoulDependency.Piece, cell, souls);
        }
    }

    /// <summary>Later merges of a chain and pieces beyond three score more. Single precision decides on which side a half falls.</summary>
    private static int ScoreChain(List<MatchStepDef> steps)
    {
        int sum = 0;
        for (int i = 0; i < steps.Count; i++)
        {
            MatchStepDef step = steps[i];
            float multiplier = 1f + (KomboBonus * i);
            float score = ScoreOf(step.newPiece);
            float extra = score / 3f * (step.matchedPieces.Count - 2);
            float value = multiplier * (score + extra) / 10f;
            step.EarnedScore = (int)MathF.Round(value) * 10;
            step.IsSuperMatch = extra > 0.1f;
            step.IsKomboMatch = multiplier > 1.01f;
            sum += step.EarnedScore;
        }
        return sum;
    }
}
