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

    // The player has tapped the words or the button too early. By then he is heard.
    private (double Seconds, Action Answer)? m_tapped;

    // There he has tapped last. If he taps on, he only wants the words to go.
    private readonly Vector2 m_openedAt = Pointing.Record.Position;

    /// <summary>A bubble is open somewhere on the map.</summary>
    public static bool IsAnyDialogRebuildDisplayed => RunningGame.Single<Displayed>().All.Exists(static one => one.Host.IsActive);

    /// <summary>The bubble that waits for an answer, or for a tap.</summary>
    public static DialogRebuild? Open => RunningGame.Single<Displayed>().All.Find(static one => one.m_closing == DialogResult.None && one.Host.IsActive);

    /// <summary>The last words go, and whatever they lead to has not begun.</summary>
    internal static bool IsAnyLeaving => Open is null && IsAnyDialogRebuildDisplayed;

    [Required, Doc("The one answer.")]
    public Button Button { get; set; } = null!;

    [Required, Doc("What the button says.")]
    public Text ButtonLabel { get; set; } = null!;

    [Doc("Shown on the button while the answer costs coins.")]
    public SceneObject? CoinOnButton { get; set; }

    [Required, Doc("The board behind it all.")]
    public SceneObject Back { get; set; } = null!;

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

    public SightKind Kind => Def.Mode == DialogRebuildMode.Claim ? SightKind.Pay : SightKind.Words;

    /// <summary>It was cancelled before.</summary>
    public bool IsClosed { get; private set; }

    /// <summary>It stands whole before the player.</summary>
    public bool IsShowAnimationCompleted { get; private set; }

    /// <summary>The place of its board once it has grown, with the button that hangs half below it.</summary>
    public Rect Board
    {
        get
        {
            UiRect board = Back.Rect!;
            float hanging = Button.Host is { IsActive: true, Rect: { } button } ? MathF.Max(0, (button.Size.Y / 2) - button.AnchoredPosition.Y) : 0;
            return new Rect(Back.Position.X - (board.Pivot.X * board.FullSize.X), Host.Position.Y + Back.LocalPosition.Y - (board.Pivot.Y * board.FullSize.Y) - hanging,
                board.FullSize.X, board.FullSize.Y + hanging);
        }
    }

    /// <summary>The pointer ends above it.</summary>
    public Rect HeadOfSpeaker => Rect.Around(Host.Position.AsVector2(), new Vector2(80));

    /// <summary>All that it covers.</summary>
    public IEnumerable<Rect> Boxes => Pointer?.Rect?.WorldBox is { } tail ? PartsOf(tail, isTipUp: Pointer.Rotation.Z != 0).Append(Board) : [Board];

    /// <summary>Whether somebody speaks there, or his words lie over this place.</summary>
    public static bool Covers(Rect place) => Open is { } speech && (speech.Boxes.Any(place.Overlaps) || (speech.Pointer is not null && place.Overlaps(speech.HeadOfSpeaker)));

    /// <summary>Whoever taps there has seen that before.</summary>
    public static bool AreSeenAt(Rect place) => Open?.m_sight.WasSeen(Sight.OfLight) == true && Covers(place);

    /// <summary>The pointer is a triangle.</summary>
    private static IEnumerable<Rect> PartsOf(Rect pointer, bool isTipUp)
    {
        const int Parts = 4;
        return Enumerable.Range(0, Parts).Select(part => (part + 0.5f) / Parts * pointer.Width is var width
            ? new Rect(pointer.Center.X - (width / 2), pointer.Y + (pointer.Height * (isTipUp ? Parts - 1 - part : part) / Parts), width, pointer.Height / Parts) : default);
    }

    /// <summary>
    /// Nobody pays for what he can't have seen yet: he meant what lay below the button. Whoever has caught a glimpse of it, and has all that it
    /// takes, needs no second click.
    /// </summary>
    public void OnClick()
    {
        if (Input.Touches.Count == 0 || Def.Mode is DialogRebuildMode.Hello or DialogRebuildMode.Claim || m_sight.WasSeen(Sight.OfThing))
        {
            Answer();
            return;
        }
        PulseButton();
        if (Def is { Mode: not DialogRebuildMode.Shop, CanSayYes: true } && m_sight.WasSeen(Sight.OfLight))
        {
            Input.KeepClick();
            m_tapped = (Sight.OfThing, Answer);
        }
        else
        {
            Input.RefuseClick();
        }
    }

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

    /// <summary>
    /// The player has tapped something behind the words, or them, and not what lay there before. Right after a win the tap may still be meant for
    /// its window, whoever taps the speaker himself may want to hear him, and whoever taps a level can hardly have heard him.
    /// </summary>
    public void TapBeside()
    {
        Vector2 place = Camera.Main.ToWorld(Input.Pointer).AsVector2();
        bool isAnswer = IsPointedAt(place);
        double wayOn = LevelCompleted.MayBeMeant || IsSpeakerAt(place) || (!isAnswer && TapOnBusyMap.IsMeantAt(place)) ? Sight.OfSentence : Sight.OfThing;
        if (!m_sight.WasSeen(wayOn))
        {
            Input.RefuseClick();
            bool waits = TapOnBusyMap.KeepUnderWords();
            bool isForWords = IsShowAnimationCompleted && (BoberStage.AnswerEarlyTap(CanvasGroup, m_sight, Back.Rect!) || isAnswer);
            if ((isForWords || (waits && IsShowAnimationCompleted)) && !Button.Host.IsActive)
            {
                // Whoever means something else has yet to read them.
                m_tapped = (isForWords ? wayOn : ReadingTime.Of(Title.Value), PressBeside);
            }
            return;
        }
        if (Def.Mode == DialogRebuildMode.Claim && TapOnBusyMap.KeepUnderWords())
        {
            // What a level has paid is his. He goes on.
            Answer();
            return;
        }
        bool isKept = TapOnBusyMap.KeepUnderWords(isOnlyForLevels: Input.IsPointerAt(m_openedAt));
        PressBeside();
        if (m_closing != DialogResult.None && !isKept)
        {
            TapWhileWindowsMove.KeepPastSpeaker(this, null, Back.Rect);
        }
    }

    /// <summary>A press beside the button means no. Where the green button has just been, it means that button, and this one shows where it is.</summary>
    public override void OnTouchBegan(Vector3 touchPosition)
    {
        if (m_closing != DialogResult.None || (Button.Host.IsActive && IsOver(Button, touchPosition)))
        {
            return;
        }
        if (Button.Host.IsActive && MapTapReactions.HasLeft(Button.Host.Rect!.WorldBox, touchPosition.AsVector2()))
        {
            // The map glides, and the button lay there a moment ago.
            Button.Press();
        }
        else if (Button.Host.IsActive && Scene.Find<PlayNextButton>()?.Covers(Camera.Main.ToScreen(touchPosition)) == true)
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
        // Coins may come while it is in view. Those that it has just cost don't make it dear.
        this.Hear<UpdateResourceValueEvent>(_ => m_paper.Toggle(Button.Host, m_paper.IsOn && Def.IsDear));
        CornerCrossSellController.Instance?.ToggleButton(false, s_cornerBlocker);
    }

    protected override void OnDestroyed()
    {
        RunningGame.Single<Displayed>().All.Remove(this);
        CornerCrossSellController.Instance?.ToggleButton(true, s_cornerBlocker);
    }

    protected override void OnFrame()
    {
        if (m_tapped is { } tap && m_sight.Lasts(tap.Seconds))
        {
            m_tapped = null;
            tap.Answer();
        }
    }

    /// <summary>An arrow shows the level of which he speaks.</summary>
    private static bool IsPointedAt(Vector2 place) =>
        Scene.FindAll<TutorialArrow>().Any(arrow => arrow.Host.FindParent<LevelButton>() is { } pin && pin.Box.Contains(place));

    /// <summary>With all that belongs to him, such as his house.</summary>
    private bool IsSpeakerAt(Vector2 place) => Def.Owner.OrNone()?.FindAll<SpriteRenderer>().Any(part => part.Bounds.Contains(place)) == true;

    private static bool IsOver(Component element, Vector3 place)
    {
        Vector3 own = element.Host.ToOwn(place);
        return element.Host.Rect!.Box.Contains(new Vector2(own.X, own.Y));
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
