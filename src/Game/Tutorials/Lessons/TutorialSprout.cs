namespace TavinWendle;

/// <summary>Merges beside a sprout make it grow up.</summary>
[LessonBoard(Free = "3,3")]
public sealed class TutorialSprout : TwoDropsTutorial
{
    public TutorialSprout(GameBoard gameboard, GameBoardRenderer gameboardRenderer, LogicProcessor logicProcessor)
        : base("TutorialSprout", gameboard, gameboardRenderer, logicProcessor) =>
        Begin("tutorial.sprout.bober.1-1", Direction.Left, At(-1, 5));

    protected override CellPoint FirstCell => new(3, 3);

    protected override List<CellPoint> Candidates => [new(3, 4), new(3, 3), new(3, 2), new(4, 2), new(4, 3), new(4, 4)];

    protected override (Vector2 Place, float Scale) FirstLight => (At(3, 3, 0.5f, 0.5f), 4.5f);

    protected override (Vector2 Place, float Scale) SecondLight => (At(3, 3), 5.5f);

    protected override float SecondsToLook => 2;
}
