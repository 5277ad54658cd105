/*
 * Draws each harbour state in two passes: UpdateGraphics first sets which figures are visible,
 * then starts the scene that belongs to the state. BringCubsHome, Fight and SailAway end with Next
 * and so drive the story on, while LoadChest only moves the chest. States and bear modes are
 * compared by their order, so moving an enum value changes what is seen. The scenes switch figures
 * on and off themselves, starting from what the first pass left.
 */
using static TavinWendle.FsmStatePort;
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>The bear with her cubs on one side, the sheriff with his men on the other, and the water behind them.</summary>
public sealed class PortGraphics : StoryLook
{
    private const string LevelOfShip = "41";

    [Required, Doc("The bear as she waits.")] public SceneObject BearStand { get; set; } = null!;
    [Required, Doc("The bear with all her cubs, asleep.")] public SceneObject BearSleep { get; set; } = null!;
    [Required, Doc("The bear as she fights.")] public SceneObject BearRun { get; set; } = null!;
    [Required, Doc("Where the cubs are lost.")] public LittleBears LittleBearsLost { get; set; } = null!;
    [Required, Doc("Where they are at home.")] public LittleBears LittleBearsHome { get; set; } = null!;
    [Required, Doc("Template of her anger.")] public SceneObject FlashPrefab { get; set; } = null!;
    [Required, Doc("Template of the cloud in which they fight.")] public SceneObject BattleSplashPrefab { get; set; } = null!;
    [Required, Doc("The camera looks at the family.")] public SceneObject ZoomAnimationPoint { get; set; } = null!;
    [Required, Doc("The sheriff.")] public SceneObject Sheriff { get; set; } = null!;
    [Required, Doc("Stands beside him.")] public SceneObject Guard1 { get; set; } = null!;
    [Required, Doc("Stands beside him.")] public SceneObject Guard2 { get; set; } = null!;
    [Required, Doc("Guards the chest.")] public SceneObject HammerMan { get; set; } = null!;
    [Required, Doc("Guards the chest.")] public SceneObject SwordMan { get; set; } = null!;
    [Required, Doc("The chest with all tolls. It leaves with the ship.")] public Animator BoxFood { get; set; } = null!;
    [Required, Doc("One of them swims.")] public SceneObject WaterMan { get; set; } = null!;
    [Required, Doc("A great splash.")] public SceneObject Water { get; set; } = null!;
    [Required, Doc("The sheriff swims.")] public SceneObject SheriffWater { get; set; } = null!;
    [Required, Doc("His ship.")] public Animator SherifShip { get; set; } = null!;
    [Required, Doc("The bear runs here first.")] public SceneObject CameraTarget { get; set; } = null!;
    [Required, Doc("Then here.")] public SceneObject CameraTargetSecond { get; set; } = null!;
    [Required, Doc("Those who have seen her from near.")] public List<SceneObject> Dead { get; set; } = [];

    private SceneObject ChestOnBoard => field ??= SherifShip.Host.Find("chest")!;

    public void UpdateGraphics(FsmStatePort state, bool animated)
    {
        ShowBear(state, animated);
        ShowSheriff(state);
        KeepFriendsAway(state);
        // Ship and ShipLeave play even without animation. ShipLeave depends on it, because the
        // Next at the end of SailAway is what leads on to FinalBobers.
        if (!animated && state is not (Ship or ShipLeave))
        {
            return;
        }
        switch (state)
        {
            case BearRebuilding:
                Play(BringCubsHome());
                break;
            case Battle:
                Play(Fight());
                break;
            case Ship:
                Play(LoadChest());
                break;
            case ShipLeave:
                Play(SailAway());
                break;
        }
    }

    /// <summary>The bear has climbed out of the pit.</summary>
    public void ShowBearAfterTrapQuest() => BearStand.Active = true;

    /// <summary>
    /// In WaterFinal the ship comes only once its level is won. In states other than these three
    /// there is no ship.
    /// </summary>
    private static bool HasShip(FsmStatePort state) => state is Ship or ShipLeave || (state == WaterFinal && IsWon(LevelOfShip));

    /// <summary>
    /// The first matching arm wins, so each upper bound covers only what the arms above left over.
    /// WaterFinal is split by the ship's level: BattleFinal until it is won, then Sleep through the
    /// last arm.
    /// </summary>
    private static BearMode ModeOf(FsmStatePort state) => state switch
    {
        <= BearQuestBubble => BearMode.Stand,
        <= BearHasResources => BearMode.Lost,
        <= BearRebuilded => BearMode.Home,
        Battle => BearMode.Battle,
        FsmStatePort.Water => BearMode.BattleFinal,
        WaterFinal when !IsWon(LevelOfShip) => BearMode.BattleFinal,
        _ => BearMode.Sleep,
    };

    private void ShowBear(FsmStatePort state, bool animated)
    {
        BearMode mode = ModeOf(state);
        // While the cubs are on their way neither place is touched here, because BringCubsHome
        // does it. If the home were filled now, its animated Create would find cubs there and
        // return at once.
        bool areOnTheirWay = animated && state == BearRebuilding;
        bool areHome = mode >= BearMode.Home && !areOnTheirWay;
        // She lies down while nobody looks.
        BearSleep.Active = mode == BearMode.Sleep && !animated;
        BearRun.Active = mode == BearMode.BattleFinal;
        // Standing is the fallback: in mode Sleep with animation she is neither asleep nor
        // running, so she stands. In mode Stand she also depends on the trap story, since until
        // then she sits in the pit.
        BearStand.Active = !BearSleep.Active && !BearRun.Active
            && (mode > BearMode.Stand || IsIn(FsmStateWorld1TrapForBear.Rebuilding, FsmStateWorld1TrapForBear.Disabled));
        if (BearStand.Active)
        {
            Trigger(BearStand, areHome ? "Happy" : "Sad");
        }
        if (BearRun.Active)
        {
            // This is where the last charge of Fight ends, so a loaded game shows her in the same
            // place as a played one.
            BearRun.Position = CameraTargetSecond.Position;
        }
        if (areHome)
        {
            LittleBearsLost.Clear();
            LittleBearsHome.Create(animated: false);
        }
        else if (!areOnTheirWay)
        {
            LittleBearsLost.Create(animated: false);
        }
    }

    private void ShowSheriff(FsmStatePort state)
    {
        bool isHere = state is > Hi and <= Battle;
        foreach (SceneObject man in (SceneObject[])[Sheriff, Guard1, Guard2, HammerMan, SwordMan])
        {
            man.Active = isHere;
        }
        BoxFood.Enabled = isHere;
        // The chest on the pier and the one on board take turns: the first shows up to Ship, the
        // second from ShipLeave on. Within Ship, LoadChest makes the exchange.
        BoxFood.Host.Active = state <= Ship;
        // Both swimmers show in Water, and in WaterFinal until level 41 is won. From then on
        // HasShip is true, and the ship takes their place.
        WaterMan.Active = SheriffWater.Active = state is FsmStatePort.Water or WaterFinal && !HasShip(state);
        SherifShip.Host.Active = HasShip(state);
        ChestOnBoard.Active = state >= ShipLeave;
    }

    /// <summary>The levels that the story needs stay free.</summary>
    private static void KeepFriendsAway(FsmStatePort state)
    {
        // This asks about the step from BearWantResources to BearHasResources whatever the current
        // state is. The bubble ahead of time therefore needs level 40 won as well before it keeps
        // friends off.
        bool canPay = FsmController.Instance.CheckTransitionConditions(new FsmState(BearWantResources), new FsmState(BearHasResources));
        if (state is BearHasResources or BearRebuilding or BearRebuilded
            || (canPay && (state == BearWantResources || (state == BearHasResourcesAheadOfTimeBubble && IsWon("40")))))
        {
            KeepFriendsOff("40", "41", "42", "43", "44", "45");
        }
        else if (state == WaterFinal)
        {
            KeepFriendsOff("44", "45");
        }
    }

    /// <summary>The chest that stood on the pier jumps on board before he says goodbye.</summary>
    private IEnumerable<Wait> LoadChest()
    {
        const float JumpSeconds = 0.5f;
        using (HoldInput())
        {
            BoxFood.Host.JumpTo(ChestOnBoard.Position, height: 90, jumps: 1, JumpSeconds);
            // JumpTo is not awaited, so the wait has the same length as the jump. Only then are
            // the chests exchanged, or the one on the pier would vanish in the air.
            yield return Wait.Seconds(JumpSeconds);
            BoxFood.Host.Active = false;
            ChestOnBoard.Active = true;
            GameSoundManager.PlayInstallationFiguresEffect();
        }
    }

    private IEnumerable<Wait> BringCubsHome()
    {
        using (HoldInput())
        {
            EventDispatcher.Instance.Raise(new MapZoomToTransformEvent { Transform = ZoomAnimationPoint });
            LittleBearsLost.Clear();
            LittleBearsHome.Create(animated: true);
            // With five places, LittleBears starts its last puff after about 2.4 seconds and puts
            // the last cub down at about 2.7. That is also when the roaring bear changes to her
            // running figure, 2.5 + 0.2 seconds in.
            yield return Wait.Seconds(2.5f);
            GameSoundManager.PlayBearRoarEffect();
            SpawnEffectAtPos(FlashPrefab, BearStand.Position, 2);
            yield return Wait.Seconds(0.2f);
            (BearStand.Active, BearRun.Active) = (false, true);
            BearRun.Position = BearStand.Position;
            yield return Wait.Seconds(1.8f);
        }
        Next(BearRebuilded);
    }

    /// <summary>
    /// Two clocks run side by side: At books actions counted from the moment of its call, while the
    /// yields carry the scene itself forward. A change to one wait therefore doesn't move what was
    /// booked before it. In the first charge she jumps at 0.675 seconds, the cloud comes at 1.125,
    /// and the sheriff and his guards vanish inside it at 1.425.
    /// </summary>
    private IEnumerable<Wait> Fight()
    {
        const float SecondRun = 6.325f;
        const float SecondsOfDefeat = 10;
        const float WidthOfFight = 430;
        const float HeightOfFight = 440;
        using (HideTopPanel())
        using (HoldInput())
        using (GoNear(CameraTarget, WidthOfFight, HeightOfFight, 2.7f))
        {
            BearStand.Active = false;
            BearRun.Active = true;
            BearRun.Position = BearStand.Position;
            Charge(CameraTarget, delay: 0, seconds: 1.5f, jump: 0.675f);
            At(0.675f, static () => GameSoundManager.PlayBearFightkEffect());
            At(1.125f, () => SpawnEffectAtPos(BattleSplashPrefab, Sheriff.Position, 10));
            At(1.425f, () => Sheriff.Active = Guard1.Active = Guard2.Active = false);
            for (int i = 0; i < Dead.Count; i++)
            {
                // The local variable gives each booked action its own man. Reading Dead[i] inside
                // the lambda would use the shared counter, which equals Dead.Count by the time the
                // actions run.
                SceneObject man = Dead[i];
                // The men appear 1.15 seconds apart: at 2.025, 3.175, 4.325 and 5.475 seconds for
                // the first four. A fifth would come at 6.625, after the second run has begun at
                // 6.325.
                At(2.025f + 1.15f * i, () =>
                {
                    man.Active = true;
                    man.Destroy(SecondsOfDefeat);
                });
            }
            yield return Wait.Seconds(SecondRun);
            Charge(CameraTargetSecond, delay: 0.2f, seconds: 0.8f, jump: 0.4f);
            using IDisposable atTheWater = GoNear(CameraTargetSecond, WidthOfFight, HeightOfFight, 2);
            // The second charge is over after 0.2 + 0.8 = 1 second, just as long as this wait. The
            // second close view lasts to the end of the block and is disposed before the first
            // one, the input hold and the hidden panel.
            yield return Wait.Seconds(1);
            BoxFood.Enabled = false;
            yield return Wait.Seconds(0.1f);
            Trigger(HammerMan, "Jump");
            Trigger(SwordMan, "Jump");
            yield return Wait.Seconds(0.7f);
            GameSoundManager.PlayRewardEffect(CurrencyType.SpecialWater);
            Water.Active = true;
            yield return Wait.Seconds(0.2f);
            HammerMan.Active = SwordMan.Active = false;
            WaterMan.Active = true;
            yield return Wait.Seconds(2);
            SheriffWater.Active = true;
            yield return Wait.Seconds(1.5f);
        }
        // The scene has left bear, guards and swimmers as UpdateGraphics sets them for Water, so
        // nothing jumps when the state changes. Keep both in step.
        Next(FsmStatePort.Water);
    }

    /// <summary>
    /// Only books the run and returns at once, so the caller has to wait for delay + seconds. The
    /// jump is also counted from the call, not from the first step: with delay 0.2 and jump 0.4 she
    /// leaps 0.2 seconds into the run.
    /// </summary>
    private void Charge(SceneObject to, float delay, float seconds, float jump)
    {
        GameSoundManager.PlayBearAttackEffect();
        Trigger(BearRun, "Run");
        At(0.05f, BearRun.Find<Figure>()!.Frown);
        At(delay, () => BearRun.MoveTo(to.Position, seconds).Ease(Ease.InOutSine));
        At(jump, () => Trigger(BearRun, "Jump"));
        At(delay + seconds, () => Trigger(BearRun, "Idle"));
    }

    private IEnumerable<Wait> SailAway()
    {
        using (HideTopPanel())
        using (HoldInput())
        {
            // The ship may have been switched on in this very update, so its trigger is set a
            // frame later.
            yield return Wait.Frame;
            SherifShip.SetTrigger("Sailing");
            GameSoundManager.PlayShipSailEffect();
            // The length is fixed here and not read from the clip, so a longer or shorter voyage
            // needs this number changed too.
            yield return Wait.Seconds(4);
        }
        Next(FinalBobers);
    }

    /// <summary>
    /// The order carries meaning: everything above Stand has her out of the pit, and everything
    /// from Home on has the cubs at home. Battle has no figure of its own in ShowBear, where she
    /// stands until Fight takes over.
    /// </summary>
    public enum BearMode
    {
        Unknown = 0,
        Stand = 1,
        Lost = 2,
        Home = 3,
        Battle = 4,
        BattleFinal = 5,
        Sleep = 6,
    }
}
