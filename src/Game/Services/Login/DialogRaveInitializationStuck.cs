namespace TavinWendle;

/// <summary>Tells that the social platform keeps the player waiting, and goes by itself once it is there.</summary>
public sealed class DialogRaveInitializationStuck : DialogGeneric2
{
    private const float CloseDelay = 1;

    private bool m_isClosed;
    private Canvas? m_canvas;
    private Camera? m_cameraBkp;

    [Required, Doc("The words.")] public Text MessageText { get; set; } = null!;
    [Required, Doc("Turns round and round.")] public SceneObject Loading { get; set; } = null!;

    /// <summary>Without the common packs there is nothing to show it with.</summary>
    public static void CreateAndShow()
    {
        if (VariantLoader.Instance is { IsCommonLoaded: false })
        {
            return;
        }
        DialogRaveInitializationStuck dialog =
            CreateCanvasAndCreateDialog("Dialogs/DialogRaveInitializationStuck").Find<DialogRaveInitializationStuck>()!;
        dialog.SetTitle(Translate("common.title.warning"));
        dialog.MessageText.Value = Translate("dlg.rave.stuck.message");
        dialog.GetCloseButton()?.Host.Active = InputController.Instance.InputEnabled;
        dialog.Loading.TurnBy(-360, 1).Ease(Ease.InOutQuad).Loops(Tween.Endless);
    }

    public override string CreateDialogNameForAnalytics(int startIndex, string dName) => "dialog_rave_stuck";

    public override void CloseDialog()
    {
        if (m_isClosed)
        {
            return;
        }
        m_isClosed = true;
        Later(CloseDelay, base.CloseDialog);
    }

    public override void UpdateOrderInCanvas(int order) => DialogCanvas.Order = short.MaxValue;

    // Whoever has pressed Play already sees the loading screen. It has a camera of its own, above everything.
    protected override void OnStarted()
    {
        this.Hear<RaveInitializedEvent>(OnRaveInitialized);
        if (SceneTransition.Instanse is { } loading)
        {
            m_canvas = loading.RootCanvas;
            m_cameraBkp = m_canvas.Camera;
            m_canvas.Camera = Camera.Main;
        }
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        m_canvas.OrNone()?.Camera = m_cameraBkp;
    }

    protected override void CompleteStartShowAnimationCallback()
    {
        base.CompleteStartShowAnimationCallback();
        if (SocialUtils.IsInitilized)
        {
            CloseDialog();
        }
    }

    private void OnRaveInitialized(RaveInitializedEvent initialized) => CloseDialog();
}
