namespace TavinWendle;

// The drawer slides up over the piece sources, which rest meanwhile. It is made anew each time.
public sealed partial class ChangeStateBottomPanel : ITouched
{
    private const string Drawer = "Gameboard/ShopPanel";
    private const string SpecialHints = "PanelSpecialHints";
    private const float SecondsToSlide = 0.3f;
    private const float SecondsBeforeHint = 0.2f;
    private const float WayOfHints = 1000;

    private readonly List<SceneObject> m_movedHints = [];
    private SceneObject? m_shopPanel;
    private bool m_isShopAnomationInProgress;
    private bool m_isPieceOnItsWay;

    public void OnOpenShop()
    {
        if (m_isShopAnomationInProgress || GameManager.Instance.IsShopOpened)
        {
            return;
        }
        GameManager.Instance.IsShopOpened = true;
        m_movedHints.AddRange(Scene.FindAllTagged(SpecialHints));
        MoveHints(-WayOfHints);
        ToggleGameplayElements(false, true);
        EventDispatcher.Instance.Raise(new CoinPanelAnimationTypeEvent { AnimationType = CoinPanelAnimationType.Show });
        m_shopPanel = ResourcesManager.Instance.Load<SceneObject>(Drawer)!.Copy(Host);
        m_shopPanel.Find<InventoryInShop>()!.ButtonCloseShop.Find<Button>(inactive: true)!.Clicked.Add(OnHideShop);
        HintsPanel?.Active = false;
        Slide(m_shopPanel, true);
    }

    public void OnHideShop()
    {
        if (m_isShopAnomationInProgress || !GameManager.Instance.IsShopOpened || m_shopPanel is not { } drawer)
        {
            return;
        }
        GameManager.Instance.IsShopOpened = false;
        m_isPieceOnItsWay = false;
        Array.ForEach([.. drawer.FindAll<ShopItem>()], static slot => slot.IsTouchEnabled = false);
        MoveHints(WayOfHints);
        m_movedHints.Clear();
        ToggleGameplayElements(true, true);
        Tweens.Sequence().Delay(SecondsBeforeHint).Then(static () => EventDispatcher.Instance.Raise(new UpdateRespawnHintEvent()));
        EventDispatcher.Instance.Raise(new CoinPanelAnimationTypeEvent { AnimationType = CoinPanelAnimationType.Hide });
        Slide(drawer, false);
    }

    void ITouched.OnReleased(Vector3 at) => OnHideShop();

    /// <summary>
    /// The drawer takes a tap beside it, and closes; with one of its boosters in hand only a tap beside the field, too. It also makes way for what
    /// John has lifted or the mirror has copied, so that the player can lay it; but not while he is at the next booster.
    /// </summary>
    protected override void OnFrame()
    {
        AnswerDragOfNextPiece();
        if (m_shopPanel is not { } drawer || !InputController.Instance.InputEnabled || DialogsController.Instance.GetCountDialogs() > 0
            || GameManager.Instance.GameBoard.GetComponent<UserInput>() is not { } hand)
        {
            return;
        }
        if (TapBeside.IsBeginning(drawer) && Pointing.Record.Pressed?.GetComponent<Control>() is not { CanBeUsed: true })
        {
            if (hand.IsAskedByBag || (hand.SelectedPieceDef is { Source: PieceDragSource.Shop } && hand.FindCell(Input.Pointer) is null))
            {
                Pointing.HandOver(this);
            }
        }
        else if (m_isPieceOnItsWay && hand.IsAskedByBag && Input.Touches.Count == 0 && !hand.IsAnythingShown)
        {
            OnHideShop();
            // Whoever has just reached for the next booster doesn't mean to lay that piece.
            GameManager.Instance.GameBoard.GameBoardRenderer?.Changes.Interrupt(SecondsToSlide);
        }
    }

    private static void ToggleGameplayElements(bool isOn, bool isAnimated)
    {
        EventDispatcher events = EventDispatcher.Instance;
        if (isOn)
        {
            events.Raise(new SelectPieceInRegionEvent { Source = PieceDragSource.Respawn });
        }
        else
        {
            events.Raise(new DeselectAllPiecesEvent { Reason = PieceDeselectReason.DeselectAll });
            events.Raise(new UpdateItemShopEvent { PieceType = PieceType.None });
            events.Raise(new ResetShopIndicatorEvent());
        }
        // Whatever floats over the board, or is about to, is put down first; with that the others come back.
        bool isFloating = GameManager.Instance.GameBoard.IsLevitationOnLastStep;
        events.Raise(new ToggleRegionsForPieceEvent
        {
            Animated = isAnimated, Enabled = isOn, Sources = isOn && isFloating ? [PieceDragSource.Respawn] : ToggleRegionsForPieceEvent.SourcesBelowBoard,
        });
    }

    private void Slide(SceneObject drawer, bool isShown)
    {
        m_isShopAnomationInProgress = true;
        float height = drawer.Rect!.FullSize.Y;
        EventDispatcher.Instance.Raise(new ShopAnimationActionEvent { Action = isShown ? ShopAnimationAction.Showing : ShopAnimationAction.Hiding });
        drawer.MoveLocalBy(new Vector3(0, isShown ? height : -height, 0), SecondsToSlide).Ease(Ease.InOutCirc).OnEnd(() =>
        {
            if (!this.Exists())
            {
                return;
            }
            EventDispatcher.Instance.Raise(new ShopAnimationActionEvent { Action = isShown ? ShopAnimationAction.Showed : ShopAnimationAction.Hided });
            m_isShopAnomationInProgress = false;
            if (!isShown)
            {
                HintsPanel?.Active = true;
                drawer.Destroy();
                m_shopPanel = null;
            }
        });
    }

    private void MoveHints(float way)
    {
        foreach (SceneObject hint in m_movedHints.Where(static hint => !hint.IsDestroyed))
        {
            hint.LocalPosition += new Vector3(0, way, 0);
        }
    }
}
