/*
 * Offers a way on after a bomb has gone off, for nothing when the player has a Saw piece and for
 * coins otherwise. Decoration hides the shopkeeper's words while the board still moves; OnFrame
 * then looks at the board about twice a second and calls UpdateView when it is quiet. UpdateView
 * writes the texts and sets m_isFree, and OnClick goes by that field. Both ways meet in
 * SuccessPurchaseByCoin, which closes the shop, defuses the bombs and raises ReviveEvent.
 */
namespace TavinWendle;

/// <summary>A time bomb went off. Lightning still helps: the player's own for nothing, or one for coins.</summary>
public sealed class DialogShopBombDetonation : DialogShopScrollItemBase
{
    private const float SecondsBetweenChecks = 0.5f;
    /// <summary>
    /// The 51st check ends the waiting even if the board still moves: at a little over 0.5 seconds
    /// each, the words come after roughly 26 seconds at the latest.
    /// </summary>
    private const int MostChecks = 50;
    private const float FadeSeconds = 0.5f;

    private bool m_isFree;
    private bool m_isDecorationCalled;
    private bool m_isPerformingAnimations;
    private float m_time;
    private int m_checkCount;

    [Required, Doc("The words of the shopkeeper; they wait until the board is quiet.")] public CanvasGroup BubbleCanvasGroup { get; set; } = null!;
    [Required, Doc("What they stand on.")] public CanvasGroup BubbleBackCanvasGroup { get; set; } = null!;
    [Doc("What has happened.")] public Text? SecondTitle { get; set; }
    [Required, Doc("What helps.")] public Text Message { get; set; } = null!;
    [Required, Doc("What it costs.")] public Text Price { get; set; } = null!;
    [Required, Doc("The words on the button.")] public Text AplayLabel { get; set; } = null!;
    [Required, Doc("Shown when the player has what helps.")] public SceneObject IconFree { get; set; } = null!;
    [Required, Doc("Shown when it costs coins.")] public SceneObject IconBuy { get; set; } = null!;

    private static GameBoard Board => GameManager.Instance.GameBoard;

    /// <summary>
    /// Without a renderer this is false, so the words appear at once instead of waiting for a view
    /// that isn't there.
    /// </summary>
    private static bool IsBoardMoving => GameManager.Instance.GameBoardRenderer.OrNone() is { } view
        && (view.IsPendingAnimations || view.AnimationQueue.Count > 0 || view.CurrentlyPlaingAnimationsCount > 0);

    public override void Decoration()
    {
        m_isPerformingAnimations = IsBoardMoving;
        if (m_isPerformingAnimations)
        {
            BubbleCanvasGroup.Alpha = BubbleBackCanvasGroup.Alpha = 0;
        }
        else
        {
            UpdateView();
        }
        base.Decoration();
        m_isDecorationCalled = true;
    }

    public void UpdateView()
    {
        foreach (CanvasGroup group in (CanvasGroup[])[BubbleCanvasGroup, BubbleBackCanvasGroup])
        {
            // Groups that Decoration has hidden stand at 0 and fade in; one that is visible
            // already is left alone and doesn't fade again.
            if (group.Alpha < 0.5f)
            {
                group.FadeTo(1, FadeSeconds);
            }
        }
        // A Saw counts whether it lies in the respawn place or in an inventory slot with at least
        // one available. The answer is kept for the click, so what is charged agrees with what was
        // shown.
        m_isFree = Board.Respawn?.GetContainedPieceType() == PieceType.Saw
            || Board.GetInventoryItems(PieceType.Saw).Exists(static slot => slot.AvailableCount > 0);
        // The translation must hold two lines: the first says what helps, the second is the price
        // text with {0}. With one line, reading lines[1] would throw.
        string[] lines = Translate("bombDetonation.dialog.message").Split('\n');
        Message.Value = lines[0];
        SecondTitle?.Value = Translate("bombDetonation.dialog.title");
        if (m_isFree)
        {
            Price.Value = lines[1].Replace("{0}", "", StringComparison.Ordinal);
        }
        else
        {
            CoinPrice.Show(Price, GameData.Instanse.InstantBombPrice, lines[1]);
        }
        AplayLabel.Value = Translate("outOfMoves.dialog.button");
        IconFree.Active = m_isFree;
        IconBuy.Active = !m_isFree;
    }

    public override void OnClick()
    {
        // The free way returns before the base click, so it plays the click sound itself.
        if (m_isFree)
        {
            GameSoundManager.PlayButtonClickEffect();
            SuccessPurchaseByCoin();
            return;
        }
        if (!IsButtonLock)
        {
            DialogShopWantGroup.Type = ShopType.BombDetonation;
            BuyForCoin(GameData.Instanse.InstantBombPrice, SuccessPurchaseByCoin, true, "dlg_bomb_detonation", ShopGoods.NameOf(new Price(CurrencyType.VazaSaw, 1)));
        }
        base.OnClick();
    }

    /// <summary>The coins buy exactly the one flash that is then used.</summary>
    public void SuccessPurchaseByCoin()
    {
        if (!m_isFree)
        {
            Config.UserManager.Instance.SetValue(UMFields.Balance(CurrencyType.VazaSaw), 1);
        }
        CloseAnd(ShopType.BombDetonation, static () =>
        {
            Board.DefuseBombs();
            EventDispatcher.Instance.Raise(new ReviveEvent());
        });
    }

    protected override void OnFrame()
    {
        if (!m_isDecorationCalled || !m_isPerformingAnimations)
        {
            return;
        }
        m_time += Clock.Step;
        if (m_time <= SecondsBetweenChecks)
        {
            return;
        }
        m_time = 0;
        m_checkCount++;
        // Moving and within the limit means another wait; once this turns false, OnFrame returns
        // early from then on and UpdateView isn't called from here again.
        m_isPerformingAnimations = IsBoardMoving && m_checkCount <= MostChecks;
        if (!m_isPerformingAnimations)
        {
            UpdateView();
        }
    }
}
