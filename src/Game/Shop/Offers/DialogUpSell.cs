/*
 * Offers moves for coins on a canvas of its own before the sheriff attacks. The caller sets the
 * words and callbacks and then calls Show; OnStarted puts the parts out of sight, and Rise brings
 * them in. Both buttons meet in OnClick, which either declines or pays, and Hide plays the way out
 * and destroys the canvas. Show raises the lock for the rest of the screen, and Hide lifts it.
 */
namespace TavinWendle;

/// <summary>Before the sheriff attacks, somebody offers more moves for coins. It lies over the board, and belongs to no stack.</summary>
public sealed class DialogUpSell : Component
{
    private const string Template = "UI/Sheriff";
    private const float OutY = -300;
    private const float BackAlpha = 155 / 255f;
    private const float SecondsOfStep = 0.5f;

    /// <summary>
    /// The resting heights of the pictures, by the same index as Imgs. OnStarted fills it, Rise
    /// reads it.
    /// </summary>
    private readonly List<float> m_position = [];
    private Action? m_onBuy;
    private Action? m_onClose;
    private bool m_isButtonLock;
    private TutorialSheriff? m_lesson;

    [Required, Doc("The plate of the title.")] public Image TitleBack { get; set; } = null!;
    [Required, Doc("Darkens the board.")] public Image Back { get; set; } = null!;
    [Required, Doc("What happens.")] public Text Title { get; set; } = null!;
    [Required, Doc("The words of the button that declines.")] public Text BtnNo { get; set; } = null!;
    [Required, Doc("The words of the button that buys.")] public Text BtnBuy { get; set; } = null!;
    [Required, Doc("What the moves cost.")] public Text BtnCoins { get; set; } = null!;
    [Doc("Pictures that rise one after the other.")] public List<UiRect> Imgs { get; set; } = [];
    [Doc("The buttons.")] public List<UiRect> Btns { get; set; } = [];

    /// <summary>How often it was shown in this level.</summary>
    public int CountShowed { get; set; }

    /// <summary>
    /// Nothing is seen until Show is called, because OnStarted leaves the parts clear, shrunk or
    /// below.
    /// </summary>
    public static DialogUpSell CreateAndShow() => ResourcesManager.Instance.Load<SceneObject>(Template)!.Copy().Find<DialogUpSell>()!;

    public DialogUpSell SetMovesCount(int count)
    {
        // Changes the words alone; the moves come from the buy callback. The same words name the
        // goods in the purchase, so set them before a press.
        BtnBuy.Value = ShopGoods.NameOfMoves(count);
        return this;
    }

    public DialogUpSell AddOnCloseCallbac(Action onClose)
    {
        m_onClose = onClose;
        return this;
    }

    public DialogUpSell AddOnBuyCallbac(Action onBuy)
    {
        m_onBuy = onBuy;
        return this;
    }

    public void Show()
    {
        GameSoundManager.PlayUIDialoguesEffect(GetType(), true);
        this.Hear<ShopButtonUnlock>(_ => m_isButtonLock = false);
        Title.Value = Translate("dialog.upSell.title");
        BtnNo.Value = Translate("dialog.upSell.button.cancel");
        BtnCoins.Value = $"{GameData.Instanse.InstantSherifMovesPrice}";
        EventDispatcher.Instance.Raise(new SheriffButtonLock { IsLock = true });
        // The places are known from the first frame on.
        Later(0, Rise);
    }

    /// <summary>Both buttons call it; their names decide.</summary>
    public void OnClickNo() => OnClick(Btns.Find(static button => button.Host.Name == "ButtonNo")!.Host);

    public void OnClickBuy() => OnClick(Btns.Find(static button => button.Host.Name == "ButtonBuy")!.Host);

    public void OnClick(SceneObject button)
    {
        GameSoundManager.PlayButtonClickEffect();
        if (m_isButtonLock)
        {
            return;
        }
        // Holds back further presses while the purchase runs. ShopButtonUnlock lifts it, so after
        // a failed purchase the player can try again or decline.
        m_isButtonLock = true;
        // Every other name counts as the button that buys.
        if (button.Name == "ButtonNo")
        {
            m_onClose?.Invoke();
            Hide();
            AnalyticsEvents.SendClickButton("sheriff_attack_not_afraid");
            m_lesson?.CreateSheriffBoberForStep2(CountShowed);
            return;
        }
        DialogShopWantGroup.Type = ShopType.All;
        // The offer stays on the screen until the coins are paid; without payment neither the
        // callback nor Hide runs here.
        PurchaseService.Instance.PurchaseForGold(GameData.Instanse.InstantSherifMovesPrice, () =>
        {
            m_onBuy?.Invoke();
            AnalyticsEvents.SendClickButton("sheriff_attack_buy_smoke");
            Hide();
        }, true, "upsell", BtnBuy.Value);
    }

    public void Hide()
    {
        GameSoundManager.PlayUIDialoguesEffect(GetType(), false);
        foreach (UiRect button in Btns)
        {
            button.Host.ScaleTo(0, SecondsOfStep).Ease(Ease.InBack);
        }
        // The buttons shrink for half a second; then the screen is unlocked, and the pictures sink
        // while the back fades for another half.
        Later(SecondsOfStep, () =>
        {
            EventDispatcher.Instance.Raise(new SheriffButtonLock { IsLock = false });
            Back.FadeTo(0, SecondsOfStep);
            foreach (UiRect picture in Imgs)
            {
                MoveY(picture, OutY).Ease(Ease.InBack);
            }
        });
        // At one second, when those last tweens end. Earlier would cut them off.
        Later(SecondsOfStep * 2, () => Top.Destroy());
    }

    protected override void OnStarted()
    {
        // Null without a tutorial or during another one; then declining leads to no further step.
        m_lesson = GameManager.Instance.TutorialController?.GetCurrentTutorial() as TutorialSheriff;
        foreach (UiRect picture in Imgs)
        {
            // The height must be read before the next line moves the picture out.
            m_position.Add(picture.Host.LocalPosition.Y);
            picture.Host.LocalPosition = new Vector3(picture.Host.LocalPosition.X, OutY, 0);
        }
        foreach (SceneObject small in Btns.Select(static button => button.Host).Append(TitleBack.Host))
        {
            small.Scale = Vector3.Zero;
        }
        Title.Alpha = TitleBack.Alpha = Back.Alpha = 0;
    }

    /// <summary>
    /// The canvas goes with the dialog; destroying Host alone would leave it behind.
    /// </summary>
    private SceneObject Top => Host.FindParent<Canvas>()?.Host ?? Host;

    private static Tween MoveY(UiRect picture, float y) =>
        picture.Host.MoveLocalTo(new Vector3(0, y, 0), SecondsOfStep, Axes.Y);

    private void Rise()
    {
        Back.FadeTo(BackAlpha, 1.25f);
        Sequence all = Tweens.Sequence(this);
        // Three pictures start at 0, 0.1 and 0.2 seconds. The buttons follow at 0.2 + 0.5 = 0.7,
        // when the last picture has arrived.
        for (int i = 0; i < Imgs.Count; i++)
        {
            all.At(i * 0.1f, MoveY(Imgs[i], m_position[i]).Ease(Ease.OutBack));
        }
        foreach (UiRect button in Btns)
        {
            all.At((Imgs.Count - 1) * 0.1f + SecondsOfStep, button.Host.ScaleTo(1, SecondsOfStep).Ease(Ease.OutBack));
        }
        // The pause counts from the start of the title's half-second growth, so it stands in full
        // for about a second.
        all.Then(() => ShowTitle(1)).Delay(1.5f).Then(() => ShowTitle(0));
    }

    /// <summary>
    /// One number is both scale and alpha: 1 shows the title, 0 takes it away.
    /// </summary>
    private void ShowTitle(float size)
    {
        TitleBack.Host.ScaleTo(size, SecondsOfStep).Ease(size > 0 ? Ease.OutBack : Ease.OutQuad);
        TitleBack.FadeTo(size, SecondsOfStep);
        Title.FadeTo(size, SecondsOfStep);
    }
}
