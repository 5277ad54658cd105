namespace TavinWendle;

/// <summary>Two guided moves beside the smallest pieces, and then a look at the goal.</summary>
public sealed class TutorialMatchTwoA2 : TutorialGeneric
{
    public TutorialMatchTwoA2(GameBoard gameboard, GameBoardRenderer gameboardRenderer, LogicProcessor logicProcessor)
        : base("match_a2", gameboard, gameboardRenderer, logicProcessor)
    {
        SetHandStartToRespawn();
        DestroyStorageAndHelipad();
        HideShopButton();
    }

    protected override void Step1() => PointBesideSmallest();

    protected override void Step2() => PointBesideSmallest();

    protected override void Step3()
    {
        Reset();
        EventDispatcher.Instance.Raise(new HighlightLevelTargetEvent
        {
            MissionName = MissionName.Build,
            CurrentMission = GameManager.Instance.MissionController.GetCurrentBuildMission(),
        });
    }

    private void PointBesideSmallest() => GuideBeside(m_logicProcessor.FindAllCellWithObjectOfType(PieceType.A1));
}
