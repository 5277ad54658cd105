namespace TavinWendle;

// What a tap on the slot says when there is nothing to take out of it.
public partial class InventoryItem
{
    private bool m_isTapped;
    private bool m_isTapTooEarly;
    private bool m_isOwnChoice;
    private Sight m_handedOver = new();

    /// <summary>A lesson has just put the booster into the player's hand. What he taps on the field is still meant for the next piece, unless only this one merges there.</summary>
    internal bool IsUnexpected => IsPieceSelected && !m_handedOver.WasSeen(Sight.OfSentence);

    /// <summary>Nor can he have seen yet which cells glow for it.</summary>
    internal bool IsUnseen => !m_handedOver.WasSeen(Sight.OfLight);

    public override void OnTouchBegan(Vector3 touchPosition)
    {
        // Whoever has pressed PLAY once more than needed asks no slot for its level.
        m_isTapTooEarly = m_gameboard?.GetComponent<UserInput>() is { TapThroughWindow.IsBoardNew: true };
        base.OnTouchBegan(touchPosition);
        HideArrow();
    }

    /// <summary>Whoever taps what came into his hand by itself wants to have it, until he has tried it somewhere or taps it again.</summary>
    public override void SelectPiece()
    {
        if (!IsPieceSelected)
        {
            m_isOwnChoice = m_isTapped;
            m_handedOver.Begin();
        }
        if (m_isTapped)
        {
            m_handedOver = new();
        }
        base.SelectPiece();
    }

    internal override void TakeUp()
    {
        m_isTapped = true;
        base.TakeUp();
        m_isTapped = false;
    }

    public override void OnTouchEnded(Vector3 touchPosition)
    {
        if (!m_isDragInProgress && IsTouchEnabled && InputController.Instance.InputEnabled)
        {
            // Nor does whoever taps on after a speech that lay over it ask for anything.
            bool isAsking = !m_isTapTooEarly && m_gameboard?.GetComponent<UserInput>() is not { TapThroughWindow.IsTooMany: true };
            if (IsLocked)
            {
                if (isAsking)
                {
                    CreateDialogBlocked();
                }
                return;
            }
            if (isAsking && m_piece is null && EventSystem.Pointer.HasOnlySlipped)
            {
                AnswerTapOnEmptySlot();
            }
        }
        Later(SecondsBeforeIcon, UpdateInventoryIcon);
        m_isTapped = true;
        base.OnTouchEnded(touchPosition);
        m_isTapped = false;
    }

    protected override bool CanBePutBack => m_isOwnChoice && Host.Find<TutorialArrow>() is null;

    /// <summary>The next piece is in hand again. It is to be seen which one he has now.</summary>
    protected override void PutBack()
    {
        base.PutBack();
        EventDispatcher.Instance.Raise(new SelectPieceInRegionEvent { Source = PieceDragSource.Respawn });
        m_gameboard?.Respawn?.Nod();
    }

    /// <summary>Opens the shop of the booster, unless a tutorial keeps it closed.</summary>
    public virtual void CreateDialogPurchase()
    {
        if (GameManager.Instance.TutorialController?.IsLockShop() == true && !IsForceAllowCreateCrystalShopForTutorial)
        {
            ShowMessage("tutorial.shopLock.title", "tutorial.shopLock.message");
        }
        else if (IsForceAllowCreateCrystalShopForTutorial && CurrencyType == CurrencyType.VazaCrystal)
        {
            DialogShop.CreateAndShow(ShopType.CrystalForTutorial);
        }
        else
        {
            DialogShop.CreateAndShowAndCheckCoin(CurrencyHelper.CurrencyToShopType(CurrencyType), CurrencyType, false);
        }
    }

    public void CreateDialogBlocked() => ShowBlockedDialog();

    /// <summary>The player asks for a booster where there is none: what it waits for, or where it can be had.</summary>
    public void AnswerTapWithoutBooster()
    {
        if (IsLocked)
        {
            CreateDialogBlocked();
        }
        else
        {
            AnswerTapOnEmptySlot();
        }
    }

    /// <summary>Makes room as soon as the tutorial speaks. While it does, the slot is a dark place like any other.</summary>
    public void ShowBlockedDialog()
    {
        if (DialogsController.Instance.GetFirstDialogOfType(typeof(TutorialMessage)) is null)
        {
            (IsBlocked ? TellItsLevel() : ShowMessage("tutorial.Lock.title", "tutorial.Lock.message")).Host.Add<Dialogs.DialogLockedBoosterWatcher>();
        }
    }

    /// <summary>In the level that introduces a booster its slot sells none. What has been bought may still be on its way.</summary>
    private void AnswerTapOnEmptySlot()
    {
        if (m_allowBuy)
        {
            CreateDialogPurchase();
        }
        else if (CurrencyHelper.GetResourceAmount(CurrencyType) == 0)
        {
            ShowMessage("tutorial.noneLeft.title", "tutorial.noneLeft.message");
        }
    }

    protected override void Confirm()
    {
        base.Confirm();
        m_isOwnChoice = true;
    }

    private void OnPieceRefusedEvent(PieceRefusedEvent e) => m_isOwnChoice |= e.Piece == m_piece;

    private DialogMessageBox TellItsLevel() => StandardDialogsFactory.ShowWithTitleMessageAndOk(
        Translate("dialog.shop.inventory.blocked.title"),
        $"{HintTexts.GetDescription(CurrentType)}\n{string.Format(Translate("dialog.shop.inventory.blocked.text"), BoostersUtils.GetSettings(CurrencyType)?.UnlockAtLevel)}");

    private static DialogMessageBox ShowMessage(string title, string message) =>
        StandardDialogsFactory.ShowWithTitleMessageAndOk(Translate(title), Translate(message));
}
