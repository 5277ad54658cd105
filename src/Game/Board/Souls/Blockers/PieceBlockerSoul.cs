namespace TavinWendle;

/// <summary>An obstacle that stands on a piece of its own. Merges beside it hit it, and only a saw reaches its cell.</summary>
public abstract class PieceBlockerSoul : BlockerSoul, IBlockerLogicProcess, ILogicProcess, ICellBlockProcess, ICellMatchProcess, ISawUsable, IMasterSoul
{
    public override SoulDependency Dependency => SoulDependency.Piece;

    public abstract GameBoardEntityType EntityType { get; }

    /// <summary>The obstacle's own piece. Neither of them is ever on a cell without the other.</summary>
    public abstract PieceType StandsOn { get; }

    public override ILogicProcess GetLogicProcess() => this;

    public abstract void Open(LogicProcessor logicProcessor, CellPoint dropPoint, PieceDragSource pieceDragSource, bool levitation, CellPoint blockerPoint);

    public virtual bool Hit(LogicProcessor logicProcessor, Dictionary<CellPoint, List<int>> listOfAffectedGrowing, CellPoint blockerPoint, bool levitation)
    {
        List<int> hits = listOfAffectedGrowing[blockerPoint];
        bool isOpenedNow = TakeHits(hits);
        logicProcessor.AddAnimationToQueue(CreateHitAnimation().Init(new GameBoardBlockerAnimationData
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

    public abstract bool ApplySaw(LogicProcessor logicProcessor, CellPoint dropPoint);

    protected abstract GameBoardAnimation CreateHitAnimation();
}
