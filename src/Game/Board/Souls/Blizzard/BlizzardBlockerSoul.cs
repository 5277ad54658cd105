/*
 * Stands on one cell of a blizzard and forwards what hits that cell to the BlizzardMasterSoul,
 * which alone keeps the strength and removes these blockers when it ends.
 */
namespace TavinWendle;

/// <summary>One cell of a blizzard. It lets nothing in and passes its hits on.</summary>
public class BlizzardBlockerSoul : BlockerSoul, IBlockerLogicProcess, ILogicProcess, ICellBlockProcess, ICellMatchProcess, IHintable, ISawUsable, IWallkingBlocker
{
    private CellPoint m_masterSoulPoint;

    public override void Init(Config.Container? def, GameBoardEntity? entity)
    {
        base.Init(def, entity);
        // CreateBlockers writes this point into the definition, and Hit finds the master only
        // through it.
        m_masterSoulPoint = def!.GetValue("masterSoulPoint", default(CellPoint));
    }

    public override PieceSoul Clone() => CloneAs(new BlizzardBlockerSoul());

    public override ILogicProcess GetLogicProcess() => this;

    public virtual void Open(LogicProcessor logicProcessor, CellPoint dropPoint, PieceDragSource pieceDragSource, bool levitation, CellPoint blockerPoint)
    {
    }

    public virtual bool Hit(LogicProcessor logicProcessor, Dictionary<CellPoint, List<int>> listOfAffectedGrowing, CellPoint blockerPoint, bool levitation)
    {
        // An earlier hit of the same step may have ended the blizzard.
        if (logicProcessor.GetSoulAtByType<BlockerSoul>(blockerPoint) is not null)
        {
            // The hits of the step are summed, so [1, 2] reaches the master as damage 3, along
            // with the list itself for the animation.
            List<int> hits = listOfAffectedGrowing[blockerPoint];
            logicProcessor.GetSoulAtByType<BlizzardMasterSoul>(m_masterSoulPoint)?.Hit(logicProcessor, hits.Sum(), blockerPoint, hits, levitation);
        }

        // No hit opens a single cell: the blocker's own level is not raised here, and the cell
        // goes only when the master clears it.
        return false;
    }

    /// <summary>
    /// Unlike the master, it refuses a Saw too.
    /// </summary>
    public virtual bool IsCellBlocked(PieceType placePieceType) => true;

    public virtual bool IsCellCanBeInMatch(PieceType matchPieceType) => false;

    public virtual string GetHintId() => "Blizzard";

    public virtual bool IsCanUseSaw() => false;

    public virtual bool ApplySaw(LogicProcessor logicProcessor, CellPoint dropPoint) => false;

    public virtual bool IsWallkingBlocked() => true;
}
