namespace TavinWendle;

/// <summary>Introduces the piggy bank: the view moves to it, the rest goes dark, and a tap on it opens the dialog.</summary>
public sealed class TutorialPiggyBankIntro : Component
{
    private const float ZoomSeconds = 1.5f;
    private const float LargestZoom = 300;
    private const float RegionBelowArrow = 40;
    private const float SecondsToHideArrow = 0.7f;

    private IDisposable? m_input;
    private IDisposable? m_interface;
    private MapBlockerRegion? blocker;
    private TutorialArrow? m_tutorialArrow;

    [Required, Doc("The view moves there, and the arrow points at it.")] public SceneObject ArrowPoint { get; set; } = null!;
    [Required, Doc("Darkens the map around the piggy.")] public SceneObject BlockerPrefab { get; set; } = null!;

    public void Create()
    {
        m_input = this.HoldInput();
        // Nothing of it would answer now.
        EventDispatcher.Instance.Raise(new MapTopPanelToggleEvent { isShow = false, Who = this, Animated = true });
        m_interface = this.UntilGone(() => EventDispatcher.Instance.Raise(new MapTopPanelToggleEvent { isShow = true, Who = this, Animated = true }));
        Tweens.Sequence().Then(() =>
        {
            LeadView();
            blocker?.FadeTo(ZoomSeconds);
        });
        CreateBlocker();
        ShowArrow();
    }

    public void CreateBlocker()
    {
        SceneObject made = BlockerPrefab.Copy(Host);
        made.LocalPosition = Vector3.Zero;
        made.Scale = Vector3.One;
        made.Index = int.MaxValue;
        made.Active = true;
        blocker = made.GetComponent<MapBlockerRegion>()!;
        blocker.OnClickEvent += OnClick;
        blocker.Init(ArrowPoint.Position - new Vector3(0, RegionBelowArrow, 0), Camera.Main);
    }

    public void ShowArrow()
    {
        m_tutorialArrow = TutorialArrow.CreateAndShow(Direction.Up, ArrowPoint, Vector2.One, Host);
        m_tutorialArrow.Host.Rotation = new Vector3(0, 0, -180);
    }

    public void OnClick()
    {
        PiggyService.Current!.CompleteTutorial();
        m_input?.Dispose();
        m_interface?.Dispose();
        m_tutorialArrow.OrNone()?.Hide(SecondsToHideArrow, 0);
        m_tutorialArrow = null;
        blocker.OrNone()?.Host.Destroy();
        blocker = null;
        PiggyService.Current.ForceShowDialog();
        // The player goes on from there once he has read it.
        MapController.Instance?.ShowHero();
    }

    /// <summary>
    /// A story that was told just before may want the view for its next level. The player can't move it now, and would stand in
    /// the dark.
    /// </summary>
    protected override void OnFrame()
    {
        if (blocker.Exists() && MapController.Instance is { TouchCameraControl.IsAutoFocus: false }
            && !CameraUtils.IsRectInsideCameraViewport(new Rect(ArrowPoint.Position.X, ArrowPoint.Position.Y, 0, 0)))
        {
            LeadView();
        }
    }

    private void LeadView() =>
        MapController.Instance?.MoveTo(ArrowPoint.Position, true, ZoomSeconds, Ease.InOutSine, onComplete: null, true, LargestZoom);
}
