namespace TavinWendle;

/// <summary>
/// Somebody speaks over the dimmed board, on which two places stay bright. A lesson moves them and changes the words
/// without closing the message.
/// </summary>
public sealed class TutorialMessage : DialogGeneric2
{
    private const string Template = "Tutorial/TutorialMessage";

    private readonly PlaceOnBoard[] m_places = new PlaceOnBoard[3];
    private MessageDef m_def;
    private Action? m_whenShown;
    private TutorialMessageAnimation m_animation = null!;
    private Vector2 m_view;
    private bool m_isTapInDark;
    private bool m_isCovered;

    [Required, Doc("The words.")] public Text Message { get; set; } = null!;
    [Required, Doc("Keeps free room above and below the words.")] public Column Padding { get; set; } = null!;
    [Required, Doc("The speaker with his bubble.")] public UiRect Box { get; set; } = null!;
    [Required, Doc("The speaker.")] public ImageLoader Icon { get; set; } = null!;

    /// <summary>The speaker and his words, in the world.</summary>
    public Rect[] Speech => [m_animation.Content.Host.Rect!.WorldBox, m_animation.Girl.Rect!.WorldBox];

    /// <summary>The board speaks of its state, so it must be seen: whatever the player has open comes first.</summary>
    internal override bool LetsOthersGoFirst => true;

    /// <summary>One speaks at a time. If the lesson has gone on before the message stands, it only leaves again, and nothing follows.</summary>
    public static TutorialMessage CreateAndShow(MessageDef def, Action? whenShown = null)
    {
        Close();
        TutorialMessage message = CreateCanvasAndCreateDialog(Template).Find<TutorialMessage>()!;
        (message.m_def, message.m_whenShown) = (def, whenShown);
        return message;
    }

    /// <summary>The open message; one that leaves counts no more.</summary>
    public static TutorialMessage? FindOpen() => DialogsController.Instance.GetDialogs<TutorialMessage>()
        .Find(static one => !one.IsOnWayOut);

    /// <summary>Moves the bright places; the words stay.</summary>
    public static void NextStep(Action? onComplete, Vector2 mask1Position, Vector2 mask2Position, Vector3 mask1Scale, Vector3 mask2Scale) =>
        FindOpen()?.ShowNext(onComplete, mask1Position, mask2Position, mask1Scale, mask2Scale);

    public static void NextText(string text, Action? onComplete, Vector2 mask1Position, Vector2 mask2Position, Vector3 mask1Scale, Vector3 mask2Scale) =>
        FindOpen()?.ShowNextText(text, onComplete, mask1Position, mask2Position, mask1Scale, mask2Scale);

    public static void Close() => FindOpen()?.CloseDialog();

    public static float GetXForBubblePositionToAlignLeft() => Camera.Main.Host.Position.X - (Camera.Main.ViewSize.X / 2);

    public static float GetXForBubblePositionToAlignRight() => Camera.Main.Host.Position.X + (Camera.Main.ViewSize.X / 2);

    /// <summary>Counted from the middle of the canvas.</summary>
    public static Vector2 WorldToCanvasPosition(UiRect canvas, Vector2 world) =>
        ((Camera.Main.ToScreen(new Vector3(world, 0)) / Screen.Size) - new Vector2(0.5f)) * canvas.FullSize;

    public void ShowNext(Action? onComplete, Vector2 mask1Position, Vector2 mask2Position, Vector3 mask1Scale, Vector3 mask2Scale) =>
        UpdateContent(null, onComplete, mask1Position, mask2Position, mask1Scale, mask2Scale);

    public void ShowNextText(string text, Action? onComplete, Vector2 mask1Position, Vector2 mask2Position, Vector3 mask1Scale, Vector3 mask2Scale) =>
        UpdateContent(() => AddImageInText(text), onComplete, mask1Position, mask2Position, mask1Scale, mask2Scale);

    /// <summary>Shows the text, with the pieces that it names in braces as pictures. Those need more room.</summary>
    public void AddImageInText(string text)
    {
        string shown = PieceIcons.AddImageInText(text);
        bool hasPictures = shown != text;
        Padding.Padding = Padding.Padding with { Top = hasPictures ? 35 : 15, Bottom = hasPictures ? 60 : 45 };
        Message.LineSpacing = Message.FontSize * (hasPictures ? 0.4f : 0.15f);
        Message.Value = shown;
    }

    public override void UpdateStartPosition()
    {
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        IgnoreShadow = true;
        IgnoreBackKey = true;
        m_animation = GetComponent<TutorialMessageAnimation>()!;
        this.Hear<DialogChangedStateEvent>(_ => HoldInputUntilShown());
        HoldInputUntilShown();
    }

    protected override void OnStarted()
    {
        bool isMirrored = m_def.Direction != Direction.Right;
        Box.Host.Scale = new Vector3(isMirrored ? -1 : 1, 1, 1);
        Icon.TexturePath = IconOf(m_def.Hero);
        Icon.GetComponent<Image>()!.SetNativeSize();
        AddImageInText(m_def.Text);
        Remember(m_def.PositionMask1, m_def.PositionMask2);
        m_places[2] = new PlaceOnBoard(m_def.PositionBubble, isCountedInCells: true);
        m_animation.SetMaskData(m_def.ScaleMask1, m_def.ScaleMask2);
        if (m_def.IsMask1ForLater)
        {
            m_animation.Mask1.PutInShade();
        }
        Place();
    }

    protected override void OnFrame()
    {
        if (m_view != Camera.Main.ViewSize)
        {
            Place();
        }
        if (GameManager.Instance.IsShopOpened)
        {
            // The drawer lies over the piece of which it speaks.
            Scene.Find<ChangeStateBottomPanel>()?.OnHideShop();
        }
        WatchTaps();
        if (CurrentDialogState == DialogState.Displayed && m_isCovered != (DialogsController.Instance.GetLastDialog() != this))
        {
            m_isCovered = !m_isCovered;
            m_animation.Cover(m_isCovered);
        }
    }

    protected override void CompleteStartShowAnimationCallback()
    {
        base.CompleteStartShowAnimationCallback();
        if (FindOpen() == this)
        {
            m_whenShown?.Invoke();
        }
    }

    /// <summary>A tap meanwhile waits until it is known which cells are open. Only a window for which the message waits can be answered.</summary>
    private void HoldInputUntilShown() => HoldInput(CurrentDialogState < DialogState.EndShowAnimation
        && !DialogsController.Instance.GetDialogs<DialogBase>().Exists(one => one != this && one.CurrentDialogState is DialogState.StartShowAnimation or DialogState.Displayed));

    /// <summary>Whoever taps where nothing is to be done is called to the bright places. A tap that did something all the same closes the input or opens a window.</summary>
    private void WatchTaps()
    {
        if (Input.Touches is not [{ Phase: TouchPhase.Began or TouchPhase.Ended } tap, ..])
        {
            return;
        }
        bool isInDark = InputController.Instance.InputEnabled && !m_animation.IsBright(tap.Position);
        if (tap.Phase == TouchPhase.Began)
        {
            m_isTapInDark = isInDark;
        }
        else if (m_isTapInDark && isInDark && DialogsController.Instance.GetLastDialog() == this
            && (GameManager.Instance.TutorialController?.GetCurrentTutorial() is { IsPointing: true }
                || GameManager.Instance.GameBoardRenderer?.TutorialCellsController?.Lit.Any() == true))
        {
            m_animation.Call();
            GameSoundManager.PlayIncorrectEffectOnce();
        }
    }

    private void UpdateContent(Action? medium, Action? onComplete, Vector2 mask1, Vector2 mask2, Vector3 scale1, Vector3 scale2)
    {
        Remember(mask1, mask2);
        m_animation.UpdateContent(medium, () => m_animation.MoveSpeaker(Box), onComplete, mask1, mask2, scale1, scale2);
    }

    private void Remember(Vector2 mask1, Vector2 mask2)
    {
        m_places[0] = new PlaceOnBoard(mask1);
        m_places[1] = new PlaceOnBoard(mask2);
    }

    /// <summary>The window may have another size by now, and the board another place.</summary>
    private void Place()
    {
        m_view = Camera.Main.ViewSize;
        m_animation.Place(m_places[0].Now, m_places[1].Now);
        Box.AnchoredPosition = WorldToCanvasPosition(Host.Rect!, m_places[2].Now);
        m_animation.PlaceSpeaker(Box);
    }

    private static string IconOf(MessageHero hero) => hero switch
    {
        MessageHero.John => "iconJohnTutorial",
        MessageHero.Sherif => "iconSheriffTutorial",
        MessageHero.Knite => "iconBlackKnightTutorial",
        _ => SpeakerPlace.Tavin,
    };
}
