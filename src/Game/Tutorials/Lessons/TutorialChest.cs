namespace TavinWendle;

/// <summary>Merges beside a chest fill it, and a tap opens the full one.</summary>
public sealed class TutorialChest : TutorialGeneric
{
    private const float SecondsBeforeArrow = 2;
    private const float SecondsToHideArrow = 0.7f;

    private TutorialArrow? m_tutorialArrow;

    public TutorialChest(GameBoard gameboard, GameBoardRenderer gameboardRenderer, LogicProcessor logicProcessor)
        : base("chest", gameboard, gameboardRenderer, logicProcessor)
    {
        logicProcessor.AddPermanentStepFlag(StepFlags.SkipLevitation);
        HideTools();
        m_gameboard.LockAllCells();
        Say("tutorial.chest.1-1", Direction.Right, At(5, 5), At(2, 2), 3.5f, () => Guide(new CellPoint(2, 2), isMarked: false));
        Hear<PieceReleaseEvent>(OnPieceReleaseEvent, ListnerPriority.High);
    }

    /// <summary>Without the tap on the chest the next piece would stay away for good.</summary>
    public override void Destroy()
    {
        base.Destroy();
        m_logicProcessor.RemovePermanentStepFlag(StepFlags.SkipLevitation);
    }

    protected override void Step1()
    {
        AnalyticsStepStarted(10);
        m_gameboard.LockAllCells();
        ClearHighlight();
        m_tutorialHandController.Disable();
        MoveMasks(At(1, 3), new Vector3(3.5f), isSourceShown: true, () =>
        {
            Guide(new CellPoint(1, 3), isMarked: false);
            WaitForStepEnd();
        });
    }

    protected override void Step3()
    {
        AnalyticsStepStarted(30);
        TutorialMessage.Close();
        if (!m_logicProcessor.GetPointsWithSouls<ChestSoul>().Exists(IsOpenChest))
        {
            Reset();
            return;
        }
        m_gameboard.LockAllCells();
        m_respawn.Host.Active = false;
        m_tutorialHandController.Disable();
        m_gameboard.Later(SecondsBeforeArrow, () => m_tutorialArrow = TutorialArrow.CreateAndShow(
            Direction.Up, new Vector3(At(1, 2), 0), new Vector2(0, -42), Scene.Find("CanvasUI")!));
    }

    protected override void Step4()
    {
        AnalyticsStepStarted(40);
        GiveToolsBack();
        IsWorks = false;
    }

    private void OnPieceReleaseEvent(PieceReleaseEvent e)
    {
        if (PieceFactory.Instance.GetPieceAsPiece(m_gameboard.GetPieceAtCell(e.Point)) is not { Behaviour: PieceBehaviour.Growing } || !IsOpenChest(e.Point))
        {
            return;
        }
        m_logicProcessor.RemovePermanentStepFlag(StepFlags.SkipLevitation);
        m_tutorialArrow.OrNone()?.Hide(SecondsToHideArrow, 0);
        m_respawn.Host.Active = true;
        SetStorageState(true);
        ShowShopButton();
    }

    private bool IsOpenChest(CellPoint cell) => m_gameboard.GetSoulForCellPoint(cell)?.GetSoulForType<ChestSoul>()?.IsOpened() == true;
}
