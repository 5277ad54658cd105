namespace TavinWendle;

/// <summary>One guided move beside the bigger pieces.</summary>
public sealed class TutorialMatchA3 : TutorialGeneric
{
    public TutorialMatchA3(GameBoard gameboard, GameBoardRenderer gameboardRenderer, LogicProcessor logicProcessor)
        : base("match_a3", gameboard, gameboardRenderer, logicProcessor)
    {
        SetHandStartToRespawn();
        DestroyStorageAndHelipad();
        HideShopButton();
    }

    protected override void Step1() => Guide(new CellPoint(1, 0));

    protected override void Step2()
    {
        m_tutorialHandController.Disable();
        ClearHighlight();
    }
}
