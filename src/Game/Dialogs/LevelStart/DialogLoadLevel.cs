/*
 * Prepares the dialog while it is hidden and lets it come only when the chosen stage's board is
 * built. The caller takes it from CreateAndShow and calls SetLevel at once, because OnStarted
 * reads the level for the title and the stage count. The first OnFrame runs Initialize, which
 * makes the tabs and shows the stage; until that has succeeded, StartShowAnimation only sets up
 * another try. Input is held from CreateAndShow until the show animation has ended or GiveUp has
 * run.
 */
namespace TavinWendle;

/// <summary>
/// Stands between the map and a level: its stages, each with a small living board, its goals and its reward.
/// </summary>
public partial class DialogLoadLevel : DialogGeneric2
{
    private const float SecondsBetweenTries = 0.05f;

    // One place for each stage; stages count from 1.
    private const int Places = 4;

    private readonly DialogLoadLevelStageTab?[] m_tabs = new DialogLoadLevelStageTab?[Places];
    private DialogLoadLevelSocialPanel? m_socialPanel;
    private string m_level = "";
    private int m_currentStage;
    private int m_stagesCount;
    private bool m_isStagesUnlocked;
    /// <summary>
    /// Set before Initialize runs, while m_isDlgLoaded is set only at its end. After a failure the
    /// two differ, and StartShowAnimation doesn't get past its check.
    /// </summary>
    private bool m_isInitialized;
    private bool m_isDlgLoaded;
    private bool m_isWaitingToShow;
    private bool m_isLevelLoading;
    private bool m_isTutorialDue;

    [Doc("What pulses once the dialog stands.")] public List<LevelStartAnimationTarget> AnimTargets { get; set; } = [];
    [Required, Doc("Holds the boards.")] public SceneObject PreviewHostAnchor { get; set; } = null!;
    [Required, Doc("Holds the tabs of the stages.")] public SceneObject StagesTabsHost { get; set; } = null!;
    [Required, Doc("Holds the goals.")] public SceneObject TargetHostAnchor { get; set; } = null!;
    [Required, Doc("Holds the rewards.")] public SceneObject RewardHostAnchor { get; set; } = null!;
    [Required, Doc("The panel, as high as it is with the login offer.")] public UiRect DialogPanel { get; set; } = null!;
    [Required, Doc("Holds the login offer.")] public SceneObject SocialPanelHost { get; set; } = null!;

    [Doc("One line about the chosen stage.")] public Text? StageSign { get; set; }

    /// <summary>Somebody who keeps the player from this level.</summary>
    public TextBoberDef? BoberBlocker { get; set; }

    public string Level => m_level;

    /// <summary>
    /// After SetLevel(level, 3) with the stages still locked this gives 1, so board, goals and the
    /// start of the level all fall back to the first stage.
    /// </summary>
    public int Stage => m_isStagesUnlocked ? m_currentStage : 1;

    /// <summary>The board of the chosen stage.</summary>
    public SceneObject? Preview => m_preview[Stage];

    /// <summary>Shows the goals of the chosen stage.</summary>
    public SceneObject? TargetScorePanel => m_targetHost[Stage];

    /// <summary>The goals of the chosen stage. The game manager knows only those of the stage that was built last.</summary>
    public List<Mission> Goals => m_goals[Stage];

    private static LevelsControllerEngine Levels => LevelsController.Instance;

    /// <summary>The level is set right after this.</summary>
    public static DialogLoadLevel CreateAndShow()
    {
        DialogLoadLevel dialog = CreateCanvasAndCreateDialog("Dialogs/DialogLoadLevel/DialogLoadLevel").Find<DialogLoadLevel>()!;
        dialog.HoldInput(true);
        return dialog;
    }

    public DialogLoadLevel SetLevel(string level, int stage)
    {
        m_isStagesUnlocked = Levels.IsStageCompleted(LevelsController.STAGES_UNLOCK_LEVEL, 1);
        m_level = level;
        m_currentStage = stage;
        return this;
    }

    /// <summary>The boards must stand before the dialog comes.</summary>
    public override void StartShowAnimation()
    {
        if (m_isDlgLoaded)
        {
            CurrentDialogState = DialogState.StartShowAnimation;
            GameSoundManager.PlayUIDialoguesEffect(GetType(), true);
            SendAnalyticsShowed();
            FixLayers(Preview!);
            Enter();
        }
        else if (!m_isWaitingToShow)
        {
            // One timer at a time: further calls during the 0.05 seconds do nothing. The flag is
            // cleared before UpdateDialogsState, so that a call coming from there can set the next
            // try.
            m_isWaitingToShow = true;
            Later(SecondsBetweenTries, () =>
            {
                // Somebody may have closed it meanwhile, or another dialog moves.
                m_isWaitingToShow = false;
                DialogsController.Instance.UpdateDialogsState();
            });
        }
    }

    public override void CloseDialog()
    {
        base.CloseDialog();
        // There is no panel to hide if the player was logged in, or if the dialog closes before
        // its show animation has ended.
        m_socialPanel.OrNone()?.HideAnimated(null);
    }

    /// <summary>
    /// OnClickLoadLevel starts no level while this flag is set, so a dialog that is enabled again
    /// needs it cleared.
    /// </summary>
    protected override void OnEnabled() => m_isLevelLoading = false;

    protected override void OnStarted()
    {
        SetTitle(LevelUtils.GetUserFriendlyLevelName(m_level, 0));
        m_stagesCount = Levels.GetLevelById(m_level)!.StagesCount;
        CreatePreviewHosts();
    }

    protected override void OnFrame()
    {
        FollowEarlyPress();
        if (m_isInitialized)
        {
            return;
        }
        // Set before the try, so that a level that fails gives one error and not one in each
        // frame.
        m_isInitialized = true;
        try
        {
            Initialize();
        }
        catch (Exception error)
        {
            GiveUp(error);
        }
    }

    protected override void CompleteStartShowAnimationCallback()
    {
        base.CompleteStartShowAnimationCallback();
        HoldInput(false);
        PulseTargets();
    }

    protected virtual void BulbAnimation(LevelStartAnimationTarget target)
    {
        Vector3 scale = target.Host.Scale;
        InTurn()
            .Then(target.Host.ScaleTo(1.08f, 0.2f).Ease(Ease.OutBack))
            .Then(target.Host.ScaleTo(scale, 2 / 15f).Ease(Ease.Linear));
    }

    private void Initialize()
    {
        // The order counts: the number is corrected first, then PrepareShowActions may move it to
        // 1 for the tutorial, and only then do the tabs and ShowStage use it.
        m_currentStage = Stage;
        PrepareShowActions();
        SceneObject tab = ResourcesManager.Instance.Load<SceneObject>("Dialogs/DialogLoadLevel/DialogLoadLevelStageTab")!;
        for (int stage = 1; stage <= m_stagesCount; stage++)
        {
            m_tabs[stage] = tab.Copy(StagesTabsHost).GetComponent<DialogLoadLevelStageTab>()!;
            m_tabs[stage]!.Init(this, m_level, stage, stage == m_currentStage);
        }
        ShowStage(m_currentStage);
        m_isDlgLoaded = true;
    }

    // A level that can't be read must not leave the player locked behind a dialog that never comes.
    private void GiveUp(Exception error)
    {
        Log.Warning($"level {m_level} can't be shown: {error}");
        HoldInput(false);
        // Called directly, without a hide animation, since the dialog has not come into view.
        CompleteEndHideAnimationCallback();
        StandardDialogsFactory.ShowError(Translate("load.level.dialog.error"));
    }

    /// <summary>The tutorial of the stages comes once, on the first map.</summary>
    private void PrepareShowActions()
    {
        // In any other scene the tutorial is marked as completed even if it was not shown, which
        // also closes the branch below.
        if (ScenesManager.Instance.GetCurrentMapScene() is not (Scenes.Unknown or Scenes.MapEngland))
        {
            Config.UserManager.Instance.SetValue(UMFields.IS_TUTORIAL_STAGE_COMPLETED, true);
        }
        else if (m_isStagesUnlocked && m_currentStage == 2 && !Config.UserManager.Instance.GetValue(UMFields.IS_TUTORIAL_STAGE_COMPLETED))
        {
            m_isTutorialDue = true;
            // It leads from there to the second one.
            m_currentStage = 1;
        }
        if (SocialUtils.IsLoggedInSocial)
        {
            // No login offer will be made, so the panel gives up the height that was kept for it.
            DialogPanel.Size -= new Vector2(0, SocialPanelHost.Rect!.Size.Y);
        }
        // The tutorial needs the tab of stage 2, which Initialize makes only after this method; by
        // the end of the animation it exists.
        SetCallbackOnEvent(DialogState.EndShowAnimation, () =>
        {
            if (m_isTutorialDue)
            {
                _ = new TutorialStage(Host, m_tabs[2]!.Host, RewardHostAnchor);
            }
            if (!SocialUtils.IsLoggedInSocial)
            {
                m_socialPanel = DialogLoadLevelSocialPanel.CreateAndShow(SocialPanelHost);
            }
        });
    }

    /// <summary>
    /// Neighbours with the same Index pulse together, and each further group starts 0.15 seconds
    /// later: indexes 0, 0, 1, 3 start after 0, 0, 0.15 and 0.3 seconds. Only neighbours are
    /// compared, so equal indexes have to stand side by side in the list.
    /// </summary>
    private void PulseTargets()
    {
        int group = 0;
        for (int i = 0; i < AnimTargets.Count; i++)
        {
            if (i > 0 && AnimTargets[i].Index != AnimTargets[i - 1].Index)
            {
                group++;
            }
            // The lambda needs its own variable: it runs later, when i has already moved on.
            LevelStartAnimationTarget target = AnimTargets[i];
            Later(group * 0.15f, () => BulbAnimation(target));
        }
    }
}
