using static TavinWendle.BuildingType;
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>Each turn cost a coin, so it stood still.</summary>
public sealed class WindmillLogic : ObjectLogicType2
{
    [Forces(nameof(FsmStateWindmill.Disabled))]
    public void OnFinalDialogClosed()
    {
        ReleaseBlocker();
        Next(FsmStateWindmill.Disabled);
    }

    /// <summary>Its level has led the story to the rebuilding before the map opens: what is seen of that comes with the thanks.</summary>
    protected override void OnEntered(FsmState state)
    {
        if (state == FsmStateWindmill.Rebuilded)
        {
            EventDispatcher.Instance.Raise(new BuildingRebuildedEvent { BuildingType = Windmill });
        }
    }

    protected override void OnLoaded(FsmState state)
    {
        base.OnLoaded(state);
        EventDispatcher.Instance.Raise(new AnimateBuildingEvent
        {
            Building = Windmill, State = state.ToEnumInt() < (int)FsmStateWindmill.Rebuilded ? BuildingStuffAnimationState.Sad : BuildingStuffAnimationState.Happy,
        });
    }
}

/// <summary>Turns the sails, and lets the miller and his wife share the fortune of their mill.</summary>
public sealed class WindmillAnimationController : MapSpawnFireworks
{
    [Doc("Seconds before the first firework.")]
    public float DelayStartFireworks { get; set; }

    /// <summary>For developers: the map opens anew.</summary>
    public void OnClick()
    {
        Config.UserManager.Instance.SetValue($"{Windmill}", false);
        ScenesManager.Instance.ReloadCurrentScene();
    }

    public void ToggleManAndWomanToHappy()
    {
        GetComponent<Animator>()!.SetTrigger("BagHappy");
        Tell(ManAndWomanAnimationState.Happy);
    }

    public void ToggleManAndWomanToSad() => Tell(ManAndWomanAnimationState.Sad);

    protected override float GetRandomTimeBetweenCreateFireworks(int emitter) =>
        base.GetRandomTimeBetweenCreateFireworks(emitter) + DelayStartFireworks;

    protected override void OnCreated()
    {
        base.OnCreated();
        this.Hear<AnimateBuildingEvent>(e => Show(e.Building, e.State));
        this.Hear<BuildingRebuildedEvent>(e => Show(e.BuildingType, BuildingStuffAnimationState.SadToHappy));
    }

    private static void Tell(ManAndWomanAnimationState state) => EventDispatcher.Instance.Raise(new ChangeManAndWomanAnimationStateEvent { State = state });

    private void Show(BuildingType building, BuildingStuffAnimationState state)
    {
        if (building == Windmill)
        {
            GetComponent<Animator>()!.SetTrigger($"{state}");
        }
    }
}

/// <summary>The miller. He is happy before his wife is, and stays so.</summary>
public sealed class ManMillAnimationController : Neighbour<ManAndWomanAnimationState>
{
    protected override void OnCreated() => this.Hear<ChangeManAndWomanAnimationStateEvent>(e => Feel(e.State));

    protected override ManAndWomanAnimationState Remember(ManAndWomanAnimationState state) =>
        state == ManAndWomanAnimationState.HandsUp ? ManAndWomanAnimationState.Happy : state;
}

/// <summary>The miller's wife.</summary>
public sealed class WomanMillAnimationController : Neighbour<ManAndWomanAnimationState>
{
    protected override void OnCreated() => this.Hear<ChangeManAndWomanAnimationStateEvent>(e => Feel(e.State));
}

public enum ManAndWomanAnimationState
{
    Idle = 0,
    Sad = 1,
    Happy = 2,
    HandsUp = 3,
}

public sealed class ChangeManAndWomanAnimationStateEvent : GameEvent
{
    public ManAndWomanAnimationState State;
}
