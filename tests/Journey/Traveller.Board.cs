namespace TavinWendle.Journey;

// In a level he obeys the lesson, and then plays as well as he can.
public sealed partial class Traveller
{
    private const double SecondsToLookOn = 4;
    private const double SecondsToSee = 0.3;
    private const double SecondsUntilOfferIsGone = 1;

    private readonly IPlayerProgram m_careful = new CarefulPlayer();
    private readonly IPlayerProgram m_careless = new CarelessPlayer();
    private readonly Dictionary<string, int> m_losses = [];
    private GameBoard? m_board;
    private double m_begun;
    private bool m_hasGivenUp;
    private int m_timesPaid;
    private (int Step, bool Floats) m_seen;
    private double m_seenSince;

    /// <summary>Told at the beginning of each level.</summary>
    public Action? Begun { get; set; }

    /// <summary>When the last level was won; nothing once the next one goes on.</summary>
    private double? m_wonAt;
    private int m_clicksBefore;

    private static string LevelName => $"{GameManager.Instance.CurrentLevel?.Id}_{GameManager.Instance.CurrentStage}";

    private bool PlayLevel()
    {
        GameBoard board = GameManager.Instance.GameBoard;
        if (board != m_board)
        {
            // Each level has goals of its own.
            (m_level, m_lesson) = (new LevelByMouse(Game), new LessonByMouse(Game));
            (m_board, m_begun, m_hasGivenUp, m_timesPaid) = (board, Clock.RealTime, false, 0);
            Begun?.Invoke();
            m_progress = "";
            Tell($"begins {LevelName} with {CurrencyHelper.GetResourceAmount(CurrencyType.Coin)} coins");
        }
        StuckException.Unless(Clock.RealTime - m_begun < LongestLevel, $"level {LevelName} does not end");
        MeasureWay();
        // Whoever pressed Home in the middle of a lesson answers that question first.
        if (LessonByMouse.IsOn && Dialog is not DialogLevelFailed)
        {
            if (Dialog is { CurrentDialogState: not DialogState.Displayed })
            {
                return false;
            }
            Pause();
            m_lesson.Act();
            return true;
        }
        if (Dialog is { } dialog)
        {
            return AnswerInLevel(dialog);
        }
        if (Scene.Find<DialogUpSell>() is { } offer)
        {
            return AnswerSheriff(offer);
        }
        if (GameManager.Instance.IsShopOpened)
        {
            // His bag lies over the next piece.
            PressBack();
            Pause();
            return true;
        }
        if (!m_level.CanMove)
        {
            return WaitsInVain && !m_level.IsAnythingMoving && m_level.TryBooster(CurrencyType.VazaSaw, leastGain: float.MinValue);
        }
        if (WaitsInVain && Scene.Find<CellsKillerView>() is { BtnGiveUp.IsActive: true } sheriff)
        {
            Tell($"gives {LevelName} up");
            m_hasGivenUp = true;
            return Press(sheriff.BtnGiveUp.GetComponent<Button>()!);
        }
        if (m_temper.LooksOn && m_level.IsAnythingMoving)
        {
            return false;
        }
        if (m_temper.LooksOn && m_level.FindWrongPiece() is not null)
        {
            // A belt may still carry it.
            Game.Seconds(SecondsToLookOn);
            if (m_level.FindWrongPiece() is { } wrong)
            {
                Remark(wrong);
            }
        }
        if (IsStillLooking)
        {
            return false;
        }
        int step = m_level.Board.CurrentStep;
        if (TakeProposal())
        {
            return true;
        }
        if (!TakeHelp())
        {
            m_level.Move(IsCareless ? m_careless : m_careful);
        }
        return m_level.IsAnythingMoving || m_level.Board.CurrentStep != step;
    }

    /// <summary>He can't answer at once to what he sees, and waits a moment for what he has just done.</summary>
    private bool IsStillLooking
    {
        get
        {
            (int, bool) now = (m_level.Board.CurrentStep, m_level.IsFloating);
            if (now != m_seen)
            {
                (m_seen, m_seenSince) = (now, Clock.RealTime);
            }
            return Clock.RealTime - m_seenSince < SecondsToSee || Wishes.IsAnyNew;
        }
    }

    /// <summary>Tells how long it takes from the winning move to the next one, and how many clicks on the map.</summary>
    private void MeasureWay()
    {
        if (GameManager.Instance.MissionController.Status == MissionStatus.Success)
        {
            m_wonAt ??= Clock.RealTime;
            m_clicksBefore = m_mouse.Clicks;
        }
        else if (m_wonAt is { } won && (m_level.CanMove || LessonByMouse.IsOn))
        {
            Tell($"can move again {Clock.RealTime - won:0.0} s and {m_mouse.Clicks - m_clicksBefore} clicks after his win");
            m_wonAt = null;
        }
    }

    /// <summary>What the level has given him is there to be used. Whoever has lost it a few times uses his own, too.</summary>
    private bool TakeHelp()
    {
        const int PatientLosses = 2;
        const float WorthIt = 12;
        return !m_level.IsFloating && ((CurrencyType[])[CurrencyType.VazaSaw, CurrencyType.VazaCrystal, CurrencyType.BoosterLevelUp, CurrencyType.VazaJohn]).Any(booster =>
            (Losses >= PatientLosses || m_level.Board.GetInventoryItem(booster) is { IsFree: true }) && m_level.TryBooster(booster, WorthIt));
    }

    /// <summary>The crystal that the game proposes to whoever has lost a level a few times.</summary>
    private bool TakeProposal()
    {
        bool isTaken = IsCareless && !m_level.IsFloating
            && Scene.Find<FantomHintGameBoardEntityView>() is { Button.IsActive: true } proposal && Press(proposal.Button.GetComponent<Button>()!);
        if (isTaken)
        {
            Tell("takes the proposed crystal");
        }
        return isTaken;
    }

    private bool IsCareless => Losses < m_temper.LossesBeforeCare;

    /// <summary>How often he has lost the level that he plays.</summary>
    private int Losses => m_losses.GetValueOrDefault(LevelName);

    /// <summary>More moves, or the question whether to pay for them.</summary>
    private static bool IsAboutHelp(DialogBase dialog) => IsOnBoard
        && dialog is DialogShop { DialogType: ShopType.OutOfMoves or ShopType.OutOfCells or ShopType.BombDetonation } or DialogMessageBox;

    /// <summary>He doesn't pay for a hopeless field for ever.</summary>
    private bool WouldPay()
    {
        const int MostPaid = 4;
        return m_timesPaid < MostPaid && m_temper.BuysHelp(Losses) && CurrencyHelper.GetResourceAmount(CurrencyType.Coin) >= GameData.Instanse.InstantMovesPrice;
    }

    private bool WantsHelp(DialogBase question) => WouldPay() && (question is not DialogMessageBox || ++m_timesPaid > 0);

    private bool AnswerSheriff(DialogUpSell offer)
    {
        UiRect answer = offer.Btns[WouldPay() ? ^1 : 0];
        Pause();
        bool isPressed = answer.Host.Find<Button>() is { } button && Press(button);
        if (isPressed)
        {
            Tell($"the sheriff is about to attack: {answer.Host.Name}");
            Game.Seconds(SecondsUntilOfferIsGone);
        }
        return isPressed;
    }

    private bool AnswerInLevel(DialogBase dialog)
    {
        if (dialog is DialogLevelFailed { CurrentDialogState: DialogState.Displayed } && GameManager.Instance.IsOver)
        {
            m_losses[LevelName] = Losses + 1;
            Tell($"loses {LevelName} for the {Losses}. time");
        }
        return Answer(dialog);
    }
}
