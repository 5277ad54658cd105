/*
 * Leads the player through the goals of a level, each with a chest as its reward. ActivateChest
 * picks the active chest, and FillChest and OpenChest then work on that one, so it has to be
 * called before them when the goal changes. ActivateMission and ChangeMission put a goal into the
 * one mission view, and keep the renderer's register in step by removing the old goal before they
 * add the new one. OpenChest leaves the active index as it is.
 */
namespace TavinWendle;

/// <summary>
/// The goals of an event level: a row of chests, and a bar that leads to the first of them. A goal that is met opens its
/// chest; the next one moves up.
/// </summary>
public partial class TargetUiObjectChests : Component
{
    private const float LabelHeight = 32;

    /// <summary>Below the middle of its picture.</summary>
    private const float FootOfChest = 33;

    private readonly string changeMissionAnimationId = UniqueAnimationId.Get();
    /// <summary>
    /// Set only by ActivateChest, and 0 until then. It has to be a valid place in Chests when a
    /// chest is filled or opened.
    /// </summary>
    private int m_activeChestIndex;

    [Doc("The chests, from left to right.")]
    public List<RewardBoxViewController> Chests { get; set; } = [];

    [Required, Doc("Shows the present goal.")]
    public MissionView CurrentMissionView { get; set; } = null!;

    [Required, Doc("The place of the numbers.")]
    public UiRect MissionProgressLabelRect { get; set; } = null!;

    [Required, Doc("The bar of the present goal.")]
    public TargetUIObjectCommon MissionProgressBarView { get; set; } = null!;

    [Required, Doc("Shines behind a chest that moves up.")]
    public SceneObject CommonShineView { get; set; } = null!;

    private static MissionsGameBoardRenderer Views => GameManager.Instance.GameBoardRenderer.MissionsGameBoardRenderer;

    public void ActivateChest(int index, bool animated, float delay)
    {
        m_activeChestIndex = index;
        for (int i = 0; i < Chests.Count; i++)
        {
            SceneObject chest = Chests[i].Host;
            // Chests before the active one are done with and hidden. Of the rest, the active one
            // moves up with a shine and the later ones only settle.
            if (i < index)
            {
                chest.Active = false;
            }
            else if (!animated)
            {
                chest.Scale = new Vector3(GetTargetChestScale(i, index));
                chest.LocalPosition = chest.LocalPosition with { Y = GetYLocalPositionForChest(i, index) };
            }
            else if (i == index)
            {
                MoveUp(chest, delay);
            }
            else
            {
                Settle(i, index);
            }
        }
        FixProgressLabelRect(index, false);
        FixProgressBar(index, false);
    }

    /// <summary>Shows a goal at once.</summary>
    public void ActivateMission(Mission mission)
    {
        // Reads the old goal from the view, so it runs before the view gets the new one.
        ForgetMission();
        // The offset counts when the share is next set, so it is in place before the goal is
        // shown.
        FixProgressBar(m_activeChestIndex, false);
        CurrentMissionView.InitView(mission);
        Views.RegisterMissionView(mission, CurrentMissionView);
    }

    /// <summary>The bar slides out and comes back with the next goal.</summary>
    public void ChangeMission(Mission mission, bool isAnimate)
    {
        ForgetMission();
        if (!isAnimate)
        {
            Show(mission);
            return;
        }
        SceneObject bar = MissionProgressBarView.Host;
        Vector3 home = bar.LocalPosition;
        Vector3 away = home + new Vector3(bar.Rect!.FullSize.X, 0, 0);
        // Stops an earlier slide, so that two do not move the bar at once.
        Tweens.Kill(changeMissionAnimationId);
        // The goal changes 1.8 seconds in, while the bar is one width to the right of its place.
        // At 2.3 seconds the bar is back and the sound plays.
        Tweens.Sequence(changeMissionAnimationId)
            .Delay(1.3f)
            .Then(() => MissionProgressBarView.OrNone()?.HideDoneCheckmark(true, 0.3f))
            .Then(bar.MoveLocalTo(away, 0.5f).Ease(Ease.InOutSine))
            .Then(() => Show(mission))
            .Then(bar.MoveLocalTo(home, 0.5f).Ease(Ease.InOutSine))
            .OnEnd(GameSoundManager.PlayCharAppearEffect);
    }

    /// <summary>Books what the goal has earned, before its chest opens.</summary>
    public void FillChest(List<Price> reward, string analyticsTag)
    {
        // The chest gets its reward before it is told to grant it.
        Chests[m_activeChestIndex].Init(reward);
        Chests[m_activeChestIndex].GrantAhead(analyticsTag);
    }

    public RewardBoxViewController OpenChest(List<Price> reward, Action? onComplete, float delay, string analyticsTag)
    {
        RewardBoxViewController chest = Chests[m_activeChestIndex];
        chest.Init(reward);
        chest.Open(onComplete, delay, analyticsTag);
        // Prepares for the next chest. After the last of three this asks for index 3, which has no
        // chest; the default cases answer with a width of 264 and an offset of 1.
        FixProgressLabelRect(m_activeChestIndex + 1, true);
        FixProgressBar(m_activeChestIndex + 1, true);
        // Shows the same goal once more, now that the bar has a new offset.
        CurrentMissionView.InitView(CurrentMissionView.CachedMission);
        FixChestsPositions(m_activeChestIndex, true);
        return chest;
    }

    private void ForgetMission()
    {
        // Before the first goal there is nothing to remove.
        if (CurrentMissionView.CachedMission is { } old)
        {
            Views.UnRegisterMissionView(old);
        }
    }

    private void Show(Mission mission)
    {
        // The slide may call this after the component is gone; then no view is registered.
        if (this.Exists())
        {
            CurrentMissionView.UpdateView(mission);
            Views.RegisterMissionView(mission, CurrentMissionView);
        }
    }
}
