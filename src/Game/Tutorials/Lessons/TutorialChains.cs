namespace TavinWendle;

/// <summary>Chains fall when the goal that hangs on them is met.</summary>
[LessonBoard(Free = "4,1")]
public sealed class TutorialChains : TwoDropsTutorial
{
    public TutorialChains(GameBoard gameboard, GameBoardRenderer gameboardRenderer, LogicProcessor logicProcessor)
        : base("TutorialChains", gameboard, gameboardRenderer, logicProcessor) =>
        Begin("tutorial.chains.bober.1-1", Direction.Right, At(6, 4));

    protected override CellPoint FirstCell => new(4, 1);

    protected override List<CellPoint> Candidates => [new(4, 2), new(4, 0), new(4, 1), new(5, 0), new(5, 1), new(5, 2)];

    protected override List<CellPoint> Subject => [new(0, 0), new(5, 5)];

    protected override float SecondsToLook => 5;
}
