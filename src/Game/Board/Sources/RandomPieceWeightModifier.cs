namespace TavinWendle;

/// <summary>Changes how often a piece is drawn: by a factor, or to a new weight.</summary>
public readonly struct RandomPieceWeightModifier
{
    private readonly float? m_coef;
    private readonly int? m_value;

    private RandomPieceWeightModifier(PieceType pieceType, float? coef, int? value)
    {
        PieceType = pieceType;
        m_coef = coef;
        m_value = value;
    }

    public PieceType PieceType { get; }
    public bool IsCoefSpecified => m_coef.HasValue;
    public float Coef => m_coef!.Value;
    public bool IsValueSpecified => m_value.HasValue;
    public int Value => m_value!.Value;

    public static RandomPieceWeightModifier CreateWithCoef(PieceType pieceType, float coef) => new(pieceType, coef, null);

    public static RandomPieceWeightModifier CreateWithValue(PieceType pieceType, int value) => new(pieceType, null, value);
}
