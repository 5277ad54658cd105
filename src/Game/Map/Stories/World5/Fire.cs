/*
 * Shows the burning tree and the people around it for each state of this quest. On loading,
 * UpdateGraphics rebuilds the scene from the state and from the levels won; live, it adds the
 * changes, such as the fire going out or the camera's trip to the soldiers. The trolley's ride
 * lights the same fire from outside, through ToggleSceneToTotalDestruction. The Active flag of the
 * flames tells whether there is still something to put out.
 */
using static TavinWendle.FsmStateWorld5Fire;
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>The black knight wanted light for polishing, so he lit a tree. It fell on a bush, and the bush is somebody.</summary>
[Forces("ShowNextQuest>Disabled")]
public sealed class World5FireGraphics : MapWellObjectGraphics
{
    /// <summary>
    /// Handed to Play as the starting point, so that a clip is shown finished and nobody sees the
    /// tree fall again.
    /// </summary>
    private const float ItsEnd = 1;

    [Required, Doc("The tree. Knows the states Fall and TreeFallNoFire.")] public Animator TreeAnimator { get; set; } = null!;
    [Required, Doc("Who hides here. Knows the states PeasantHiding2 and Crushed.")] public Animator PeasantAnimator { get; set; } = null!;
    [Required, Doc("The black knight.")] public Animator BlackKnightAnimator { get; set; } = null!;
    [Required, Doc("His soldiers.")] public SceneObject SoldiersHost { get; set; } = null!;
    [Required, Doc("The bush.")] public SceneObject Bush { get; set; } = null!;
    [Required, Doc("The flames on the fallen tree.")] public SceneObject FxFireTree { get; set; } = null!;
    [Required, Doc("The button over the tree.")] public SceneObject QuestButton { get; set; } = null!;
    [Required, Doc("It stands here during the quest.")] public SceneObject QuestButtonSaveAnchor { get; set; } = null!;
    [Required, Doc("Bubbles hang here.")] public SceneObject DialogPointBroken { get; set; } = null!;
    [Required, Doc("The camera sees the soldiers on the next road.")] public SceneObject SoldierAnchor { get; set; } = null!;

    private static World5AmbushGraphics World5AmbushGraphics => Scene.Find<World5AmbushGraphics>()!;

    /// <summary>
    /// The same level decides at the pier: until w5-28 is won the knight stands here, afterwards
    /// there.
    /// </summary>
    private static bool IsKnightGone => IsWon("w5-28");

    public override void UpdateGraphics(FsmState state, bool isLoading)
    {
        base.UpdateGraphics(state, isLoading);
        FsmStateWorld5Fire now = state.To<FsmStateWorld5Fire>();
        // It burns from HighlightButton up to, but not including, Rebuilding, and before that too
        // once the trolley quest is Disabled, since its ride set the fire. The enum values are
        // compared, so the order of the states matters.
        bool isBurning = now < Rebuilding && (now >= HighlightButton || IsIn(FsmStateWorld5Trolley.Disabled));
        if (isLoading)
        {
            ShowKnight();
            if (isBurning)
            {
                ToggleSceneToTotalDestruction();
            }
            else
            {
                HidePeasant(isTreeDown: now >= Rebuilding);
            }
        }
        if (now is HighlightButton or QuestBubble or WaitForQuest)
        {
            QuestButton.Position = DialogPointBroken.Position = QuestButtonSaveAnchor.Position;
        }
        else if (now == ShowNextQuest && !isLoading)
        {
            Play(ToShowSoldiers());
        }
        // PutOut switches the flames off, so this holds once for each fire. On loading at
        // Rebuilding or later, HidePeasant has already done that, and no puff or sound greets the
        // player.
        if (now >= Rebuilding && FxFireTree.Active)
        {
            PutOut();
        }
        ToggleFriendsAvatars();
    }

    /// <summary>The tree lies there in flames, and somebody below it.</summary>
    public void ToggleSceneToTotalDestruction()
    {
        PeasantAnimator.Play("Crushed");
        TreeAnimator.Play("Fall", at: ItsEnd);
        FxFireTree.Active = true;
        Bush.Active = false;
    }

    /// <summary>The level is won, and the hero is here with its sand.</summary>
    private void PutOut()
    {
        Puff(FxFireTree);
        GameSoundManager.PlaySound("fire_out");
        FxFireTree.Active = false;
        TreeAnimator.Play("TreeFallNoFire");
    }

    /// <summary>Soldiers are about to come to these two.</summary>
    public void ToggleFriendsAvatars()
    {
        if (!IsIn(Disabled) && !IsKnightGone)
        {
            KeepFriendsOff("w5-31", "w5-32");
        }
    }

    private void ShowKnight()
    {
        BlackKnightAnimator.Host.Active = SoldiersHost.Active = !IsKnightGone;
        if (!IsKnightGone)
        {
            BlackKnightAnimator.Play("BlackKnightIDLE");
        }
    }

    private void HidePeasant(bool isTreeDown)
    {
        PeasantAnimator.Play("PeasantHiding2");
        Bush.Active = true;
        FxFireTree.Active = false;
        if (isTreeDown)
        {
            TreeAnimator.Play("TreeFallNoFire", at: ItsEnd);
        }
    }

    private IEnumerable<Wait> ToShowSoldiers()
    {
        // Input is held for 1.5 + 3 = 4.5 seconds. The flight takes one second, so the camera
        // rests for half a second before the soldiers appear.
        using (HoldInput())
        {
            ScrollTo(SoldierAnchor, 1, Ease.InOutSine);
            yield return Wait.Seconds(1.5f);
            World5AmbushGraphics.SpawnSoldiers();
            yield return Wait.Seconds(3);
        }
        // Nobody waits for this flight: the state changes while the camera is still on its way to
        // the hero.
        ScrollTo(Hero.Host, 1, Ease.InOutSine);
        Next(Disabled);
    }
}
