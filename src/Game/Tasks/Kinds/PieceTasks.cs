namespace TavinWendle;

/// <summary>Boosters of one kind put on the board.</summary>
public class UseBoosterTask : CounterTask
{
    private PieceType m_pieceTypeCache;

    /// <summary>A piece by its name or by the short one that levels use.</summary>
    public string Piece { get; set; } = "";

    public override string GetTaskType() => TaskType.USE_BOOSTER;

    public override bool Update(object? value, object? param2)
    {
        if (param2 is not PieceType piece)
        {
            Log.Error("pieceType == null");
            return false;
        }
        if (m_pieceTypeCache == PieceType.None)
        {
            m_pieceTypeCache = Enum.Parse<PieceType>(PieceTypeUtils.RestorePieceNameFromAbbreviation(Piece)!, ignoreCase: true);
        }
        return piece == m_pieceTypeCache && base.Update(value, param2);
    }

    public override string GetAnaliticsUid() => $"{base.GetAnaliticsUid()}_{Piece.ToLowerInvariant()}";
}

/// <summary>Pieces of one kind that grew out of merges.</summary>
public sealed class BuildPieceTask : UseBoosterTask
{
    public override string GetTaskType() => TaskType.BUILD_PIECE;
}
