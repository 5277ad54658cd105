namespace TavinWendle;

/// <summary>A tap on a cell sends the next piece there, too. Told once, after the first piece of the goal.</summary>
public sealed class TutorialTap : TutorialGeneric
{
    private const int Waiting = 100;
    private const int Told = 200;

    private readonly Mission? m_mission;

    public TutorialTap(GameBoard gameboard, GameBoardRenderer gameboardRenderer, LogicProcessor logicProcessor)
        : base("tap_mechanics", gameboard, gameboardRenderer, logicProcessor)
    {
        SetStep(Waiting);
        IsWorks = false;
        m_mission = GameManager.Instance.MissionController.GetFirstMissionByName(MissionName.Build);
    }

    public override bool HasAskedForTapOn(CellPoint cell) => GetStep() == Told && m_gameboard.GetPieceAtCell(cell) == PieceType.Free;

    protected override void DefaultStep()
    {
        if (m_mission?.CurrentValue != 1 || GetStep() > Told)
        {
            return;
        }
        m_gameboard.LockAllCells();
        ToggleSources(false);
        m_respawn.HideShine();
        ShowBoberWithDelay(0.5f, [Words("tutorial.3.bober.1-1")], () =>
        {
            m_gameboard.UnlockAllCells();
            ToggleSources(true);
            EventDispatcher.Instance.Raise(new SelectPieceInRegionEvent { Source = PieceDragSource.Respawn });
            SetStep(Told);
        }, TextBoberEnum.Tavin, Direction.Left);
    }

    private void ToggleSources(bool isOn)
    {
        m_respawn.IsTouchEnabled = isOn;
        m_storage?.IsTouchEnabled = isOn;
    }
}
