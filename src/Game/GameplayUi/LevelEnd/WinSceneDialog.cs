/*
 * Runs the coin scene between the congratulation and the level-completed dialog. The show sequence
 * starts the rain through GameManager, keeps the helper that conducts it, and then brings the
 * people in. The scene leaves when the helper reports that the rain is over, or when the player
 * taps; both end in CloseDialog, which works only once. The hide step then creates the
 * level-completed dialog.
 */
namespace TavinWendle;

/// <summary>What is left on the board bursts into coins, and three people hold out their baskets.</summary>
public class WinSceneDialog : PassingDialog
{
    private const string Template = "GameBoard/WinScene/WinScene";
    private const float SecondsUntilTap = 0.75f;
    private const float SecondsToFade = 0.4f;
    private const float SecondsBeforeNext = 0.15f;
    private const float SecondsBetweenSteps = 0.1f;

    private readonly Sight m_wayOut = Sight.ToCome;
    private WinSceneHelper? m_winSceneHelper;

    [Required, Doc("Moves the people.")]
    public Animator PeoplesAnimator { get; set; } = null!;

    [Required, Doc("Fades the people.")]
    public CanvasGroup CanvasGroup { get; set; } = null!;

    /// <summary>Reads it while the loading screen still stands.</summary>
    public static void PreloadWinSceneDialog() => ResourcesManager.Instance.Load<SceneObject>(Template);

    /// <summary>The rain of coins comes in a moment, and shall be sharp from its beginning.</summary>
    public static void Expect() => Screen.Expect(LoadTemplate(Template));

    public static WinSceneDialog CreateAndShow() => CreateCanvasAndCreateDialog(Template).GetComponent<WinSceneDialog>()!;

    public static void CreateLevelCompletedDialog() => GameManager.Instance.CreateLevelCompletedDialog();

    public void ShowWinScene() => m_winSceneHelper = GameManager.Instance.ShowWinScene();

    /// <summary>The player has seen enough.</summary>
    public void OnClick()
    {
        // The way out begins only 0.75 seconds after the start, so a tap meant for the
        // congratulation does not end the rain at once.
        if (!m_wayOut.WasSeen(0) || IsLeaving)
        {
            Input.RefuseClick();
            return;
        }
        CanvasGroup.FadeTo(0, SecondsToFade);
        EventDispatcher.Instance.Raise(new WinSceneCoinHideEvent());
        // The helper's closing event leads to CloseDialog as well. The direct call below is for a
        // tap that finds no rain started; a repeated call does nothing.
        m_winSceneHelper?.ForceRemoveListener();
        CloseDialog();
    }

    public void SetIdleState() => PeoplesAnimator.SetTrigger("Idle");

    protected override void OnStarted()
    {
        this.Hear<WinSceneAllCoinsCollectedEvent>(OnAllCoinsCollected);
        Later(SecondsUntilTap, m_wayOut.Begin);
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        // Covers a scene destroyed in the middle of the rain, whose helper would otherwise stay
        // subscribed. After a normal end the helper ignores it.
        m_winSceneHelper?.ForceRemoveListener();
    }

    protected override void StartShowСertainAnimation()
    {
        // Must come before ShowWinScene: the helper finds this object by that name and puts its
        // emitters under it.
        Host.Name = WinSceneHelper.NameOfScene;
        Tweens.Sequence()
            .Delay(SecondsBetweenSteps)
            .Then(ShowWinScene)
            .Delay(SecondsBetweenSteps)
            .Then(() => PeoplesAnimator.SetTrigger("Show"))
            .OnEnd(CompleteStartShowAnimationCallback);
    }

    protected override void StartHideСertainAnimation()
    {
        PeoplesAnimator.SetTrigger("Hide");
        Later(SecondsBeforeNext, () =>
        {
            CreateLevelCompletedDialog();
            CompleteEndHideAnimationCallback();
        });
    }

    private void OnAllCoinsCollected(WinSceneAllCoinsCollectedEvent e) => CloseDialog();
}
