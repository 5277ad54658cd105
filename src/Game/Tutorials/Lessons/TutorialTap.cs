namespace TavinWendle;

/// <summary>A tap on a cell sends the next piece there, too. Told once, after the first piece of the goal.</summary>
public sealed class TutorialTap : TutorialGeneric
{
    private const int Waiting = 100;
    private const int Telling = 200;
    private const int Told = 300;

    private readonly Mission? m_mission;

    public TutorialTap(GameBoard gameboard, GameBoardRenderer gameboardRenderer, LogicProcessor logicProcessor)
        : base("tap_mechanics", gameboard, gameboardRenderer, logicProcessor)
    {
        SetStep(Waiting);
        IsWorks = false;
        m_mission = GameManager.Instance.MissionController.GetFirstMissionByName(MissionName.Build);
    }

    /// <summary>Also as soon as Tavin comes to say so.</summary>
    public override bool HasAskedForTapOn(CellPoint cell) => GetStep() is Telling or Told && m_gameboard.GetPieceAtCell(cell) == PieceType.Free;

    protected override void DefaultStep()
    {
        if (m_mission?.CurrentValue != 1 || GetStep() > Telling)
        {
            return;
        }
        m_gameboard.LockAllCells();
        ToggleSources(false);
        m_respawn.HideShine();
        TellUnlessHeGoesOn(Tell, _ => GiveBack());
    }

    private void Tell()
    {
        SetStep(Telling);
        ShowBoberWithDelay(0, [Words("tutorial.3.bober.1-1")], () =>
        {
            GiveBack();
            SetStep(Told);
        }, TextBoberEnum.Tavin, Direction.Left);
    }

    private void GiveBack()
    {
        m_gameboard.UnlockAllCells();
        ToggleSources(true);
        EventDispatcher.Instance.Raise(new SelectPieceInRegionEvent { Source = PieceDragSource.Respawn });
    }

    private void ToggleSources(bool isOn)
    {
        m_respawn.IsTouchEnabled = isOn;
        m_storage?.IsTouchEnabled = isOn;
    }
}
