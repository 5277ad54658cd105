namespace TavinWendle;

/// <summary>
/// What was bought or won is unwrapped on the spot. Then it bursts into copies that fly to their counter, or into the slot
/// beside the board. The balance was changed before.
/// </summary>
public sealed class DialogBuyInventory : DialogGeneric2
{
    private const string Template = "Dialogs/DialogBuyInventory";
    private const string DialogsLayer = "Dialogs";
    private const int HACK_Z = 10000;
    private const int OrderOfFlash = HACK_Z + 1;
    private const int OrderOfPiece = HACK_Z + 2;
    private const int OrderOfText = HACK_Z + 3;
    private const float SecondsToLook = 3;
    private const float SecondsOfCounter = 6;
    private const float SecondsBeforeFlash = 0.175f;
    private const float SecondsBeforeCopies = 0.425f;
    private const float SecondsToLeave = 1.2f;
    private const int LargestCounted = 10;
    private const float SizeOfHop = 0.25f;
    private const float SecondsOfHop = 0.9f;
    private const float SecondsOfArrow = 4;

    /// <summary>So far does the light around the paper reach.</summary>
    private const float WidthOfLight = 140;

    private Price m_goods;
    private SceneObject m_item = null!;
    private RewardFlight m_flight = null!;
    private Action? m_onAllComplete;
    private bool m_isStartComplete;
    private bool m_isClose;
    private double m_leftAt;

    [Required, Doc("The thing itself hangs here. So large is it with its paper.")] public SceneObject PieceHost { get; set; } = null!;
    [Required, Doc("The light and the paper behind it.")] public CanvasGroup ShineGroup { get; set; } = null!;
    [Required, Doc("How much it is. It lies on a canvas of its own, above the thing.")] public Text Text { get; set; } = null!;

    private Rect Picture => PieceHost.Rect!.WorldBox.Grow(WidthOfLight);

    internal override bool IsMeantBy(Vector2 pixel) => !IsOnWayOut && Picture.Contains(Camera.Main.ToWorld(pixel).AsVector2());

    /// <summary>A tap hurries it at any time.</summary>
    protected override bool IsOpenToPointer => true;

    /// <summary>The window comes in a moment, and shall be sharp from its beginning.</summary>
    public static void Expect(CurrencyType currency)
    {
        Screen.Expect(LoadTemplate(Template));
        RewardItem.Expect(currency);
    }

    public static DialogBuyInventory CreateAndShow() => CreateCanvasAndCreateDialog(Template).Find<DialogBuyInventory>()!;

    /// <summary>To be called right after the opening.</summary>
    public void Init(CurrencyType currency, int amount)
    {
        m_goods = new Price(currency, amount);
        m_flight = RewardFlight.Create(m_goods);
        ShowCounter();
        UpdateGraphics();
        Text.Value = currency == CurrencyType.InfiniteLives ? RewardHelper.GetInfiniteLivesTimeAsText(amount)
            : amount <= LargestCounted ? $"x{amount}" : $"{amount}";
        ShineGroup.Alpha = 0;
        Text.Alpha = 0;
    }

    /// <summary>Also at a tap: the thing stands there at once, and flies off.</summary>
    public void OnClose()
    {
        if (m_isClose)
        {
            return;
        }
        m_isClose = true;
        if (!m_isStartComplete)
        {
            Tweens.Complete(this, runCalls: true);
        }
        CloseDialog();
    }

    public override void UpdateStartPosition()
    {
    }

    protected override void StartShowСertainAnimation()
    {
        if (m_goods.Currency == CurrencyType.InfiniteLives)
        {
            EventDispatcher.Instance.Raise(new UpdateInfiniteLivesCounterEvent { CountToAdd = m_goods.Amount, IsStart = true });
        }
        RewardHelper.CanvasSortingChange(m_goods.Currency, out m_onAllComplete);
        StartFirstAnimations();
    }

    protected override void StartHideСertainAnimation()
    {
        m_leftAt = Clock.RealTime;
        Departures.Add(Picture, SecondsToLeave + Sight.OfLight);
        Later(0.01f, StartSecondAnimation);
    }

    private void StartFirstAnimations()
    {
        GameSoundManager.PlayCongratulateEffect();
        EventDispatcher.Instance.Raise(new AddBosterEvent { Currency = m_goods.Currency });
        Sequence show = Tweens.Sequence(this).Delay(SecondsToLook)
            .At(0, m_item.ScaleTo(1, 1).Ease(Ease.OutElastic))
            .At(0, ShineGroup.FadeTo(1, 0.5f))
            .At(0, Text.FadeTo(1, 0.5f));
        foreach (Renderer renderer in m_item.FindAll<Renderer>(inactive: true))
        {
            show.At(0, renderer.FadeTo(1, 0.3f));
        }
        show.OnEnd(CompleteFirstAnimations);
    }

    private void CompleteFirstAnimations()
    {
        m_isStartComplete = true;
        CompleteStartShowAnimationCallback();
        OnClose();
        // The copies fly on when the dialog is gone, and hold the input until the last one has landed.
        m_flight.HoldInput();
    }

    private void StartSecondAnimation()
    {
        Vector3 burst = m_item.Position;
        m_item.ScaleTo(0, 0.35f).Ease(Ease.InBack).OnEnd(() => RewardItem.Remove(m_item));
        int order = DialogCanvas.Order;
        Tweens.Sequence(m_flight)
            .At(SecondsBeforeFlash, () => RewardItem.Flash(burst, DialogsLayer, order + OrderOfFlash))
            .At(SecondsBeforeFlash, Text.FadeTo(0, 0.2f))
            .At(SecondsBeforeCopies, () => m_flight.Start(burst, DialogsLayer, order + OrderOfPiece, OnLanded));
        Tweens.Sequence().Delay(0.15f).Then(ShineGroup.FadeTo(0, 1.5f));
        Later(SecondsToLeave, CompleteEndHideAnimationCallback);
    }

    /// <summary>The booster hops in its slot, an arrow shows that it has to be taken up there, and the next piece stays in hand. Only the lesson about buying one hands it over.</summary>
    private void OnLanded()
    {
        m_onAllComplete?.Invoke();
        if (m_flight.Slot.OrNone() is not { } slot || slot.GetPiece() is not { } piece)
        {
            return;
        }
        TapOnCell? tap = EarlyTap.Waiting as TapOnCell;
        bool hasOnlyHurried = tap?.MadeAt < m_leftAt;
        // He may go on with his own piece on a cell that doesn't need the booster.
        bool isGoingOn = tap is not null && !hasOnlyHurried && !tap.IsOnlyFor(piece);
        if (!isGoingOn && GameManager.Instance.TutorialController?.GetCurrentTutorial() is TutorialBuyBooster lesson && lesson.HandsOver(slot))
        {
            EventDispatcher.Instance.Raise(new SelectPieceInRegionEvent { Source = PieceDragSource.Inventory, Tag = slot.Tag });
        }
        else if (tap?.IsOnlyFor(piece) == true)
        {
            // He has bought it for that cell.
            slot.TakeUp();
            tap.IsForBooster = true;
        }
        else
        {
            if (hasOnlyHurried)
            {
                EarlyTap.Forget<TapOnCell>();
            }
            slot.ShowArrow(after: 0);
            slot.Later(SecondsOfArrow, slot.HideArrow);
        }
        piece.Host.Punch(new Vector3(SizeOfHop), SecondsOfHop, 3);
    }

    private void UpdateGraphics()
    {
        m_item = RewardItem.Create(m_goods.Currency, parent: PieceHost);
        m_item.Scale = new Vector3(0.7f);
        m_item.GetComponent<Animator>()?.Enabled = false;
        foreach (Renderer renderer in m_item.FindAll<Renderer>(inactive: true))
        {
            (renderer.Layer, renderer.Order, renderer.Alpha) = (DialogsLayer, DialogCanvas.Order + OrderOfPiece, 0);
        }
        Text.GetComponent<Canvas>()?.Order = DialogCanvas.Order + OrderOfText;
    }

    /// <summary>Counters that are usually away come for the moment.</summary>
    private void ShowCounter()
    {
        if (m_flight.Counter?.GetComponent<ResourceItem>() is not { } counter)
        {
            return;
        }
        if (m_goods.Currency == CurrencyType.Life && !ScenesManager.IsSceneIsMap(ScenesManager.Instance.CurrentScene))
        {
            counter.SetVisableState(true, true, 0.5f, 0, true, SecondsOfCounter);
        }
        if (counter.IsAutoShow)
        {
            counter.SetVisableState(true, true, 0.5f, 0, counter.IsAutoShowHide, SecondsOfCounter);
        }
    }
}
