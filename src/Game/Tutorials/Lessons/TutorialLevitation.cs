namespace TavinWendle;

/// <summary>What three pieces have made floats, and the player says where it lands.</summary>
[LessonBoard(Free = "1,1 1,2")]
public sealed class TutorialLevitation : TutorialGeneric
{
    private static readonly CellPoint s_merge = new(1, 1);
    private static readonly CellPoint s_landing = new(1, 2);

    public TutorialLevitation(GameBoard gameboard, GameBoardRenderer gameboardRenderer, LogicProcessor logicProcessor)
        : base("levitation", gameboard, gameboardRenderer, logicProcessor)
    {
        m_gameboard.LockAllCells();
        SetStorageState(false);
        TutorialMessage.CreateAndShow(new MessageDef
        {
            Hero = MessageHero.Tavin,
            Direction = Direction.Right,
            PositionBubble = At(5, 3, cellsRight: -0.5f),
            PositionMask1 = At(1, 1),
            ScaleMask1 = new Vector3(3.5f),
            PositionMask2 = Source,
            ScaleMask2 = new Vector3(2),
            Text = Words("tutorial.2.bober.1-1"),
        }, () =>
        {
            TakeHandToSource();
            HighlightAndPointCell(s_merge, hideFilling: true);
            AddTutorialImageInCell("WhitePieces_firSmall", s_merge, Vector2.Zero);
            WaitForStepEnd();
        });
    }

    public override bool HasAskedForTapOn(CellPoint cell) => GetStep() == 1 && cell == s_landing;

    /// <summary>The new piece floats over the cell on which it was made.</summary>
    protected override void Step1()
    {
        AnalyticsStepStarted(10);
        RemoveAllTutorialImage();
        TutorialMessage.NextText(Words("tutorial.2.bober.1-2"), null, At(1, 1, cellsUp: 0.5f), Source, new Vector3(5), new Vector3(0.001f));
        m_tutorialHandController.Disable();
        m_tutorialHandController.RemoveListeners();
        m_gameboard.LockAllCells();
        m_gameboard.UnlockCell(s_landing);
        AddTutorialImageInCell("WhitePieces_Arrow1", s_merge, new Vector2(30, 45));
        AddTutorialImageInCell("WhitePieces_Arrow1", s_merge, new Vector2(-30, 45));
        AddTutorialImageInCell("WhitePieces_House", s_landing, Vector2.Zero);
        m_gameboard.Perform(ShowTheWay());
        WaitForStepEnd();
    }

    protected override void Step2()
    {
        AnalyticsStepStarted(20);
        Reset();
        SetStorageState(true);
        RemoveAllTutorialImage();
        TutorialMessage.Close();
    }

    protected override void Step3() => Complete();

    /// <summary>Until the oak floats, nothing stands before the match.</summary>
    private IEnumerable<Wait> ShowTheWay()
    {
        yield return Wait.Until(static () => InputController.Instance.Levitation);
        m_tutorialHandController.Enable();
        m_tutorialHandController.HideHand();
        PointHandFromTo(s_merge, s_landing);
    }
}
