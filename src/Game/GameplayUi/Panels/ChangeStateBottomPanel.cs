using Tarnwick.Core;

namespace TavinWendle;

/// <summary>
/// The controls below the board: the way home, the button that puts a floating piece down, and the drawer with the
/// player's stock.
/// </summary>
public sealed partial class ChangeStateBottomPanel : Component
{
    private const float SecondsToShowPlaceButton = 0.2f;
    private const float SecondsToHideButtons = 0.07f;
    private const float SecondsToShowButtons = 0.15f;

    private readonly string ANIMATION_SHOW_BUTTON = UniqueAnimationId.Get();
    private readonly Sight m_placeButton = new();
    private bool m_isbuttonPlaceAvailable;
    private bool m_isLevelOver;

    [Required, Doc("Leads back to the map.")]
    public Button ButtonHome { get; set; } = null!;

    [Required, Doc("Opens the drawer.")]
    public Button ButtonOpenShop { get; set; } = null!;

    [Required, Doc("Puts the floating piece down.")]
    public Button ButtonPlace { get; set; } = null!;

    [Doc("Small beside that button: the piece that comes after the one that floats.")]
    public ImageLoader? NextPiece { get; set; }

    [Doc("Away while the drawer is open.")]
    public SceneObject? HintsPanel { get; set; }

    /// <summary>
    /// The piece that floats lands on its cell. Where the button has just come, the next piece lay, and a tap may still be meant for that, unless
    /// the player knows the button.
    /// </summary>
    public void OnPlace()
    {
        GameBoard board = GameManager.Instance.GameBoard;
        if (m_placeButton.WasSeen(HintHabits.IsKnown(HintHabits.Floating) ? Sight.OfLight : Sight.OfThing)
            || board.GetComponent<UserInput>()?.TapThroughWindow.IsButtonForeseen == true)
        {
            board.ForcePlaceLevitatingPiece();
        }
        else
        {
            Input.RefuseClick();
        }
    }

    protected override void OnStarted()
    {
        this.Hear<StartPieceLevitation>(_ => m_isbuttonPlaceAvailable = true);
        this.Hear<EndPieceLevitation>(_ => HidePlaceButton());
        this.Hear<LevelCompletedShowDialogEvent>(_ => HidePlaceButton());
        this.Hear<GameOverEvent>(_ => ToggleButtons(isLevelOver: true));
        this.Hear<MovesPurchasedEvent>(_ => ToggleButtons(isLevelOver: false));
        this.Hear<ReviveEvent>(_ => ToggleButtons(isLevelOver: false));
        this.Hear<OpenChestStartEvent>(OnOpenChestStart);
        this.Hear<ShopAnimationActionEvent>(OnShopAnimationAction);
        this.Hear<MoveMadeEvent>(e => m_isPieceOnItsWay |= GameManager.Instance.IsShopOpened && e.PlacedPieceType is PieceType.Helicopter or PieceType.BoosterClonePiece);
        this.Hear<GameboardAnimationsCompletedEvent>(_ => ShowPlaceButton());
        this.Hear<ToggleBottomPanelEvent>(OnToggleBottomPanel);
        if (GameManager.Instance.IsVeryFirst)
        {
            ButtonHome.Host.Active = false;
        }
    }

    /// <summary>Whoever drags the piece that waits below the button is told that another one floats, or will in a moment.</summary>
    private void AnswerDragOfNextPiece()
    {
        if (Input.Touches is not [{ IsDrag: true, Slip: var slip }, ..] || slip == Vector2.Zero || GameManager.Instance.GameBoard.GetComponent<UserInput>() is not { } hand)
        {
            return;
        }
        if (EventSystem.Pointer.Pressed == ButtonPlace.Host)
        {
            hand.Tap(null);
        }
        else if (TapThroughWindow.IsSomethingRising && ButtonPlace.Host.Rect!.Covers(EventSystem.Pointer.PressPosition))
        {
            new MoveOfMergedPiece(hand, null).Keep();
        }
    }

    private void HidePlaceButton()
    {
        m_isbuttonPlaceAvailable = false;
        Tweens.Kill(ANIMATION_SHOW_BUTTON);
        ButtonPlace.Host.Active = false;
    }

    /// <summary>The button comes when the board has shown the whole step, and not only the one before, and the drawer doesn't lie over its place.</summary>
    private void ShowPlaceButton()
    {
        if (!m_isbuttonPlaceAvailable || TapThroughWindow.IsSomethingRising || ButtonPlace.Host.Active || GameManager.Instance.IsShopOpened)
        {
            return;
        }
        ButtonPlace.Host.Active = true;
        m_placeButton.Begin();
        if (GameManager.Instance.GameBoard.Respawn is { ComingPieceType: var next and not PieceType.None })
        {
            NextPiece?.TexturePath = Piece.GetTextureOfType(next);
        }
        if (!Tweens.IsRunning(ANIMATION_SHOW_BUTTON) && ButtonPlace.GetComponent<CanvasGroup>() is { } group)
        {
            group.Alpha = 0;
            group.FadeTo(1, SecondsToShowPlaceButton).Id(ANIMATION_SHOW_BUTTON);
        }
    }

    /// <summary>A drawer that opened at the end would stand in its way, and below an open one nobody means them.</summary>
    private void ToggleButtons(bool isLevelOver)
    {
        m_isLevelOver = isLevelOver;
        ButtonHome.Interactable = ButtonOpenShop.Interactable = !isLevelOver && !GameManager.Instance.IsShopOpened;
    }

    private void OnOpenChestStart(OpenChestStartEvent e) => OnHideShop();

    private void OnToggleBottomPanel(ToggleBottomPanelEvent e) => ToggleGameplayElements(e.Enabled, e.IsAnimate);

    private void OnShopAnimationAction(ShopAnimationActionEvent e)
    {
        switch (e.Action)
        {
            case ShopAnimationAction.Showing:
                ToggleButtons(m_isLevelOver);
                FadeButtons(0, SecondsToHideButtons);
                break;
            case ShopAnimationAction.Hided:
                ToggleButtons(m_isLevelOver);
                FadeButtons(1, SecondsToShowButtons);
                if (GameManager.Instance.GameBoard.GetComponent<UserInput>() is { IsAnythingShown: false })
                {
                    ShowPlaceButton();
                }
                break;
        }
    }

    /// <summary>The drawer hides only a part of them in a wide window.</summary>
    private void FadeButtons(float alpha, float seconds)
    {
        foreach (Button button in (Button[])[ButtonHome, ButtonOpenShop])
        {
            button.GetComponent<CanvasGroup>()?.FadeTo(alpha, seconds);
        }
    }
}
