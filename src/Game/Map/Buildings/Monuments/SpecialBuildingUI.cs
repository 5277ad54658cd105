/*
 * Shows a button that leads the camera to the monument. It starts hidden, with the picture of the
 * current map's monument. SpeacialBuildingUIEvent, which the panel raises when the next part can
 * be paid, sets BuildingType and fades the button in; SpecialBuildingUIEnableEvent can fade it
 * either way. A click scrolls to the building site and fades the button out.
 */
namespace TavinWendle;

/// <summary>Calls from the edge of the screen when the next part of the monument can be paid, and leads there.</summary>
public sealed class SpecialBuildingUI : Component
{
    private const float FadeSeconds = 0.2f;

    private readonly string ANIM_ID = UniqueAnimationId.Get();

    [Required, Doc("Fades the button.")]
    public CanvasGroup CanvasGroup { get; set; } = null!;

    [Required, Doc("Glows behind the button while it is seen.")]
    public SceneObject Shine { get; set; } = null!;

    [Required, Doc("Shows the monument.")]
    public Image Picture { get; set; } = null!;

    public SpecialBuildingType BuildingType { get; set; }

    public static void MoveCameraToTargetBuilding()
    {
        SpecialBuildingController? target = MapController.Instance?.SpecialBuildingController;
        Log.Check(target is not null, "SpecialBuildingUI::MoveCameraToTargetBuilding() - target = null");
        if (target is not null)
        {
            EventDispatcher.Instance.Raise(new ScrollMapToTransformEvent { Transform = target.GetCurrentBuildingElementCameraTarget(), Animated = true });
        }
    }

    public void OnClick()
    {
        // During this step of the lesson on that map a click does nothing, not even a sound.
        if (ScenesManager.Instance.GetCurrentMapScene() == Scenes.MapEngland
            && FsmController.Instance.GetStateOfObject("World1BuildingsTutorial") is { } lesson && lesson == FsmStateWorld1BuildingsTutorial.WaitForRebuild)
        {
            return;
        }
        GameSoundManager.PlayButtonClickEffect();
        MoveCameraToTargetBuilding();
        // Only a fully shown button is faded out here; a click during a fade moves the camera and
        // leaves that fade running.
        if (CanvasGroup.Alpha >= 1)
        {
            AlphaChange(shown: false, FadeSeconds);
        }
    }

    public void AlphaChange(bool shown, float delay)
    {
        // The running fade is stopped first, so two of them do not pull at the same alpha. The
        // delay is the length of the fade, not a wait before it. Clicks are allowed or barred at
        // once, while Shine changes when the fade has ended.
        Tweens.Kill(ANIM_ID);
        CanvasGroup.Interactable = CanvasGroup.TakesPointer = shown;
        CanvasGroup.FadeTo(shown ? 1 : 0, delay).Id(ANIM_ID).OnEnd(() => Shine.Active = shown);
    }

    public void UpdateState()
    {
        Log.Check(BuildingType != SpecialBuildingType.None, "SpecialBuildingUI::UpdateState() - BuildingType = None");
        UpdateTexture();
        AlphaChange(shown: true, FadeSeconds);
    }

    public void UpdateTexture()
    {
        Log.Check(BuildingType != SpecialBuildingType.None, "SpecialBuildingUI::UpdateTexture() - BuildingType = None");
        Picture.SetSprite(IconManager.Instance.GetSpriteById($"SpecialBuilding/{BuildingType}"), isRefreshMaterial: true);
    }

    protected override void OnCreated() => AlphaChange(shown: false, 0);

    protected override void OnStarted()
    {
        this.Hear<SpeacialBuildingUIEvent>(e =>
        {
            // Set first, because UpdateState checks it and takes the name of the picture from it.
            BuildingType = e.BuildingTypeLevelUp;
            UpdateState();
        });
        this.Hear<SpecialBuildingUIEnableEvent>(e =>
        {
            if (e.isMonument)
            {
                AlphaChange(e.isEnable, FadeSeconds);
            }
        });
        BuildingType = MapUtils.GetMapInfo(ScenesManager.Instance.GetCurrentMapScene())?.SpecialBuildingType ?? SpecialBuildingType.None;
        UpdateTexture();
    }
}
