/*
 * Grows a sprout into a plant by the hits of merges beside it. Hit raises the level, and Open then
 * marks it as grown exactly once; the soul and its E4 piece both stay on the board.
 */
namespace TavinWendle;

/// <summary>A sprout that merges beside it let grow into an E4 plant, which stays.</summary>
public class SproutSoul : PieceBlockerSoul
{
    public bool IsGrown { get; private set; }

    public override int GlobalMaxLevel => 3;

    public override GameBoardEntityType EntityType => GameBoardEntityType.Sprout;

    public override PieceType StandsOn => PieceType.E4;

    public override void Init(Config.Container? def, GameBoardEntity? entity)
    {
        base.Init(def, entity);
        IsGrown = def!.GetValue("isGrown", false);
    }

    /// <summary>
    /// The growth is not copied here; Init takes it from the definition, where Open stores it.
    /// </summary>
    public override PieceSoul Clone() => CloneWithLevel(new SproutSoul());

    public override void CreateGraphicsForPiece(Piece? piece) => SoulBadge.Init<SproutSoulPiece>(piece);

    public override void Open(LogicProcessor logicProcessor, CellPoint dropPoint, PieceDragSource pieceDragSource, bool levitation, CellPoint blockerPoint)
    {
        // The soul stays after it has opened, so without the IsGrown test each later Open would
        // animate and raise the event again.
        if (!IsOpened() || IsGrown)
        {
            return;
        }

        IsGrown = true;
        Def!.SetValue("isGrown", true);
        logicProcessor.AddAnimationToQueue(new GameBoardSproutOpenAnimation().Init(new GameBoardBlockerAnimationData
        {
            Point = blockerPoint,
            Open = true,
            DropedPieceType = logicProcessor.CurrentStepDef.StepPieceType,
        }));
        EventDispatcher.Instance.Raise(new PieceBuildedEvent(PieceType.E4, this, pieceDragSource, blockerPoint, logicProcessor.CurrentStepMatches.Count + 2));
    }

    /// <summary>
    /// Both tests are needed: the level is not in the definition, so a plant read back as grown
    /// starts at level 0 and would otherwise take hits again.
    /// </summary>
    public override bool Hit(LogicProcessor logicProcessor, Dictionary<CellPoint, List<int>> listOfAffectedGrowing, CellPoint blockerPoint, bool levitation) =>
        !IsOpened() && !IsGrown && base.Hit(logicProcessor, listOfAffectedGrowing, blockerPoint, levitation);

    public override bool IsCanUseSaw() => false;

    public override bool ApplySaw(LogicProcessor logicProcessor, CellPoint dropPoint) => false;

    protected override GameBoardAnimation CreateHitAnimation() => new GameBoardSproutHitAnimation();
}
