using static TavinWendle.FsmStateWorld5Jailer;
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>The jailer's second-best uniform hangs out to dry. Dressed in it, Tavin is greeted with respect, and a door opens.</summary>
[Forces("WalkAndOpen>Sharing"), Forces("DropReward>Disabled")]
public sealed class World5JailerGraphics : MapCollectObjectGraphics
{
    private const string LevelAtDoor = "w5-10";
    private const string LevelBehindDoor = "w5-11";

    [Required, Doc("The button over the washing.")]
    public SceneObject JailerQuestButton { get; set; } = null!;

    [Required, Doc("The button over the door between the wings.")]
    public SceneObject DoorQuestButton { get; set; } = null!;

    [Required, Doc("The near post of that door: the hero walks behind it.")]
    public SceneObject DoorMask { get; set; } = null!;

    private static World5EscapeGraphics EscapeQuest => Scene.Find<World5EscapeGraphics>()!;

    private static bool IsHeroAtDoor =>
        LevelUtils.CompareLevelsPositions(Hero.CurrentPosition, LevelAtDoor, LevelComparsionResult.AfterOrSame);

    public override void UpdateGraphics(FsmState state, bool isLoading)
    {
        base.UpdateGraphics(state, isLoading);
        switch (state.To<FsmStateWorld5Jailer>())
        {
            case Hi when IsIn(FsmStateWorld5Escape.Hi):
                JailerQuestButton.Active = DoorQuestButton.Active = false;
                break;
            case WalkAndOpen:
                Play(SendToDoor());
                break;
            case DropReward:
                Play(PayReward());
                break;
            case Disabled when isLoading && !IsWon(LevelBehindDoor):
                SetPlayerAvatarToCustom();
                if (IsHeroAtDoor)
                {
                    EscapeQuest.OpenDoor2(animated: false);
                }
                break;
        }
    }

    /// <summary>What the player has seen put on does not hang there again.</summary>
    public override void SetGraphicsBroken(FsmState state, bool animated)
    {
        if (!animated)
        {
            base.SetGraphicsBroken(state, animated);
        }
    }

    public override void OnSpinEffectExplosion()
    {
        SetPlayerAvatarToCustom();
        Broken.Active = false;
    }

    public void SetPlayerAvatarToCustom() => Hero.SetSkin(PlayerAvatarSkin.World5Armor);

    /// <summary>A uniform that is about to be taken stays out of the map's tiles.</summary>
    public bool IsCanBatchUniform() =>
        !(IsIn(Highlighted, WantResources) && FsmController.Instance.CheckTransitionConditions(new FsmState(WantResources), new FsmState(HasResources)))
        && GetComponent<FsmObject>()!.CurrentState.ToEnumInt() < (int)HasResources;

    public override void OnBatchStart(BatchStartEvent e) => Bake(Broken, IsCanBatchUniform());

    public override void OnBatchEnd(BatchEndEvent e) => Broken.Active &= !IsCanBatchUniform();

    protected override void OnCreated()
    {
        base.OnCreated();
        this.Hear<MoveAvatarEvent>(OnMoveAvatarEvent);
        DoorMask.Active = false;
    }

    private void OnMoveAvatarEvent(MoveAvatarEvent e)
    {
        if (IsIn(Disabled) && e.NewPosition == LevelBehindDoor)
        {
            DoorMask.Active = e.Started;
            ScrollTo(MapController.GetLevelButton(LevelBehindDoor)!.Host, 2.5f, Ease.OutCubic);
        }
    }

    /// <summary>The road is free as far as the door. If the hero stands there already, nobody has to walk.</summary>
    private IEnumerable<Wait> SendToDoor()
    {
        bool hasArrived = IsHeroAtDoor;
        using (this.Hear<MoveAvatarEvent>(e => hasArrived |= e.Ended && e.NewPosition == LevelAtDoor))
        {
            ScrollTo(MapController.GetLevelButton(LevelAtDoor)!.Host, 1, Ease.InOutSine);
            FreeRoad();
            // Without a road that leads there, nobody has to wait for him.
            yield return Wait.Until(() => hasArrived || !IsHeroAtDoor);
        }
        using (HoldInput())
        {
            EscapeQuest.OpenDoor2(animated: true);
            GameSoundManager.PlayGateOpenEffect();
            yield return Wait.Seconds(2);
        }
        Next(Sharing);
    }

    /// <summary>The story hands over the chest itself, so it also says what comes next.</summary>
    private static IEnumerable<Wait> PayReward()
    {
        yield return GiveReward();
        TaskService.Current?.SelectNextMainLineTaskByUid("World5Jailer", 5, manualStart: true);
        Next(Disabled);
    }
}
