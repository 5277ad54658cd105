namespace TavinWendle;

/// <summary>
/// The basket keeps a piece for later. The board asks for this lesson once, when the basket is of use for the first time;
/// who has just found it by himself only hears what it is good for.
/// </summary>
public sealed class TutorialStorage : TutorialGeneric
{
    private const int OrderOfArrow = 201;
    private const float ArrowBelow = 57;
    private const float SecondsBeforeBubble = 1;
    private const float SecondsBeforeArrow = 1.3f;
    private const float SecondsToHideArrow = 0.7f;
    private const float SecondsToPlayOn = 1.5f;
    private const float SecondsOfMove = 0.5f;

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
        m_storage!.HideArrow();
        WaitForStoredPiece(() =>
        {
            SetStep(2);
            NextStep();
        });
        Explain(SecondsBeforeBubble, () => SetTouch(true), "tutorial.storage.bober.1-1");
    }

    protected override void Step2()
    {
        AnalyticsStepStarted(10);
        m_tutorialHandController.Enable();
        SetHandStartToRespawn();
        PointHandToStorage();
    }

    /// <summary>Who plays on at once knows what he does, and isn't stopped.</summary>
    protected override void Step3()
    {
        AnalyticsStepStarted(30);
        m_tutorialHandController.Disable();
        m_helipad.OrNone()?.Host.Active = true;
        SpeakAfter(SecondsToPlayOn);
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

    private void SpeakAfter(float seconds) => m_gameboard.Later(seconds, () =>
    {
        if (!IsWorks || GetStep() != 3)
        {
            return;
        }
        if (!InputController.Instance.InputEnabled || Input.Touches.Count > 0 || m_gameboard.IsLevitationOnLastStep || DialogsController.Instance.GetCountDialogs() > 0)
        {
            SpeakAfter(SecondsOfMove);
            return;
        }
        m_gameboard.LockAllCells();
        SetTouch(false);
        Explain(0, null, "tutorial.storage.bober.2-1");
    });

    private void SetTouch(bool isOn)
    {
        m_respawn.IsTouchEnabled = isOn;
        m_storage!.IsTouchEnabled = isOn;
    }

    /// <summary>Tavin speaks, and the basket shines over the dimmed board with an arrow above it.</summary>
    private void Explain(float secondsBeforeBubble, Action? onClose, string key)
    {
        Tween? arrow = null;
        m_gameboard.Later(0, () =>
        {
            ShowBoberWithDelay(secondsBeforeBubble, [Words(key)], () =>
            {
                onClose?.Invoke();
                arrow?.Kill();
                m_tutorialArrow.OrNone()?.Hide(SecondsToHideArrow, 0);
                // Who has just been told that a tap takes the piece out tries it at once.
                NextStep();
            }, TextBoberEnum.Tavin, Direction.Left, m_storage!.Host);
            m_gameboard.ToggleArrowForInventory(CurrencyType.VazaSaw, false);
            m_storage.HideArrow();
        });
        arrow = m_gameboard.Later(secondsBeforeBubble + SecondsBeforeArrow, () =>
        {
            m_tutorialArrow = TutorialArrow.CreateAndShow(Direction.Up, m_storage!.Host, new Vector2(0, -ArrowBelow), Scene.Find("CanvasUI")!);
            m_tutorialArrow.Host.Rotation = new Vector3(0, 0, 180);
            Lift(m_tutorialArrow.Host, OrderOfArrow);
        });
    }
}
