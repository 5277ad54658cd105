namespace TavinWendle;

/// <summary>
/// Where two big ones wait for a crystal and the player has none, Tavin leads to its empty slot and into the shop. The
/// crystal that was bought comes into the player's hand. Who leaves the shop without it is shown the slot once more, and
/// may play on at once.
/// </summary>
public sealed class TutorialBuyBooster : TutorialGeneric
{
    private const float SecondsToHideArrow = 0.7f;
    private const float SecondsWithArrow = 2;
    private const float SecondsBeforeBubble = 1;
    private const float ArrowAbove = 50;
    private const float MostSecondsOfDelivery = 12;

    private readonly InventoryItem? m_inventory;
    private readonly List<IDisposable> m_firstPart = [];
    private IDisposable? m_filter;
    private IDisposable? m_resources;
    private IDisposable? m_dialogs;
    private IDisposable? m_newPiece;
    private TutorialArrow? m_tutorialArrow;
    private bool m_isLedBack;

    public TutorialBuyBooster(GameBoard gameboard, GameBoardRenderer gameboardRenderer, LogicProcessor logicProcessor)
        : base("TutorialBuyBooster", gameboard, gameboardRenderer, logicProcessor)
    {
        m_inventory = gameboard.GetInventoryItem(CurrencyType.VazaCrystal);
        if (m_inventory is not { AvailableCount: 0, IsBlocked: false })
        {
            return;
        }
        m_firstPart.Add(Hear<MoveMadeEvent>(OnMoveMadeByPlayer));
        m_resources = Hear<UpdateResourceValueEvent>(OnResourceCollectedEvent, ListnerPriority.Low);
    }

    /// <summary>The way to the shop holds the board, and nothing else is sold meanwhile.</summary>
    public bool IsActive { get; private set; }

    private InventoryItem Slot => m_inventory!;

    public void CheckSituationOnTheField()
    {
        if (!IsActive && Slot.AvailableCount <= 0 && GetListMatchCells().Count > 0)
        {
            StartTutorialBuyBooster();
        }
    }

    /// <summary>The cells on which a crystal would match pieces of the third kind.</summary>
    public List<CellPoint> GetListMatchCells()
    {
        const int Pair = 2;
        if (m_logicProcessor.FindAllCellWithObjectOfType(PieceType.A3).Count < Pair)
        {
            return [];
        }
        return m_logicProcessor.FindAllCellWithObjectOfType(PieceType.Free).FindAll(cell =>
            m_logicProcessor.IsCanMatchUsingCrystalAtPoint(cell) && m_logicProcessor.FindBestMatchForCrystal(cell, null, null) == PieceType.A3);
    }

    public void StartTutorialBuyBooster()
    {
        AnalyticsStepStarted(10);
        IsActive = true;
        m_filter ??= Hear<ToggleRegionsForPieceEvent>(OnToggleRegionsForPieceEvent, ListnerPriority.High);
        ToggleSources(false);
        m_gameboard.LockAllCells();
        Slot.IsForceAllowCreateCrystalShopForTutorial = true;
        ShowBoberWithDelay(SecondsBeforeBubble, [Words("tutorial.booster.buy")], () =>
        {
            m_dialogs ??= Hear<DialogChangedStateEvent>(OnDialogChangedStateEvent);
            m_filter?.Dispose();
            m_filter = null;
            ShowArrowAtSlot();
            ToggleSources(true);
            m_respawn.HideShine();
        }, TextBoberEnum.Tavin, Direction.Right);
    }

    public void UnsubscribeEventsAndStopFirstPartTutorial()
    {
        m_firstPart.ForEach(static one => one.Dispose());
        m_dialogs?.Dispose();
        m_dialogs = null;
    }

    private static void ToggleSources(bool isOn) => EventDispatcher.Instance.Raise(
        new ToggleRegionsForPieceEvent { Animated = true, Enabled = isOn, Sources = ToggleRegionsForPieceEvent.SourcesBelowBoard });

    private void OnMoveMadeByPlayer(MoveMadeEvent e)
    {
        if (!e.LevitationStarted)
        {
            CheckSituationOnTheField();
        }
    }

    /// <summary>While Tavin speaks, the pieces stay away.</summary>
    private void OnToggleRegionsForPieceEvent(ToggleRegionsForPieceEvent e)
    {
        if (e.Enabled)
        {
            e.Enabled = e.Animated = false;
        }
    }

    private void OnDialogChangedStateEvent(DialogChangedStateEvent e)
    {
        switch (e.Self)
        {
            case DialogShop { CurrentDialogState: DialogState.StartShowAnimation } shop:
                AnalyticsStepStarted(20);
                HideArrow();
                EndFirstPart();
                m_tutorialArrow = shop.CreateArrowToButton(0, shop.DialogCanvas.Order);
                shop.SetCallbackOnCloseButton(LeadBackOnce);
                break;
            case DialogShop { CurrentDialogState: DialogState.StartHideAnimation }:
                AnalyticsStepStarted(30);
                HideArrow();
                UnsubscribeEventsAndStopFirstPartTutorial();
                break;
            case DialogShop or DialogMessageBox or DialogLevelFailed:
                break;
            default:
                HideArrow();
                EndFirstPart();
                break;
        }
    }

    /// <summary>The gift still waits in the shop, but holds nobody: the next move ends the offer.</summary>
    private void LeadBackOnce()
    {
        if (m_isLedBack || Slot.AvailableCount > 0 || GetListMatchCells().Count == 0)
        {
            return;
        }
        m_isLedBack = true;
        ShowArrowAtSlot();
        Slot.IsForceAllowCreateCrystalShopForTutorial = true;
        m_dialogs ??= Hear<DialogChangedStateEvent>(OnDialogChangedStateEvent);
        m_firstPart.Add(Hear<MoveMadeEvent>(_ =>
        {
            HideArrow();
            EndFirstPart();
            UnsubscribeEventsAndStopFirstPartTutorial();
        }));
    }

    private void OnResourceCollectedEvent(UpdateResourceValueEvent e)
    {
        if (e.Currency != CurrencyType.VazaCrystal || e.Delta < 1)
        {
            return;
        }
        UnsubscribeEventsAndStopFirstPartTutorial();
        m_resources?.Dispose();
        if (e.Delta == 1 && GetListMatchCells().Count > 0)
        {
            Slot.ToggleIndicator(false);
            SetTouch(false);
            m_gameboard.LockAllCells();
            m_newPiece = Hear<CreateNewPieceEvent>(OnCreateNewPieceEvent);
            // Whatever keeps the crystal from its slot, the player goes on.
            m_gameboard.Later(MostSecondsOfDelivery, StopWaitingForPiece);
        }
        IsWorks = false;
    }

    private void OnCreateNewPieceEvent(CreateNewPieceEvent e)
    {
        if (e.Tag != Slot.Tag)
        {
            return;
        }
        StopWaitingForPiece();
        ShowArrowAtSlot();
        EventDispatcher.Instance.Raise(new SelectPieceInRegionEvent { Source = PieceDragSource.Inventory, Tag = Slot.Tag });
        EventDispatcher.Instance.Raise(new PieceDragStartEvent { piece = Slot.GetPiece(), source = PieceDragSource.Inventory });
        m_gameboard.Later(SecondsWithArrow, HideArrow);
    }

    private void StopWaitingForPiece()
    {
        if (m_newPiece is null)
        {
            return;
        }
        m_newPiece.Dispose();
        m_newPiece = null;
        SetTouch(true);
        Slot.ToggleIndicator(true);
        m_gameboard.UnlockAllCells();
    }

    private void EndFirstPart()
    {
        Slot.IsForceAllowCreateCrystalShopForTutorial = false;
        if (IsActive)
        {
            IsActive = false;
            SetTouch(true);
            m_gameboard.UnlockAllCells();
        }
    }

    private void SetTouch(bool isOn)
    {
        m_respawn.IsTouchEnabled = isOn;
        m_storage?.IsTouchEnabled = isOn;
    }

    private void ShowArrowAtSlot()
    {
        HideArrow();
        m_tutorialArrow = TutorialArrow.CreateAndShow(Direction.Up, Slot.Host, new Vector2(0, -ArrowAbove), Slot.Host);
        m_tutorialArrow.Host.Rotation = new Vector3(0, 0, 180);
    }

    private void HideArrow()
    {
        m_tutorialArrow.OrNone()?.Hide(SecondsToHideArrow, 0);
        m_tutorialArrow = null;
    }
}
