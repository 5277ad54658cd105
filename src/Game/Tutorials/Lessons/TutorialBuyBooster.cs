namespace TavinWendle;

/// <summary>
/// Where two big ones wait for a crystal and the player has none, Tavin tells of a free one in the shop and shows where it fits. An arrow
/// points at its empty slot, and the field rests until the shop opens. Whoever leaves that without the crystal is told again. The one that
/// he takes comes into his hand.
/// </summary>
public sealed class TutorialBuyBooster : TutorialGeneric
{
    private const float SecondsToHideArrow = 0.7f;
    private const float SecondsWithArrow = 2;
    private const float ArrowAbove = 62;
    private const float AlphaOfPicture = 0.6f;
    private const float MostSecondsOfDelivery = 10;

    private readonly InventoryItem? m_inventory;
    private IDisposable? m_moves;
    private IDisposable? m_filter;
    private IDisposable? m_resources;
    private IDisposable? m_dialogs;
    private IDisposable? m_newPiece;
    private TutorialArrow? m_tutorialArrow;
    private CellPoint? m_place;
    private bool m_isToHandOver;

    public TutorialBuyBooster(GameBoard gameboard, GameBoardRenderer gameboardRenderer, LogicProcessor logicProcessor)
        : base("TutorialBuyBooster", gameboard, gameboardRenderer, logicProcessor)
    {
        m_inventory = gameboard.GetInventoryItem(CurrencyType.VazaCrystal);
        if (m_inventory is not { AvailableCount: 0, IsBlocked: false })
        {
            // The bag is away while a lesson runs, and this one has nothing to tell.
            IsWorks = false;
            return;
        }
        m_moves = Hear<MoveMadeEvent>(OnMoveMadeByPlayer);
        m_resources = Hear<UpdateResourceValueEvent>(OnResourceCollectedEvent, ListnerPriority.Low);
    }

    /// <summary>The way to the shop holds the board, and nothing else is sold meanwhile.</summary>
    public bool IsActive { get; private set; }

    /// <summary>The arrow does, and no tap on the field counts.</summary>
    public override bool IsPointing => IsActive && m_dialogs is not null;

    /// <summary>A cell glows, but only for the crystal.</summary>
    public override string? Refusal => IsPointing ? "FirstCrystal" : null;

    private InventoryItem Slot => m_inventory!;

    /// <summary>The first crystal that was fetched is picked up for the player, once.</summary>
    public bool HandsOver(InventoryItem slot)
    {
        bool isFirst = m_isToHandOver && slot == m_inventory;
        m_isToHandOver &= !isFirst;
        return isFirst;
    }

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
        ShowPlace();
        TellUnlessHeGoesOn(Tell, cell =>
        {
            if (cell == m_place)
            {
                Tell();
            }
            else
            {
                GiveSourcesBack();
                EndFirstPart();
            }
        });
    }

    public void UnsubscribeEventsAndStopFirstPartTutorial()
    {
        m_moves?.Dispose();
        m_dialogs?.Dispose();
        m_dialogs = null;
    }

    /// <summary>He has seen the picture of the crystal before anybody speaks of it.</summary>
    public override bool HasAskedForTapOn(CellPoint cell) => IsActive && cell == m_place;

    /// <summary>Whoever taps the picture of the crystal wants the crystal.</summary>
    public override bool AnswersTapOn(CellPoint cell)
    {
        bool isMeant = IsPointing && cell == m_place;
        if (isMeant)
        {
            Slot.CreateDialogPurchase();
        }
        return isMeant;
    }

    private static void ToggleSources(bool isOn) => EventDispatcher.Instance.Raise(
        new ToggleRegionsForPieceEvent { Animated = true, Enabled = isOn, Sources = ToggleRegionsForPieceEvent.SourcesBelowBoard });

    // In a wide window the slots are on the other side.
    private void Tell() => ShowBoberWithDelay(
        SecondsBeforeBubble - SecondsToGoOn, [Words("tutorial.booster.buy")], PointAtSlot, TextBoberEnum.Tavin, Direction.Right);

    private void PointAtSlot()
    {
        m_dialogs ??= Hear<DialogChangedStateEvent>(OnDialogChangedStateEvent);
        Slot.PanelUpdater!.ShowFreePanelAndHideIndicator();
        ShowArrowAtSlot();
        GiveSourcesBack();
        m_respawn.HideShine();
    }

    private void GiveSourcesBack()
    {
        m_filter?.Dispose();
        m_filter = null;
        ToggleSources(true);
    }

    /// <summary>On the cell where it helps most lies a picture of it.</summary>
    private void ShowPlace()
    {
        if (m_gameboardRenderer.FindBestForCrystal(GetListMatchCells()) is [var best, ..])
        {
            m_place = best;
            Marks.HighlightTutorialCell(best, hideFilling: false);
            Vector2 foot = PieceFactory.Instance.GetPieceAsPiece(PieceType.Crystal)!.GameBoardPositionOffset.AsVector2();
            AddTutorialImageInCell(Piece.GetTextureOfType(PieceType.Crystal), GetWorldPositionByCell(best, foot), alpha: AlphaOfPicture);
        }
    }

    /// <summary>The board is the player's again.</summary>
    private void EndFirstPart()
    {
        HideArrow();
        if (!IsActive)
        {
            return;
        }
        IsActive = false;
        ClearHighlight();
        RemoveAllTutorialImage();
        m_place = null;
        Slot.PanelUpdater!.HideFreePanelAndShowIndicator();
        Slot.IsForceAllowCreateCrystalShopForTutorial = false;
        SetTouch(true);
        m_gameboard.UnlockAllCells();
    }

    private void OnMoveMadeByPlayer(MoveMadeEvent e)
    {
        if (!e.LevitationStarted && GameManager.Instance.MissionController.Status == MissionStatus.InProgress)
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
                EndFirstPart();
                shop.SetCallbackOnCloseButton(CheckSituationOnTheField);
                break;
            // Before it stands, a shop doesn't know yet what it sells. The player may also have come to the one for hearts.
            case DialogShop { CurrentDialogState: DialogState.EndShowAnimation, DialogType: ShopType.Crystal or ShopType.CrystalForTutorial } shop:
                m_tutorialArrow = shop.CreateArrowToButton(0, shop.DialogCanvas.Order);
                break;
            case DialogShop { CurrentDialogState: DialogState.StartHideAnimation }:
                AnalyticsStepStarted(30);
                HideArrow();
                UnsubscribeEventsAndStopFirstPartTutorial();
                break;
            case DialogShop or DialogMessageBox or DialogLevelFailed or TextBober:
                break;
            default:
                EndFirstPart();
                break;
        }
    }

    private void OnResourceCollectedEvent(UpdateResourceValueEvent e)
    {
        if (e.Currency != CurrencyType.VazaCrystal || e.Delta < 1)
        {
            return;
        }
        EndFirstPart();
        UnsubscribeEventsAndStopFirstPartTutorial();
        m_resources?.Dispose();
        if (e.Delta == 1 && GetListMatchCells().Count > 0)
        {
            m_isToHandOver = true;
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
