namespace TavinWendle;

/// <summary>A cloud over a cell. Only the saw clears it; it leaves when the level is won.</summary>
public class SwarmBlockerCellModifierSoul : BlockerSoul, ILogicProcess, IBlockerLogicProcess, ICellMatchProcess, ICellBlockProcess, ISawUsable, IWinStepProcess, IHintable, IMasterSoul
{
    public virtual GameBoardEntityType EntityType => GameBoardEntityType.Swarm;

    public override PieceSoul Clone() => CloneWithLevel(new SwarmBlockerCellModifierSoul());

    public override ILogicProcess GetLogicProcess() => this;

    public override string GetSoulGraphicsUid() => "Modifiers/Swarm";

    public virtual void Open(LogicProcessor logicProcessor, CellPoint dropPoint, PieceDragSource pieceDragSource, bool levitation, CellPoint blockerPoint)
    {
        if (!IsOpened())
        {
            return;
        }

        Leave(logicProcessor, blockerPoint, PieceType.Saw);
        logicProcessor.ProcessLevitation(logicProcessor.IndexOfMatchWithLevitation, levitation);
    }

    public virtual bool Hit(LogicProcessor logicProcessor, Dictionary<CellPoint, List<int>> listOfAffectedGrowing, CellPoint blockerPoint, bool levitation) => false;

    public virtual bool IsCellCanBeInMatch(PieceType matchPieceType) => false;

    public virtual bool IsCellBlocked(PieceType placePieceType) => placePieceType != PieceType.Saw;

    public virtual bool IsCanUseSaw() => true;

    public virtual bool ApplySaw(LogicProcessor logicProcessor, CellPoint dropPoint)
    {
        IncLevel(1);
        logicProcessor.AddAnimationToQueue(new GameBoardLightingAnimation().Init(SawStrike.Lightning(dropPoint)));
        if (IsOpened())
        {
            Leave(logicProcessor, dropPoint, PieceType.Saw);
        }

        SawStrike.CountUse(PieceType.GameBoardEntitySwarm);
        return true;
    }

    public virtual void ProcessWinStep(LogicProcessor logicProcessor, CellPoint point) => Leave(logicProcessor, point, PieceType.None);

    public virtual string GetHintId() => "Cloud";

    private void Leave(LogicProcessor logicProcessor, CellPoint point, PieceType attacker)
    {
        logicProcessor.RemoveSoulWithEntity(this, point);
        logicProcessor.AddAnimationToQueue(new GameBoardSwarmDestroyAnimation().Init(new GameBoardSwarmDestroyAnimationData
        {
            AttackerPiece = attacker,
            Point = point,
            Soul = this,
        }));
    }
}
