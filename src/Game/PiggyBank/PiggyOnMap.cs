/*
 * Shows, hides and places the piggy on the map, following the camera and the current run.
 * OnStarted registers it with the MapController and may queue its introduction. From then on
 * OnFrame compares the camera's position with the last one and calls UpdateVisibility only when it
 * has moved. UpdateVisibility works with two rectangles around the piggy: the graphics bounds
 * decide whether the content is switched on, the narrower logic bounds whether the piggy counts as
 * fully seen. When the run changes, the piggy moves to the new place or removes itself.
 */
namespace TavinWendle;

/// <summary>
/// The piggy bank that stands on a map, beside the last level of its run. In a quiet moment it introduces itself once, when
/// the player has reached that run.
/// </summary>
public sealed class PiggyOnMap : MapPiggy
{
    private const string Introduction = "PiggyBankIntro";

    /// <summary>
    /// No real camera stands here, so the first frame finds a difference and works out the
    /// visibility.
    /// </summary>
    private Vector3 m_lastCamPos = new(float.MaxValue);
    private bool m_isAnyPixelVisible;

    [Doc("Reach of the drawing above its place.")] public float GraphicsBoundsUp { get; set; } = 110;
    [Doc("Below it.")] public float GraphicsBoundsDown { get; set; } = 20;
    [Doc("To the right.")] public float GraphicsBoundsRight { get; set; } = 70;
    [Doc("To the left.")] public float GraphicsBoundsLeft { get; set; } = 70;
    [Doc("Reach above its place of what must be seen whole.")] public float LogicBoundsUp { get; set; } = 70;
    [Doc("Below it.")] public float LogicBoundsDown { get; set; }
    [Doc("To the right.")] public float LogicBoundsRight { get; set; } = 45;
    [Doc("To the left.")] public float LogicBoundsLeft { get; set; } = 45;
    [Doc("Off while out of view.")] public List<SceneObject> Content { get; set; } = [];
    [Doc("Where resources for the piggy land.")] public ResourceGameObject? ResourcesTarget { get; set; }
    [Doc("Mirrored where the piggy looks to the left.")] public Image? Picture { get; set; }

    /// <summary>The player sees all of it at the moment.</summary>
    public bool IsFullyVisible { get; private set; }

    /// <summary>
    /// Exists comes first because the dialogs queue holds a delegate to this object and may ask
    /// after the piggy is gone.
    /// </summary>
    private bool IsToBeIntroduced => this.Exists() && Piggy is { IsOffered: true, PiggyState: PiggyStateType.Ready };

    public override void ShowFirstTutorial() => GetComponent<TutorialPiggyBankIntro>()?.Create();

    public override void UpdateVisibility()
    {
        Vector3 at = Host.Position;
        // The rectangle starts at its lower left corner. With the default bounds and the piggy at
        // (0, 0) it starts at (-70, -20) and is 140 wide and 130 high.
        m_isAnyPixelVisible = CameraUtils.IsAnyPixelOfRectInCameraViewport(new Rect(
            at.X - GraphicsBoundsLeft, at.Y - GraphicsBoundsDown, GraphicsBoundsLeft + GraphicsBoundsRight, GraphicsBoundsUp + GraphicsBoundsDown));
        Content.ForEach(part => part.Active = m_isAnyPixelVisible);
        IsFullyVisible = m_isAnyPixelVisible && CameraUtils.IsRectInsideCameraViewport(new Rect(
            at.X - LogicBoundsLeft, at.Y - LogicBoundsDown, LogicBoundsLeft + LogicBoundsRight, LogicBoundsUp + LogicBoundsDown));
        ResourcesTarget?.Enabled = IsFullyVisible;
    }

    protected override void OnStarted()
    {
        if (Piggy is { } piggies && piggies.GetPiggy() is null)
        {
            // No land has anything left to save.
            Host.Destroy();
            return;
        }
        base.OnStarted();
        MapController.Instance?.MapPiggy = this;
        UpdateVisibility();
        if (Piggy?.IsFirstTutorialCompleted() == false)
        {
            MapController.DialogsQueue?.AddNewOrReplaceExisting(new SafeDialogsQueueItem
            {
                Uid = Introduction,
                SceneType = SafeDialogsQueueSceneType.Maps,
                Opens = () => IsToBeIntroduced,
                Action = Introduce,
            });
        }
    }

    private void Introduce()
    {
        // Asked again although the queue has the same condition, since the run may have changed in
        // between.
        if (IsToBeIntroduced)
        {
            ShowFirstTutorial();
        }
    }

    protected override void OnFrame()
    {
        Vector3 camera = Camera.Main.Host.Position;
        if (camera != m_lastCamPos)
        {
            m_lastCamPos = camera;
            UpdateVisibility();
        }
    }

    /// <summary>The next run may lie elsewhere, or on another map.</summary>
    protected override void OnUpdatePiggyIndexEvent(UpdatePiggyIndexEvent e)
    {
        // A missing service fails this pattern too, so the piggy then leaves the map as well.
        if (Piggy is not { IsOnMap: true } piggy)
        {
            MapController.Instance?.MapPiggy = null;
            Host.Destroy();
            return;
        }
        Host.LocalPosition = piggy.GetPosition();
        Picture?.Host.Scale = new Vector3(piggy.GetPiggy()!.Direction == Direction.Left ? -1 : 1, 1, 1);
        base.OnUpdatePiggyIndexEvent(e);
    }
}
