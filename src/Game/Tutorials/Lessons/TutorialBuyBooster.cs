namespace TavinWendle;

/// <summary>
/// Where two big ones wait for a crystal and the player has none, Tavin tells of a free one in the shop, shows where it fits and points
/// at its empty slot. A tap on either fetches it, also while he speaks. Whoever doesn't want it yet plays on: it waits there for him, and
/// nothing points at it any more. One that was taken comes into the player's hand.
/// </summary>
public sealed class TutorialBuyBooster : TutorialGeneric
{
    private const float SecondsToHideArrow = 0.7f;
    private const float ArrowAbove = 62;
    private const float AlphaOfPicture = 0.6f;
    private const float MostSecondsOfDelivery = 6;
    private const float SecondsToPlayOn = 0.8f;

    private readonly InventoryItem? m_inventory;
    private IDisposable? m_moves;
    private IDisposable? m_filter;
    private IDisposable? m_resources;
    private IDisposable? m_dialogs;
    private IDisposable? m_newPiece;
    private TutorialArrow? m_tutorialArrow;
    private Tween? m_pause;
    private CellPoint? m_place;
    private bool m_isFetched;
    private bool m_isToHandOver;

    public TutorialBuyBooster(GameBoard gameboard, GameBoardRenderer gameboardRenderer, LogicProcessor logicProcessor)
        : base("TutorialBuyBooster", gameboard, gameboardRenderer, logicProcessor)
    {
        m_inventory = gameboard.GetInventoryItem(CurrencyType.VazaCrystal);
        if (m_inventory is not { AvailableCount: 0, IsBlocked: false })
        {
            return;
        }
        m_moves = Hear<MoveMadeEvent>(OnMoveMadeByPlayer);
        m_resources = Hear<UpdateResourceValueEvent>(OnResourceCollectedEvent, ListnerPriority.Low);
    }

    /// <summary>While Tavin speaks of it the board rests, and nothing else is sold.</summary>
    public bool IsActive { get; private set; }

    /// <summary>Whoever hasn't taken it is offered it again when he plays the level once more.</summary>
    protected override bool IsLearnt => IsOver && m_inventory is { AvailableCount: > 0 };

    private InventoryItem Slot => m_inventory!;

    public override void Destroy()
    {
        base.Destroy();
        if (m_dialogs is not null)
        {
            EndOffer();
        }
    }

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
        m_filter = Hear<ToggleRegionsForPieceEvent>(OnToggleRegionsForPieceEvent, ListnerPriority.High);
        ToggleSources(false);
        m_gameboard.LockAllCells();
        Slot.PanelUpdater!.ShowFreePanelAndHideIndicator();
        ShowPlace();
        // In a wide window the slots are on the right.
        ShowBoberWithDelay(0, [Words("tutorial.booster.buy")], Offer, TextBoberEnum.Tavin, BoardCamera.IsWide ? Direction.Right : Direction.Left, m_gameboard.Host, Slot.Host);
        m_gameboard.Perform(WatchForTapOnGift());
    }

    /// <summary>Whoever taps the picture of the crystal wants the crystal.</summary>
    public override bool AnswersTapOn(CellPoint cell)
    {
        bool isMeant = m_dialogs is not null && cell == m_place;
        if (isMeant)
        {
            Slot.CreateDialogPurchase();
        }
        return isMeant;
    }

    private static void ToggleSources(bool isOn) => EventDispatcher.Instance.Raise(
        new ToggleRegionsForPieceEvent { Animated = true, Enabled = isOn, Sources = ToggleRegionsForPieceEvent.SourcesBelowBoard });

    /// <summary>On the cell where it helps most lies a picture of it.</summary>
    private void ShowPlace()
    {
        if (m_gameboardRenderer.FindBestForCrystal(GetListMatchCells()) is [var best, ..])
        {
            m_place = best;
            Marks.HighlightTutorialCell(best, hideFilling: false);
            Vector2 foot = PieceFactory.Instance.GetPieceAsPiece(PieceType.Crystal)!.GameBoardPositionOffset.AsVector2();
            AddTutorialImageInCell(Piece.GetTextureOfType(PieceType.Crystal), GetWorldPositionByCell(best, foot), AlphaOfPicture);
        }
    }

    private void HidePlace()
    {
        ClearHighlight();
        RemoveAllTutorialImage();
        m_place = null;
    }

    /// <summary>Whoever wants it before Tavin has finished needn't hear the rest.</summary>
    private IEnumerable<Wait> WatchForTapOnGift()
    {
        while (IsActive)
        {
            m_isFetched |= Input.Touches is [{ Phase: TouchPhase.Began } tap, ..] && IsGiftAt(tap.Position);
            if (m_isFetched && Input.Touches.Count == 0)
            {
                DialogsController.Instance.GetDialogs<TextBober>().ForEach(static speech => speech.Leave());
            }
            yield return Wait.Frame;
        }
    }

    private bool IsGiftAt(Vector2 pixel) =>
        Slot.GetComponent<TouchArea>()?.Contains(Camera.Main.ToWorld(pixel).AsVector2()) == true
        || (m_place is not null && m_gameboard.GetComponent<UserInput>()?.FindCell(new Vector3(pixel, 0)) == m_place);

    private void Offer()
    {
        IsActive = false;
        m_filter?.Dispose();
        m_filter = null;
        m_gameboard.UnlockAllCells();
        Slot.IsForceAllowCreateCrystalShopForTutorial = true;
        m_dialogs = Hear<DialogChangedStateEvent>(OnDialogChangedStateEvent);
        ToggleSources(true);
        EventDispatcher.Instance.Raise(new SelectPieceInRegionEvent { Source = PieceDragSource.Respawn });
        if (m_isFetched)
        {
            Slot.CreateDialogPurchase();
        }
        else
        {
            ShowArrowAtSlot();
        }
    }

    private void EndOffer()
    {
        HideArrow();
        HidePlace();
        Slot.PanelUpdater!.HideFreePanelAndShowIndicator();
        Slot.IsForceAllowCreateCrystalShopForTutorial = false;
        m_moves?.Dispose();
        m_dialogs?.Dispose();
    }

    private void OnMoveMadeByPlayer(MoveMadeEvent e)
    {
        if (m_dialogs is not null)
        {
            m_moves?.Dispose();
            HideArrow();
            HidePlace();
            IsWorks = false;
        }
        else
        {
            m_pause?.Kill();
            m_pause = m_gameboard.Later(SecondsToPlayOn, SpeakIfHeRests);
        }
    }

    /// <summary>Whoever lays one piece after the other isn't interrupted.</summary>
    private void SpeakIfHeRests()
    {
        if (!InputController.Instance.InputEnabled || Input.Touches.Count > 0 || DialogsController.Instance.GetCountDialogs() > 0)
        {
            m_pause = m_gameboard.Later(SecondsToPlayOn, SpeakIfHeRests);
        }
        else if (!m_gameboard.IsLevitationOnLastStep && GameManager.Instance.MissionController.Status == MissionStatus.InProgress)
        {
            CheckSituationOnTheField();
        }
    }

    /// <summary>While Tavin speaks, the pieces are away.</summary>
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
            // Before it stands, a shop doesn't know yet what it sells.
            case DialogShop { CurrentDialogState: DialogState.EndShowAnimation, DialogType: ShopType.Crystal } shop:
                AnalyticsStepStarted(20);
                HideArrow();
                m_tutorialArrow = shop.CreateArrowToButton(0, shop.DialogCanvas.Order);
                break;
            case DialogShop { CurrentDialogState: DialogState.StartHideAnimation }:
                AnalyticsStepStarted(30);
                HideArrow();
                HidePlace();
                break;
        }
    }

    private void OnResourceCollectedEvent(UpdateResourceValueEvent e)
    {
        if (e.Currency != CurrencyType.VazaCrystal || e.Delta < 1)
        {
            return;
        }
        EndOffer();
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
        if (e.Tag == Slot.Tag)
        {
            StopWaitingForPiece();
        }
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
