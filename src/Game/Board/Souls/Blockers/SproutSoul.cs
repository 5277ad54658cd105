namespace TavinWendle;

/// <summary>A sprout that merges beside it let grow into an E4 plant, which stays.</summary>
public class SproutSoul : BlockerSoul, IBlockerLogicProcess, ILogicProcess, ICellBlockProcess, ICellMatchProcess, ISawUsable, IMasterSoul
{
    // A built piece counts with the merge that made it; the plant is shown after the last one.
    private const int StepsUntilGrown = 2;

    public bool IsGrown { get; private set; }

    public override int GlobalMaxLevel => 3;

    public override SoulDependency Dependency => SoulDependency.Piece;

    public virtual GameBoardEntityType EntityType => GameBoardEntityType.Sprout;

    public override void Init(Config.Container? def, GameBoardEntity? entity)
    {
        base.Init(def, entity);
        IsGrown = def!.GetValue("isGrown", false);
    }

    public override PieceSoul Clone() => CloneWithLevel(new SproutSoul());

    public override void CreateGraphicsForPiece(Piece? piece) => SoulBadge.Init<SproutSoulPiece>(piece);

    public override ILogicProcess GetLogicProcess() => this;

    public virtual void Open(LogicProcessor logicProcessor, CellPoint dropPoint, PieceDragSource pieceDragSource, bool levitation, CellPoint blockerPoint)
    {
        if (!IsOpened() || IsGrown)
        {
            return;
        }

        Logger.Log("SproutSoul: Open");
        IsGrown = true;
        Def!.SetValue("isGrown", true);
        logicProcessor.AddAnimationToQueue(new GameBoardSproutOpenAnimation().Init(new GameBoardBlockerAnimationData
        {
            Point = blockerPoint,
            Open = true,
            DropedPieceType = logicProcessor.CurrentStepDef.StepPieceType,
        }));
        EventDispatcher.Instance.Raise(new PieceBuildedEvent(
            PieceType.E4, this, pieceDragSource, blockerPoint, logicProcessor.CurrentStepMatches.Count + StepsUntilGrown));
    }

    public virtual bool Hit(LogicProcessor logicProcessor, Dictionary<CellPoint, List<int>> listOfAffectedGrowing, CellPoint blockerPoint, bool levitation)
    {
        if (IsOpened() || IsGrown)
        {
            return false;
        }

        Logger.Log("SproutSoul: Hit");
        List<int> hits = listOfAffectedGrowing[blockerPoint];
        bool isOpenedNow = TakeHits(hits);
        logicProcessor.AddAnimationToQueue(new GameBoardSproutHitAnimation().Init(new GameBoardBlockerAnimationData
        {
            Point = blockerPoint,
            CountByMatchSteps = hits,
            Soul = this,
        }));
        return isOpenedNow;
    }

    public virtual bool IsCellBlocked(PieceType placePieceType) => placePieceType != PieceType.Saw;

    public virtual bool IsCellCanBeInMatch(PieceType matchPieceType) => false;

    public virtual bool IsCanUseSaw() => false;

    public virtual bool ApplySaw(LogicProcessor logicProcessor, CellPoint dropPoint) => false;
}
