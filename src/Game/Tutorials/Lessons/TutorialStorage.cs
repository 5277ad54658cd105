namespace TavinWendle;

/// <summary>
/// The basket keeps a piece for later. The board asks for this lesson once, when the basket is of use for the first time;
/// who has just found it by himself only hears what it is good for.
/// </summary>
public sealed class TutorialStorage : TutorialGeneric
{
    private const int OrderOfArrow = 201;
    private const float ArrowBelow = 57;
    private const float SecondsAfterDrop = 0.5f;
    private const float SecondsBeforeArrow = 2.3f;
    private const float SecondsAfterBubble = 1;
    private const float SecondsToHideArrow = 0.7f;

    private TutorialArrow? m_tutorialArrow;

    public TutorialStorage(bool shortVersion, GameBoard gameboard, GameBoardRenderer gameboardRenderer, LogicProcessor logicProcessor)
        : base("storage", gameboard, gameboardRenderer, logicProcessor)
    {
        Config.UserManager.Instance.SetValue(UMFields.TUTORIAL_STORAGE_STATE, 1);
        SetStep(shortVersion ? 2 : 0);
        NextStep();
    }

    protected override void Step1()
    {
        AnalyticsStepStarted(10);
        m_gameboard.LockAllCells();
        SetTouch(false);
        m_helipad.OrNone()?.Host.Active = false;
        WaitForStoredPiece(() =>
        {
            SetStep(2);
            NextStep();
        });
        Explain(0, () => SetTouch(true), "tutorial.storage.bober.1-1");
    }

    protected override void Step2()
    {
        AnalyticsStepStarted(10);
        if (BoostersUtils.IsBooster(m_respawn.GetContainedPieceType()))
        {
            // The basket takes none.
            SetStep(3);
            NextStep();
            return;
        }
        m_tutorialHandController.Enable();
        SetHandStartToRespawn();
        PointHandToStorage();
    }

    protected override void Step3()
    {
        AnalyticsStepStarted(30);
        m_gameboard.LockAllCells();
        m_tutorialHandController.Disable();
        SetTouch(false);
        m_helipad.OrNone()?.Host.Active = true;
        Explain(SecondsAfterDrop, null, "tutorial.storage.bober.2-1", "tutorial.storage.bober.2-2");
    }

    /// <summary>A board without a move left has waited for the basket until now.</summary>
    protected override void Step4()
    {
        AnalyticsStepStarted(40);
        m_gameboard.UnlockAllCells();
        SetTouch(true);
        Complete();
        m_gameboard.CheckAndProcessSituationOnField();
    }

    private void SetTouch(bool isOn)
    {
        m_respawn.IsTouchEnabled = isOn;
        m_storage!.IsTouchEnabled = isOn;
    }

    /// <summary>Tavin speaks, and the basket shines over the dimmed board with an arrow above it, which stays a moment longer than he.</summary>
    private void Explain(float delay, Action? onClose, params string[] keys)
    {
        int step = GetStep();
        Tween? arrow = null;
        AfterLook(delay, () =>
        {
            ShowBoberWithDelay(SecondsBeforeBubble, [.. keys.Select(Words)], () =>
            {
                onClose?.Invoke();
                m_gameboard.Later(SecondsAfterBubble, () =>
                {
                    arrow?.Kill();
                    m_tutorialArrow.OrNone()?.Hide(SecondsToHideArrow, 0);
                    // He may have filled the basket meanwhile.
                    if (GetStep() == step)
                    {
                        NextStep();
                    }
                });
            }, TextBoberEnum.Tavin, Direction.Left, m_storage!.Host);
            m_gameboard.ToggleArrowForInventory(CurrencyType.VazaSaw, false);
            m_storage.HideArrow();
        });
        arrow = m_gameboard.Later(delay + SecondsBeforeArrow, () =>
        {
            m_tutorialArrow = TutorialArrow.CreateAndShow(Direction.Up, m_storage!.Host, new Vector2(0, -ArrowBelow), Scene.Find("CanvasUI")!);
            m_tutorialArrow.Host.Rotation = new Vector3(0, 0, 180);
            Lift(m_tutorialArrow.Host, OrderOfArrow);
        });
    }
}
