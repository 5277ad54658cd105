namespace TavinWendle;

/// <summary>The mud of a swamp cell: nothing can be put there, and what lies in it cannot merge.</summary>
public class SwampBlockerCellModifierSoul : BlockerSoul, ILogicProcess, IBlockerLogicProcess, ICellMatchProcess, ICellBlockProcess, ISawUsable, IHintable, IMasterSoul
{
    public virtual GameBoardEntityType EntityType => GameBoardEntityType.Swamp;

    public override PieceSoul Clone() => CloneWithLevel(new SwampBlockerCellModifierSoul());

    public override ILogicProcess GetLogicProcess() => this;

    public override string GetSoulGraphicsUid() => "Modifiers/Swamp";

    public virtual void Open(LogicProcessor logicProcessor, CellPoint dropPoint, PieceDragSource pieceDragSource, bool levitation, CellPoint blockerPoint)
    {
        if (!IsOpened())
        {
            return;
        }

        PauseSpreading(logicProcessor);
        logicProcessor.RemoveSoulWithEntity(this, blockerPoint);
        logicProcessor.ProcessLevitation(logicProcessor.IndexOfMatchWithLevitation, levitation);
        QueueDestroyAnimation(logicProcessor, blockerPoint);
    }

    public virtual bool Hit(LogicProcessor logicProcessor, Dictionary<CellPoint, List<int>> listOfAffectedGrowing, CellPoint blockerPoint, bool levitation) =>
        logicProcessor.GetSoulAtByType<BlockerSoul>(blockerPoint) is not null && TakeHits(listOfAffectedGrowing[blockerPoint]);

    public virtual bool IsCellCanBeInMatch(PieceType matchPieceType) => false;

    public virtual bool IsCellBlocked(PieceType placePieceType) => placePieceType is not (PieceType.Saw or PieceType.Helicopter);

    public virtual bool IsCanUseSaw() => true;

    public virtual bool ApplySaw(LogicProcessor logicProcessor, CellPoint dropPoint)
    {
        IncLevel(1);
        logicProcessor.AddAnimationToQueue(new GameBoardLightingAnimation().Init(SawStrike.Lightning(dropPoint)));
        if (IsOpened())
        {
            PauseSpreading(logicProcessor);
            logicProcessor.RemoveSoulWithEntity(this, dropPoint);
            QueueDestroyAnimation(logicProcessor, dropPoint);
        }

        SawStrike.CountUse(PieceType.GameBoardEntitySwamp);
        return true;
    }

    public virtual string GetHintId() => "Swamp";

    private static void PauseSpreading(LogicProcessor logicProcessor) =>
        (logicProcessor.SpawnerLogicBehaviour as SpawnableEntityLogicBehaviour)?.PauseForStep(1);

    private void QueueDestroyAnimation(LogicProcessor logicProcessor, CellPoint point) =>
        logicProcessor.AddAnimationToQueue(new GameBoardSwampDestroyAnimation().Init(new GameBoardSwampDestroyAnimationData
        {
            AttackerPiece = PieceType.Saw,
            Point = point,
            Soul = this,
        }));
}
