namespace TavinWendle;

/// <summary>A crystal waits in the player's bag: open it, and drag the crystal onto the board.</summary>
public sealed class TutorialInventory : TutorialGeneric
{
    private const float SecondsToHideArrow = 0.7f;

    private readonly ChangeStateBottomPanel m_panelController;
    private readonly IDisposable m_shop;
    private readonly IDisposable m_moves;
    private TutorialArrow? m_tutorialArrow;
    private ScrollView? m_scroll;
    private bool m_isCompleted;
    private bool m_crystalAdded;

    public TutorialInventory(GameBoard gameboard, GameBoardRenderer gameboardRenderer, LogicProcessor logicProcessor)
        : base("inventory", gameboard, gameboardRenderer, logicProcessor)
    {
        m_tutorialHandController.Disable();
        SetStorageState(false);
        m_respawn.IsTouchEnabled = false;
        m_gameboard.LockAllCells();
        m_panelController = Scene.Find<ChangeStateBottomPanel>()!;
        m_shop = Hear<ShopAnimationActionEvent>(OnShopAnimationActionEvent);
        m_moves = Hear<MoveMadeEvent>(OnCrystalPlaced);
        ShowBober([Words("tutorial.inventory.1-1")], HighlightShopBtn, TextBoberEnum.Tavin, Direction.Left);
    }

    /// <summary>A crystal that was given and not used goes back, unless the level is won.</summary>
    public override void Destroy()
    {
        base.Destroy();
        if (m_crystalAdded && GameManager.Instance is { CurrentLevel: { } level } course && !LevelsController.Instance.IsStageCompleted(level.Id, course.CurrentStage))
        {
            m_crystalAdded = false;
            CurrencyHelper.SubstractResource(CurrencyType.VazaCrystal, 1, null);
        }
    }

    public void HighlightShopBtn()
    {
        if (!m_crystalAdded)
        {
            CurrencyHelper.AddResource(CurrencyType.VazaCrystal, 1, null, true);
            m_crystalAdded = true;
        }
        m_tutorialArrow = TutorialArrow.CreateAndShow(Direction.Up, m_panelController.ButtonOpenShop.Host, new Vector2(0, -27), Scene.Find("CanvasUI")!);
        m_tutorialArrow.Host.Rotation = new Vector3(0, 0, 100);
    }

    public void PrepareShopForTutorial()
    {
        foreach (ShopItem item in Scene.FindAll<ShopItem>().Skip(1))
        {
            item.UpdateGrayState(false, true);
        }
        if (m_scroll is null)
        {
            ScrollView[] scrolls = [.. Scene.FindAll<ScrollView>()];
            if (scrolls.Length == 1)
            {
                m_scroll = scrolls[0];
            }
            else
            {
                Log.Error("This method expect only one scroll on the scene. Update it!");
            }
        }
        m_scroll?.Horizontal = false;
        EventDispatcher.Instance.Raise(new ToggleShopCloseButtonEvent { IsEnabled = false });
    }

    public void HighlightFirstSlot()
    {
        m_tutorialHandController.Enable();
        m_tutorialHandController.StartPoint = PlaceOf(Scene.Find<ShopItem>()!);
        HighlightAndPointCell(new CellPoint(2, 3));
    }

    protected override void Step1()
    {
        m_crystalAdded = false;
        Reset();
        m_scroll.OrNone()?.Horizontal = true;
        m_panelController.OnHideShop();
    }

    private void OnShopAnimationActionEvent(ShopAnimationActionEvent e)
    {
        switch (e.Action)
        {
            case ShopAnimationAction.Showing when !m_isCompleted:
                m_tutorialArrow.OrNone()?.Hide(SecondsToHideArrow, 0);
                PrepareShopForTutorial();
                break;
            case ShopAnimationAction.Showed when !m_isCompleted:
                HighlightFirstSlot();
                break;
            case ShopAnimationAction.Hiding when !m_isCompleted:
                HighlightShopBtn();
                m_tutorialHandController.Disable();
                ClearHighlight();
                break;
            case ShopAnimationAction.Hided when m_isCompleted:
                m_shop.Dispose();
                SetStorageState(true);
                m_scroll.OrNone()?.Horizontal = true;
                Reset();
                break;
        }
    }

    private void OnCrystalPlaced(MoveMadeEvent e)
    {
        if (e.LevitationStarted)
        {
            m_tutorialArrow.OrNone()?.Hide(SecondsToHideArrow, 0);
            m_isCompleted = true;
        }
        if (e.PiecePlacedFromLevitation)
        {
            m_moves.Dispose();
            EventDispatcher.Instance.Raise(new ToggleShopCloseButtonEvent { IsEnabled = true });
        }
    }
}
