namespace TavinWendle;

/// <summary>
/// What all dialogs have: a canvas of their own, a title, a row of buttons, a way to close them, and the slide from above
/// the screen and back.
/// </summary>
public abstract partial class DialogGeneric2 : DialogBase
{
    private const string CanvasTemplate = "Dialogs/Dialogs_v_2.0/CanvasDialog";
    private const int START_SORTING_ORDER = 20;
    private const int OrdersOfOneDialog = 100;

    private Action? m_callbackOnButtonClose;

    [Doc("The title.")]
    public SceneObject? Title { get; set; }

    [Doc("The row into which buttons are put.")]
    public SceneObject? ButtonsPanel { get; set; }

    [Doc("Seconds between the beginning of the show and that of the slide.")]
    public float DelayCallShowAnimationFunc { get; set; }

    [Doc("Closes the dialog.")]
    public Button? CloseButton { get; set; }

    [Doc("Template of the buttons that are added.")]
    public SceneObject? Button { get; set; }

    [Doc("Template of the toggles that are added.")]
    public SceneObject? Toggle { get; set; }

    [Doc("Plays the slides. Without a word the one on the dialog or inside it.")]
    public DialogGenericStandartAnimations? StandartAnimations { get; set; }

    public Canvas DialogCanvas { get; private set; } = null!;

    /// <summary>What the dialog was made with.</summary>
    public object? InitialParams { get; private set; }

    /// <summary>While it slides it can't be touched: a click there would act, and the dialog would stay.</summary>
    protected virtual bool IsOpenToPointer => CurrentDialogState == DialogState.Displayed;

    public static float GetScreenHeight() => Camera.Main.Size * 2.1f;

    /// <summary>Makes a dialog from its template and puts it on the stack. If nothing else moves, it begins to show.</summary>
    public static SceneObject CreateCanvasAndCreateDialog(string path, object? initialParams = null)
    {
        SceneObject canvas = LoadTemplate(CanvasTemplate).Copy();
        try
        {
            SceneObject thing = LoadTemplate(path).Copy(canvas);
            DialogGeneric2 dialog = thing.GetComponent<DialogGeneric2>()
                ?? throw new InvalidOperationException($"DialogGeneric2::CreateCanvasAndCreateDialog() - dialogGo not contain DialogGeneric2 component: {path}");
            dialog.DialogCanvas = canvas.GetComponent<Canvas>()
                ?? throw new InvalidOperationException("DialogGeneric2::CreateCanvasAndCreateDialog() - canvasGo not contain Canvas component");
            dialog.InitialParams = initialParams;
            dialog.UpdateStartPosition();
            thing.IsHidden = true;
            Screen.Expect(thing);
            DialogsController.Instance.AddDialogToStack(dialog);
            return thing;
        }
        catch
        {
            canvas.Destroy();
            throw;
        }
    }

    public virtual Button? GetCloseButton() => CloseButton;

    public void SetTitle(string text) => Title!.GetComponent<IText>()!.Value = text;

    public void SetCallbackOnCloseButton(Action? callback) => m_callbackOnButtonClose = callback;

    /// <summary>What isn't part of the interface follows its canvas.</summary>
    public override void UpdateOrderInCanvas(int order)
    {
        DialogCanvas.Order = order * OrdersOfOneDialog + START_SORTING_ORDER;
        foreach (SortingLayerOffsetRootCanvas sorted in Host.FindAll<SortingLayerOffsetRootCanvas>(inactive: true))
        {
            sorted.Process();
        }
    }

    public override void UpdateStartPosition() => Slides("UpdateStartPosition").UpdateStartPosition();

    public override void StartShowAnimation()
    {
        base.StartShowAnimation();
        Later(DelayCallShowAnimationFunc, Enter);
    }

    public override void StartHideAnimation()
    {
        base.StartHideAnimation();
        StartHideСertainAnimation();
    }

    /// <summary>The close button and the back key.</summary>
    public override void OnButtonClose()
    {
        GameSoundManager.PlayButtonClickEffect();
        CloseDialog();
        ActionAfterClosedDialogOnButton();
    }

    /// <summary>What buttons do by themselves.</summary>
    public void OnCloseDialog() => CloseDialog();

    protected override void OnCreated()
    {
        StandartAnimations ??= Host.Find<DialogGenericStandartAnimations>(inactive: true);
        base.OnCreated();
    }

    /// <summary>Whoever was asked to leave on his way in turns round here.</summary>
    protected virtual void CompleteStartShowAnimationCallback()
    {
        bool isAskedToLeave = CurrentDialogState == DialogState.StartHideAnimationWaiting;
        CurrentDialogState = DialogState.EndShowAnimation;
        // The next dialog has its turn within that call, and whoever hears of it may send this one away.
        isAskedToLeave |= CurrentDialogState == DialogState.StartHideAnimationWaiting;
        CurrentDialogState = DialogState.Displayed;
        if (isAskedToLeave)
        {
            DialogsController.Instance.CloseDialog(this);
        }
    }

    protected virtual void CompleteEndHideAnimationCallback()
    {
        EndLight();
        CurrentDialogState = DialogState.EndHideAnimation;
    }

    protected virtual void StartHideСertainAnimation()
    {
        DialogGenericStandartAnimations slides = Slides("StartHideСertainAnimation");
        slides.SetOnCompleteCallback(CompleteEndHideAnimationCallback);
        slides.StartHideAnimation();
    }

    protected virtual void StartShowСertainAnimation()
    {
        DialogGenericStandartAnimations slides = Slides("StartShowСertainAnimation");
        slides.SetOnCompleteCallback(CompleteStartShowAnimationCallback);
        slides.StartShowAnimation();
    }

    /// <summary>The way in begins, and only from here on is anything of the dialog to be seen.</summary>
    protected void Enter()
    {
        Host.IsHidden = false;
        StartShowСertainAnimation();
    }

    protected virtual void ActionAfterClosedDialogOnButton() => m_callbackOnButtonClose?.Invoke();

    private protected override void OnStateSet(DialogState state) =>
        (Host.GetComponent<CanvasGroup>() ?? Host.Add<CanvasGroup>()).TakesPointer = IsOpenToPointer;

    protected static SceneObject LoadTemplate(string path) => ResourcesManager.Instance.Load<SceneObject>(path)
        ?? throw new InvalidOperationException($"there is no template \"{path}\"");

    private DialogGenericStandartAnimations Slides(string operation)
    {
        Log.Check(StandartAnimations is not null, $"DialogGeneric2::{operation}() - m_standartAnimations = null, class name : {GetType().Name}");
        return StandartAnimations ?? throw new InvalidOperationException($"{GetType().Name} has nothing that slides it");
    }
}
