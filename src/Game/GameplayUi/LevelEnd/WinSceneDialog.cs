namespace TavinWendle;

/// <summary>
/// What is left on the board bursts into coins. After a great win three people hold out their baskets, after others one of
/// them, in turn. They stay away if there are no coins.
/// </summary>
public class WinSceneDialog : PassingDialog
{
    private const string Template = "GameBoard/WinScene/WinScene";
    private const float SecondsUntilTap = 0.75f;
    private const float SecondsOfUsualRain = 1.3f;
    private const float SecondsToReadSum = 0.25f;
    private const float SecondsToFade = 0.4f;
    private const float SecondsBeforeNext = 0.15f;
    private const float SecondsBetweenSteps = 0.1f;

    private WinSceneHelper? m_winSceneHelper;
    private int m_caught;
    private bool m_allowClose;

    [Required, Doc("Moves the people.")]
    public Animator PeoplesAnimator { get; set; } = null!;

    [Required, Doc("Fades the people.")]
    public CanvasGroup CanvasGroup { get; set; } = null!;

    [Required, Doc("People with baskets.")]
    public List<SceneObject> Collectors { get; set; } = [];

    [Required, Doc("Comes with the first coin that has fallen.")]
    public SceneObject Purse { get; set; } = null!;

    [Required, Doc("Counts the coins.")]
    public Text Coins { get; set; } = null!;

    /// <summary>Reads it while the loading screen still stands.</summary>
    public static void PreloadWinSceneDialog() => ResourcesManager.Instance.Load<SceneObject>(Template);

    /// <summary>It comes in a moment, and shall be sharp from its beginning.</summary>
    public static void Expect() => Screen.Expect(LoadTemplate(Template));

    public static WinSceneDialog CreateAndShow() => CreateCanvasAndCreateDialog(Template).GetComponent<WinSceneDialog>()!;

    public static void CreateLevelCompletedDialog() => GameManager.Instance.CreateLevelCompletedDialog();

    public void ShowWinScene() => m_winSceneHelper = GameManager.Instance.ShowWinScene();

    /// <summary>The player has seen enough.</summary>
    public void OnClick()
    {
        if (!m_allowClose || IsLeaving)
        {
            return;
        }
        CanvasGroup.FadeTo(0, SecondsToFade);
        EndRain();
        CloseDialog();
    }

    public void SetIdleState() => PeoplesAnimator.SetTrigger("Idle");

    protected override void OnStarted()
    {
        this.Hear<WinSceneAllCoinsCollectedEvent>(OnAllCoinsCollected);
        this.Hear<WinSceneCoinCollectedEvent>(OnCoinCollected);
        Later(SecondsUntilTap, () =>
        {
            m_allowClose = true;
            if (Haste.IsToEnd)
            {
                OnClick();
            }
        });
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        m_winSceneHelper?.ForceRemoveListener();
    }

    protected override void StartShowСertainAnimation()
    {
        Host.Name = WinSceneHelper.NameOfScene;
        if (!GameManager.Instance.IsGreatWin)
        {
            SendOneCollector();
            Later(SecondsOfUsualRain, EndRain);
        }
        Tweens.Sequence()
            .Delay(SecondsBetweenSteps)
            .Then(ShowWinScene)
            .Delay(SecondsBetweenSteps)
            .Then(() => MovePeople("Show"))
            .OnEnd(CompleteStartShowAnimationCallback);
    }

    protected override void StartHideСertainAnimation()
    {
        MovePeople("Hide");
        Later(SecondsBeforeNext, () =>
        {
            Purse.Active = false;
            CreateLevelCompletedDialog();
            CompleteEndHideAnimationCallback();
        });
    }

    private void MovePeople(string trigger)
    {
        if (m_winSceneHelper is { HasPrizes: true })
        {
            PeoplesAnimator.SetTrigger(trigger);
        }
    }

    private void SendOneCollector()
    {
        WinLook.ShowOne(Collectors);
        WinLook.Choose(Collectors).LocalPosition = default;
    }

    private void EndRain()
    {
        EventDispatcher.Instance.Raise(new WinSceneCoinHideEvent());
        m_winSceneHelper?.ForceRemoveListener();
    }

    private void OnCoinCollected(WinSceneCoinCollectedEvent e)
    {
        if (e.Currency == CurrencyType.Coin)
        {
            Count(m_caught + 1);
        }
    }

    /// <summary>Whatever is still in the air counts too.</summary>
    private void OnAllCoinsCollected(WinSceneAllCoinsCollectedEvent e)
    {
        Count(int.MaxValue);
        Later(Purse.Active ? SecondsToReadSum : 0, CloseDialog);
    }

    private void Count(int caught)
    {
        if (m_winSceneHelper is { Coins: > 0 and var all })
        {
            m_caught = Math.Min(caught, all);
            Purse.Active = true;
            Coins.Value = $"+{GameManager.Instance.CoinsOfWin * m_caught / all}";
        }
    }
}
