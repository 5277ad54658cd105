namespace TavinWendle;

/// <summary>Something is built on the field itself.</summary>
[LessonBoard(Free = "5,3")]
public sealed class TutorialBuilding : TutorialGeneric
{
    private static readonly CellPoint s_cell = new(5, 3);

    public TutorialBuilding(GameBoard gameboard, GameBoardRenderer gameboardRenderer, LogicProcessor logicProcessor)
        : base("building", gameboard, gameboardRenderer, logicProcessor)
    {
        m_gameboard.LockAllCells();
        HideTools();
        ToggleAllInventories(false, Explain);
    }

    protected override void Step1()
    {
        AnalyticsStepStarted(10);
        ClearHighlight();
        m_tutorialHandController.Disable();
        RemoveAllTutorialImage();
        TutorialMessage.Close();
    }

    protected override void Step2()
    {
        AnalyticsStepStarted(20);
        GiveToolsBack();
        Complete();
    }

    private void Explain()
    {
        Say("tutorial.buildings.1-1", Direction.Left, At(0, 5, -0.5f), At(5, 3, -0.25f, 0.75f), new Vector3(3.5f, 5, 3.5f), () =>
        {
            Guide(s_cell, hideFilling: true);
            AddTutorialImageInCell("WhitePieces_firSmall", s_cell, Vector2.Zero);
            WaitForStepEnd();
        });
        if (Scene.Find<GameBoardBuilding>() is { } building)
        {
            TutorialMessage.FindOpen()?.ShineOn(building.Host);
        }
    }
}
