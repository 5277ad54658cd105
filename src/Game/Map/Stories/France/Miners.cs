/*
 * Shows the miners at their mine and plays two scenes, the camera's look at the camp in
 * CameraAnimation and their departure in ResourceFly. Both are coroutines that UpdateGraphics
 * starts and that end with Next. The robbers' classes work closely with these: RobbersGraphics
 * calls HideMiners when the miners appear in the camp, and RobbersLogic calls
 * ShowWantResourcesBubble and listens for the miners' Disabled state.
 */
using static TavinWendle.FsmStateMiners;
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>Three men chained to their wheelbarrows. Free, they do not want to go home: they want to visit the guards.</summary>
public sealed class MinersLogic : MapCollectObjectLogic
{
    /// <summary>Whatever they need just now, they say again.</summary>
    public void ShowWantResourcesBubble() => OnClick();
}

/// <summary>The miners beside their mine, until they have moved into the camp of the guards.</summary>
[Forces("CameraAnimation>WantResources"), Forces("ResourceFly>Disabled")]
public sealed class MinersGraphics : MapCollectObjectGraphics
{
    [Required, Doc("They set out from here.")] public SceneObject ResFlyFrom { get; set; } = null!;
    [Required, Doc("They are seen to arrive here.")] public SceneObject ResFlyTo { get; set; } = null!;
    [Required, Doc("The camera looks at the black knight.")] public SceneObject CameraTargetBlackKnight { get; set; } = null!;
    [Required, Doc("The camera looks at the camp.")] public SceneObject CameraTargetRobbers { get; set; } = null!;
    [Doc("Seconds before the camera leaves.")] public float DelayBeforeCameraIn { get; set; } = 0.3f;
    [Doc("Seconds to the first place.")] public float CameraInTime { get; set; } = 1;
    [Doc("How the camera goes there.")] public Ease CameraInEase { get; set; } = Ease.InOutSine;
    [Doc("Seconds that it stays.")] public float CameraPauseAfterMovement { get; set; } = 0.6f;
    [Doc("Seconds to the camp.")] public float CameraOutTime { get; set; } = 1;
    [Doc("How the camera goes there.")] public Ease CameraOutEase { get; set; } = Ease.InOutSine;
    /// <summary>
    /// Includes the camera's way: 2.2 less a CameraOutTime of 1 leaves 1.2 seconds of rest at the
    /// camp.
    /// </summary>
    [Doc("Seconds from then until the levels light up.")] public float DelayBeforeNextAction { get; set; } = 2.2f;
    [Required, Doc("The three, as the hero sees them from the lighthouse.")] public List<SceneObject> MinersPreview { get; set; } = [];
    [Required, Doc("Their places until then.")] public List<SceneObject> MinersPreviewPoints { get; set; } = [];

    /// <summary>The miners have work to do in the camp.</summary>
    private static bool AreAtCamp => IsIn(FsmStateRobbers.FinalDialog, FsmStateRobbers.Sharing, FsmStateRobbers.Disabled);

    public override void UpdateGraphics(FsmState state, bool isLoading)
    {
        base.UpdateGraphics(state, isLoading);
        switch (state.To<FsmStateMiners>())
        {
            case Hi:
                SetupPreviewMode();
                break;
            case CameraAnimation:
                Play(ShowCamp());
                break;
            case FsmStateMiners.ResourceFly:
                Play(SetOut());
                break;
        }
    }

    /// <summary>
    /// Does not call the base. The miners stand beside the mine unless the robbers' state already
    /// has them in the camp, so that a loaded map does not show them in both places.
    /// </summary>
    public override void SetGraphicsFixed(FsmState state, bool animated)
    {
        Broken.Active = false;
        Fixed.Active = !AreAtCamp;
    }

    /// <summary>
    /// SetGraphicsFixed cannot do this in time: the miners appear in the camp during the explosion,
    /// while the robbers are not yet in FinalDialog.
    /// </summary>
    public void HideMiners() => Fixed.Active = false;

    private void SetupPreviewMode()
    {
        if (IsWon("w2-6"))
        {
            return;
        }
        // Zip ends with the shorter list, so a miner without a place is not moved.
        foreach ((SceneObject miner, SceneObject place) in MinersPreview.Zip(MinersPreviewPoints))
        {
            miner.SetParent(place, keepPlace: false);
            miner.LocalPosition = Vector3.Zero;
        }
    }

    private IEnumerable<Wait> ShowCamp()
    {
        using (HideTopPanel())
        using (HoldInput())
        {
            yield return Wait.Seconds(DelayBeforeCameraIn);
            ScrollTo(CameraTargetBlackKnight, CameraInTime, CameraInEase);
            // The wait starts with the camera: one second on the way, then 0.6 seconds of rest,
            // 1.6 together.
            yield return Wait.Seconds(CameraPauseAfterMovement + CameraInTime);
            ScrollTo(CameraTargetRobbers, CameraOutTime, CameraOutEase);
            yield return Wait.Seconds(DelayBeforeNextAction);
        }
        Next(WantResources);
    }

    private IEnumerable<Wait> SetOut()
    {
        yield return Fly(ResFlyFrom, ResFlyTo, CurrencyType.SpecialFreeMiners);
        Next(Disabled);
        // Comes after the miners' Disabled state, for which RobbersLogic listens. If the object or
        // its component is not found, nothing is done.
        FsmController.Instance.GetFsmObject("Robbers")?.GetComponent<MapFsmObject>()?.ExecuteActionForce(FsmTransitionOnCompletedAction.ShowTargetAndQuestButton, isLoading: false);
    }
}
