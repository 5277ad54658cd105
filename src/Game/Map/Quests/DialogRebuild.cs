using Config;

namespace TavinWendle;

/// <summary>The bubble in which somebody on the map speaks: greets, asks for something, or hands over what a level has paid.</summary>
public partial class DialogRebuild : CommonBehaviour
{
    private const string Analytics = "dlg_rebuild";

    private static readonly CornerCrossSellBlocker s_cornerBlocker = new("DialogRebuildBlocker");

    private readonly string m_animationId = UniqueAnimationId.Get();
    private readonly string m_sequenceBulb = UniqueAnimationId.Get();
    private bool m_isStartAnimationBublb;
    private DialogResult m_closing;

    /// <summary>A bubble is open somewhere on the map.</summary>
    public static bool IsAnyDialogRebuildDisplayed => RunningGame.Single<Displayed>().All.Exists(static one => one.Host.IsActive);

    /// <summary>The bubble that waits for an answer, or for a tap.</summary>
    public static DialogRebuild? Open => RunningGame.Single<Displayed>().All.Find(static one => one.m_closing == DialogResult.None && one.Host.IsActive);

    [Required, Doc("The one answer.")]
    public Button Button { get; set; } = null!;

    [Required, Doc("What the button says.")]
    public Text ButtonLabel { get; set; } = null!;

    [Doc("Shown on the button while the answer costs coins.")]
    public SceneObject? CoinOnButton { get; set; }

    [Doc("The board behind it all. It stays on the map, also over somebody at its border.")]
    public SceneObject? Back { get; set; }

    [Doc("Hangs below the board and points at whoever speaks.")]
    public SceneObject? Pointer { get; set; }

    [Required, Doc("Holds the first two prices.")]
    public SceneObject PricesPanelLine1 { get; set; } = null!;

    [Required, Doc("Holds the other prices.")]
    public SceneObject PricesPanelLine2 { get; set; } = null!;

    [Required, Doc("The words.")]
    public Text Title { get; set; } = null!;

    [Required, Doc("Fades the whole bubble.")]
    public CanvasGroup CanvasGroup { get; set; } = null!;

    public DialogRebuildDef Def { get; private set; } = new();

    public string DialogId { get; } = UniqueAnimationId.Get();

    public Call? OnOk { get; set; }

    public Call? OnCancel { get; set; }

    public Action<MapDialogDef?>? OnOkPlinthAction { get; set; }

    public Action<MapDialogDef?>? OnCancelPlinthAction { get; set; }

    /// <summary>It was cancelled before.</summary>
    public bool IsClosed { get; private set; }

    /// <summary>It stands whole before the player.</summary>
    public bool IsShowAnimationCompleted { get; private set; }

    public void OnClick() => Answer();

    /// <summary>The player agrees, whichever button he has pressed for it.</summary>
    public void Answer()
    {
        if (m_closing != DialogResult.None)
        {
            return;
        }
        GameSoundManager.PlayButtonClickEffect();
        Button.Interactable = false;
        switch (Def.Mode)
        {
            case DialogRebuildMode.Rebuild or DialogRebuildMode.Create:
                Pay();
                break;
            case DialogRebuildMode.Shop:
                PayWithCoins();
                break;
            case DialogRebuildMode.Hello:
                OnClose(DialogResult.Cancel, isFromButton: true);
                break;
            case DialogRebuildMode.Claim:
                OnClose(DialogResult.Ok, isFromButton: false);
                break;
        }
    }

    /// <summary>Whoever taps before it has appeared means something else.</summary>
    public void PressBeside()
    {
        if (CanvasGroup.Alpha > 0)
        {
            OnClose(DialogResult.Cancel, isFromButton: false);
        }
    }

    /// <summary>The player has tapped something behind the words, or them. Right after a win the tap may still be meant for its window.</summary>
    public void TapBeside()
    {
        if (LevelCompleted.MayBeMeant && !m_sight.Lasts(Sight.OfSentence))
        {
            return;
        }
        PressBeside();
        if (m_closing != DialogResult.None)
        {
            TapPastSpeaker.Keep(this, Back?.Rect);
        }
    }

    /// <summary>A press beside the button means no. Where the green button has just been, it means that button, and this one shows where it is.</summary>
    public override void OnTouchBegan(Vector3 touchPosition)
    {
        if (m_closing != DialogResult.None || (Button.Host.IsActive && IsOver(Button, touchPosition)))
        {
            return;
        }
        if (Button.Host.IsActive && Scene.Find<PlayNextButton>()?.Covers(Camera.Main.ToScreen(touchPosition)) == true)
        {
            PulseButton();
        }
        else
        {
            TapBeside();
        }
    }

    public void OnClose(DialogResult result, bool isFromButton)
    {
        if (m_closing != DialogResult.None && m_closing != result)
        {
            return;
        }
        if (Def.DisableOnCancel && result == DialogResult.Cancel && !isFromButton)
        {
            PulseButton();
            Button.Interactable = true;
            return;
        }
        m_closing = result;
        if (result == DialogResult.Ok && m_openedFor is DialogRebuildMode.Rebuild or DialogRebuildMode.Create)
        {
            RememberPayment();
        }
        EventDispatcher.Instance.Raise(new TutorialMapBuildingFirstLockEvent());
        Hide(() => Finish(result));
    }

    /// <summary>Goes without an answer. Whoever spoke will speak again at the next step of the story.</summary>
    public void Withdraw()
    {
        if (m_closing == DialogResult.None)
        {
            m_closing = DialogResult.Cancel;
            EventDispatcher.Instance.Raise(new ToggleMapDialogEvent { Owner = Def.Owner, IsDialogVisible = false });
            (Host.Parent ?? Host).Destroy();
        }
    }

    public void InvokeCallbacksOnOk()
    {
        OnOk?.Run();
        OnOkPlinthAction?.Invoke(null);
    }

    protected override void OnCreated()
    {
        RunningGame.Single<Displayed>().All.Add(this);
        this.Hear<LocalizationChangedEvent>(_ => ShowWords());
        CornerCrossSellController.Instance?.ToggleButton(false, s_cornerBlocker);
    }

    protected override void OnStarted()
    {
        if (Back is not null && MapController.Instance is { } map)
        {
            PlaceBoard(Back, map);
        }
    }

    protected override void OnDestroyed()
    {
        RunningGame.Single<Displayed>().All.Remove(this);
        CornerCrossSellController.Instance?.ToggleButton(true, s_cornerBlocker);
    }

    private static bool IsOver(Component element, Vector3 place)
    {
        Vector3 own = element.Host.ToOwn(place);
        return element.Host.Rect!.Box.Contains(new Vector2(own.X, own.Y));
    }

    /// <summary>
    /// The board stays on the land, out of the bar at the upper edge and off the faces of those behind it: it moves a little, or hangs below
    /// whoever speaks.
    /// </summary>
    private void PlaceBoard(SceneObject back, MapController map)
    {
        const float Margin = 10;
        const float HalfAFace = 1800;
        const float WorkOfAScene = 7000;
        const float FromTopToHead = 30;
        const float Highest = 140;
        float toFeet = MathF.Min(Def.HeightOfSpeaker, Highest) - FromTopToHead;
        UiRect board = back.Rect!;
        TouchCameraControl land = map.TouchCameraControl;
        // It is still growing upwards: where it will be counts.
        float height = back.LocalPosition.Y + board.FullSize.Y * (1 - board.Pivot.Y);
        Rect view = land.ViewFrom(Host.Position.AsVector2());
        // A scene may just have ended close by: the bars grow with the view.
        float growth = view.Height / CameraUtils.CameraHeightInPoints;
        // So much of it would lie under the bar at the upper edge, wherever the view is led.
        float excess = MathF.Max(0, Host.Position.Y + height - land.MapHeight / 2 + Margin + map.TopPanelController.HeightOfTopBar * growth);
        Vector2 corner = new Vector2(back.Position.X, Host.Position.Y + back.LocalPosition.Y) - board.Pivot * board.FullSize;
        Rect above = Rect.Between(corner, corner + board.FullSize);
        Rect below = above with { Y = above.Y - height - toFeet };
        above = above with { Y = above.Y - excess };
        float left = Margin - land.MapWidth / 2 - land.RoomForTasks - above.X;
        float right = land.MapWidth / 2 - Margin - above.Right;
        if (above.Width + 2 * Margin <= view.Width)
        {
            // The camera looks at whoever speaks, and all of his words are to be in view.
            left = MathF.Max(left, view.X + Margin - above.X);
            right = MathF.Min(right, view.Right - Margin - above.Right);
        }
        (Vector2 way, float hidden, float work) = FindWayAside(above, left, right, highest: 40);
        (Vector2 wayBelow, float hiddenBelow, float workBelow) = FindWayAside(below, left, right, highest: 0);
        bool fitsBelow = below.Y > Margin + map.TopPanelController.HeightOfBottomBeam * growth - land.MapHeight / 2;
        bool isSeenBelow = hidden > hiddenBelow + HalfAFace || (hiddenBelow <= hidden && work > workBelow + WorkOfAScene);
        if ((excess > 0 && (Button.Host.Active || hiddenBelow < hidden + HalfAFace)) || (fitsBelow && isSeenBelow))
        {
            back.Position += new Vector3(wayBelow.X, 0, 0);
            back.LocalPosition -= new Vector3(0, height + toFeet, 0);
            PointUp(-toFeet);
            return;
        }
        back.Position += new Vector3(way.X, 0, 0);
        float lift = excess > 0 ? -excess : way.Y;
        back.LocalPosition += new Vector3(0, lift, 0);
        ReachUp(lift);
    }

    /// <summary>However high the board hangs, its pointer ends at the head of whoever speaks.</summary>
    private void ReachUp(float lift)
    {
        const float Shortest = 18;
        if (Pointer?.Rect is { } rect)
        {
            rect.Size = rect.Size with { Y = MathF.Max(Shortest, rect.Size.Y + lift) };
        }
    }

    /// <summary>From the upper edge of a board that hangs below.</summary>
    private void PointUp(float edge)
    {
        const float OverEdge = 22;
        if (Pointer is not null)
        {
            Pointer.LocalPosition = Pointer.LocalPosition with { Y = edge + OverEdge };
            Pointer.Rotation = new Vector3(0, 0, 180);
            Pointer.GetComponent<Image>()?.Sprite = Library.Current.FindSprite("Map/target_pointer_up");
        }
    }

    /// <summary>
    /// Whoever stands behind the board is seen again if it moves a little, and so are levels to play, the work that is spoken of, and at last houses,
    /// people's coats and levels that are won.
    /// Sideways its pointer stays; a board without one can go further.
    /// Answers too how much of faces and of the work stays hidden.
    /// </summary>
    /// <param name="left">So far it can go to the left, below 0, or has to go to the right.</param>
    /// <param name="right">The same on the other side.</param>
    /// <param name="highest">So far it can go up.</param>
    private (Vector2 Way, float Faces, float Work) FindWayAside(Rect board, float left, float right, float highest)
    {
        const float Step = 20;
        const float Glimpse = 300;
        const float AroundLevel = 10;
        int sideways = Pointer is null ? 9 : 6;
        Rect[] faces = [.. FreePlace.Faces.Concat(MapController.Instance!.NewPinBoxes.Select(static pin => pin.Grow(AroundLevel))).Where(board.Grow(Step * sideways).Overlaps)];
        Rect[] work =
        [
            .. Def.Owner.OrNone()?.FindAll<SpriteRenderer>(inactive: true)
                .Where(static part => part.Host.Parent is { IsActive: true } && part.Host.FindParent<Figure>() is null).Select(FullBounds) ?? [],
            .. FreePlace.Signs,
        ];
        Rect[] rest = [.. MapController.Instance.PlayablePinBoxes.Concat(FreePlace.Houses).Concat(FreePlace.Prices).Concat(FreePlace.People).Where(board.Grow(Step * sideways).Overlaps)];
        Vector2 best = Enumerable.Range(0, 1 + (int)(highest / Step)).SelectMany(up => Enumerable.Range(-sideways, 2 * sideways + 1)
                .Select(side => new Vector2(Math.Clamp(side * Step, left, right), up * Step)))
            .MinBy(way => (MathF.Round(Hidden(faces, way) / Glimpse), way.Y, MathF.Round(Hidden(work, way) / Glimpse), MathF.Round(Hidden(rest, way) / Glimpse), MathF.Abs(way.X)));
        return (best, Hidden(faces, best), Hidden(work, best));

        float Hidden(Rect[] things, Vector2 way) =>
            things.Select(thing => thing.Intersect(board with { X = board.X + way.X, Y = board.Y + way.Y })).Sum(static hidden => hidden.Width * hidden.Height);
    }

    /// <summary>What has just been mended may still be growing.</summary>
    private static Rect FullBounds(SpriteRenderer part)
    {
        Rect own = part.OwnBounds;
        return own with { X = own.X + part.Host.Position.X, Y = own.Y + part.Host.Position.Y };
    }

    private void Pay()
    {
        PaymentResult result = CurrencyHelper.TryPay(Def.Prieces, allowAutoConversion: false, doNotCharge: false, Analytics);
        if (result.Has(PaymentResult.Success))
        {
            GiveProduct();
            OnClose(DialogResult.Ok, isFromButton: false);
        }
        else if (!result.Has(PaymentResult.NotEnoughtSpecial) && Def.AllowShop)
        {
            Def.Mode = DialogRebuildMode.Shop;
            Init(Def);
        }
        else
        {
            OnClose(DialogResult.Cancel, isFromButton: false);
        }
    }

    private void PayWithCoins()
    {
        if (CurrencyHelper.TryPay(Def.Prieces, allowAutoConversion: true, doNotCharge: false, Analytics).Has(PaymentResult.Success))
        {
            GiveProduct();
            OnClose(DialogResult.Ok, isFromButton: false);
            return;
        }
        Button.Interactable = true;
        StandardDialogsFactory.ShowWithTitleMessageAndOk(
            Translate("lowCoins.dialog.title"), Translate("lowCoins.dialog.message"), () =>
            {
                DialogShop.CreateAndShow(ShopType.All);
                PurchaseService.Instance.Want(PayWithCoins);
            });
    }

    private void GiveProduct()
    {
        if (m_openedFor == DialogRebuildMode.Create && Def.ProducedResource is { Currency: not CurrencyType.Unknown, Amount: > 0 } product)
        {
            CurrencyHelper.AddResource(product.Currency, product.Amount, Analytics, isUpdateEvent: true);
        }
    }

    /// <summary>If the game ends before the story has moved on, nobody pays twice.</summary>
    private void RememberPayment()
    {
        if (string.IsNullOrEmpty(Def.PriceContainerTag))
        {
            Log.Warning("DialogResult: Rebuild Mode: m_def.PriceContainerTag is null or empty!");
            return;
        }
        string before = UserManager.Instance.GetValue(UMFields.FSM_PAYMENTS);
        UserManager.Instance.SetValue(UMFields.FSM_PAYMENTS, before.Length == 0 ? Def.PriceContainerTag : $"{before}@{Def.PriceContainerTag}");
        UserManager.ForceSave();
    }

    private void Finish(DialogResult result)
    {
        EventDispatcher.Instance.Raise(new ToggleMapDialogEvent { Owner = Def.Owner, IsDialogVisible = false });
        if (result == DialogResult.Ok)
        {
            FinishWithOk();
        }
        else if (result == DialogResult.Cancel && !IsClosed)
        {
            IsClosed = true;
            FinishWithCancel();
        }
        Force(Def.ForceTransitionsToStateOnClose);
    }

    private void FinishWithOk()
    {
        if (Def.Mode == DialogRebuildMode.Claim)
        {
            SetCameraTouch(true);
            UserManager.Instance.Remove(UMFields.PENDING_REWARD);
            UserManager.Instance.Remove(UMFields.PENDING_CLAIM);
        }
        InvokeCallbacksOnOk();
        Force(Def.TransitionToStateOnOk);
    }

    private void FinishWithCancel()
    {
        const float SecondsToHero = 1;
        if (Def.CanSayYes)
        {
            Def.Owner.OrNone()?.GetComponent<MapFsmObject>()?.PutQuestionsOff();
        }
        OnCancel?.Run();
        OnCancelPlinthAction?.Invoke(null);
        Force(Def.TransitionToStateOnCancel);
        if (Def.HighlightResourcesOnCancel)
        {
            Def.Owner.OrNone()?.GetComponent<ICanExecuteActions>()?.ExecuteActions([FsmTransitionOnCompletedAction.HighlightLevel], isLoading: false);
        }
        else if (Def.MoveBackToTavinOnCancel && MapController.Instance is { } map)
        {
            EventDispatcher.Instance.Raise(new ScrollMapToTransformEvent
            {
                Transform = map.PlayerAvatar.Host, Animated = true, AnimationTime = SecondsToHero, Ease = Ease.InOutSine,
            });
        }
    }

    private static void Force(FsmState state)
    {
        if (state != FsmState.STATE_NONE_STRING)
        {
            EventDispatcher.Instance.Raise(new ForceFsmTransitionEvent { State = state });
        }
    }

    private static void SetCameraTouch(bool isEnabled) => MapController.Instance?.TouchCameraControl.IsTouchEnable = isEnabled;

    private sealed class Displayed
    {
        public List<DialogRebuild> All { get; } = [];
    }
}
