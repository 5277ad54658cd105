/*
 * Holds the numbers of a bomb that sits on a piece: the kind to build, the amount wanted, the
 * amount reached and the moves a saw adds. Init loads them from the definition, and the setters
 * write each change back, so field and definition stay in step. The class compares no amounts
 * itself.
 */
namespace TavinWendle;

/// <summary>A bomb that counts down moves. Building enough pieces of one kind defuses it.</summary>
public class TimeBombBuffSoul : BuffSoul
{
    private PieceType m_targetPieceType = PieceType.A1;
    private int m_targetAmountToDefuse = 2;
    private int m_currentAmountToDefuse;
    private int m_sawCoef = 3;

    public override SoulDependency Dependency => SoulDependency.Piece;

    public PieceType TargetPieceType
    {
        get => m_targetPieceType;
        set
        {
            m_targetPieceType = value;
            Def?.SetValue("targetPieceType", value.ToString());
        }
    }

    public int TargetAmountToDefuse
    {
        get => m_targetAmountToDefuse;
        set
        {
            m_targetAmountToDefuse = value;
            Def?.SetValue("targetAmountToDefuse", value);
        }
    }

    public int CurrentAmountToDefuse
    {
        get => m_currentAmountToDefuse;
        set
        {
            m_currentAmountToDefuse = value;
            Def?.SetValue("currentAmountToDefuse", value);
        }
    }

    /// <summary>The moves that a saw adds.</summary>
    public int SawCoef
    {
        get => m_sawCoef;
        set
        {
            m_sawCoef = value;
            Def?.SetValue("sawCoef", value);
        }
    }

    public override void Init(Config.Container? def, GameBoardEntity? entity)
    {
        base.Init(def, entity);
        if (def is null)
        {
            return;
        }

        // Fills the fields and not the properties, so that loading writes nothing back. The value
        // a field already has is the fallback: a new bomb without these keys keeps A1, 2, 0 and 3.
        m_targetPieceType = EnumUtils.ParseEnum<PieceType>(def.GetValue("targetPieceType", m_targetPieceType.ToString()));
        m_targetAmountToDefuse = def.GetValue("targetAmountToDefuse", m_targetAmountToDefuse);
        m_currentAmountToDefuse = def.GetValue("currentAmountToDefuse", m_currentAmountToDefuse);
        m_sawCoef = def.GetValue("sawCoef", m_sawCoef);
    }

    public override void CreateGraphicsForPiece(Piece? piece) => SoulBadge.Hang<TimeBombPieceBuff>(piece, "GameBoard/Buffs/TimeBombPieceBuff");

    public override PieceSoul Clone() => CloneAs(new TimeBombBuffSoul());

    /// <summary>
    /// Zero and below both count, so a count that runs past zero is still ready.
    /// </summary>
    public virtual bool IsReadyToDetonate() => RemainMoves < 1;

    /// <summary>
    /// Each call adds again: with a coefficient of 3, a duration of 5 becomes 8, then 11.
    /// </summary>
    public virtual void ApplySaw() => TargetDuration += SawCoef;
}
