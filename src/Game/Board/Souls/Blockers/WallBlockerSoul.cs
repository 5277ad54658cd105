namespace TavinWendle;

/// <summary>A wall on an E2 piece. Broken, it leaves a free cell.</summary>
public class WallBlockerSoul : BlockerSoul, IBlockerLogicProcess, ILogicProcess, ICellBlockProcess, ICellMatchProcess, ISawUsable, IMasterSoul
{
    public override int GlobalMaxLevel => 3;

    public override SoulDependency Dependency => SoulDependency.Piece;

    public virtual GameBoardEntityType EntityType => GameBoardEntityType.WallBlock;

    public override PieceSoul Clone() => CloneWithLevel(new WallBlockerSoul());

    public override void CreateGraphicsForPiece(Piece? piece) => SoulBadge.Init<WallBlockerSoulPiece>(piece);

    public override ILogicProcess GetLogicProcess() => this;

    public virtual void Open(LogicProcessor logicProcessor, CellPoint dropPoint, PieceDragSource pieceDragSource, bool levitation, CellPoint blockerPoint)
    {
        if (!IsOpened())
        {
            return;
        }

        logicProcessor.LogicMatrix[blockerPoint.x, blockerPoint.y] = PieceType.Free;
        logicProcessor.RemoveSoulWithEntity(this, blockerPoint);
        logicProcessor.ProcessLevitation(logicProcessor.IndexOfMatchWithLevitation, levitation);
        logicProcessor.AddAnimationToQueue(new GameBoardWallBlockerAnimation().Init(new GameBoardBlockerAnimationData
        {
            Point = blockerPoint,
            Open = true,
            DropedPieceType = logicProcessor.CurrentStepDef.StepPieceType,
        }));
    }

    public virtual bool Hit(LogicProcessor logicProcessor, Dictionary<CellPoint, List<int>> listOfAffectedGrowing, CellPoint blockerPoint, bool levitation)
    {
        List<int> hits = listOfAffectedGrowing[blockerPoint];
        bool isOpenedNow = TakeHits(hits);
        logicProcessor.AddAnimationToQueue(new GameBoardWallBlockerHitAnimation().Init(new GameBoardBlockerAnimationData
        {
            Point = blockerPoint,
            CountByMatchSteps = hits,
            Soul = this,
        }));
        return isOpenedNow;
    }

    public virtual bool IsCellBlocked(PieceType placePieceType) => placePieceType != PieceType.Saw;

    public virtual bool IsCellCanBeInMatch(PieceType matchPieceType) => false;

    public virtual bool IsCanUseSaw() => true;

    public virtual bool ApplySaw(LogicProcessor logicProcessor, CellPoint dropPoint) =>
        SawStrike.OpenAtOnce(this, logicProcessor, dropPoint, PieceType.E2);
}
