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

    protected override (Vector2 Place, float Scale) FirstLight => (At(4, 1, -0.5f), 4.5f);

    protected override (Vector2 Place, float Scale) SecondLight => (At(3, 1, 0.5f, 0.5f), 5.5f);

    protected override float SecondsToLook => 5;
}
