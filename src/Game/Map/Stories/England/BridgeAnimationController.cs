using static TavinWendle.BuildingType;

namespace TavinWendle;

/// <summary>Lets those who live around the bridge share its fortune; the new one is greeted with fireworks.</summary>
public sealed class BridgeAnimationController : MapSpawnFireworks
{
    public void ToggleSheepToHappy() => ToggleSheep(SheepAnimationState.Happy);

    public void ToggleSheepToSad() => ToggleSheep(SheepAnimationState.Sad);

    public void ToggleSheepToMove() => ToggleSheep(SheepAnimationState.Move);

    public void ToggleOldmanToSad() => ToggleOldman(OldManAnimationState.Sad);

    public void ToggleOldmanToHappy() => ToggleOldman(OldManAnimationState.Happy);

    /// <summary>For developers: hands over a pair of scissors without a smith, and everybody who waits for one hears of it.</summary>
    public void OnGetScissorsClick()
    {
        Price scissors = new(CurrencyType.SpecialScissors, 1);
        Config.UserManager.Instance.SetValue(UMFields.Balance(scissors.Currency), scissors.Amount);
        EventDispatcher.Instance.Raise(new RewardRecievedEvent { Reward = [scissors] });
    }

    /// <summary>For developers: the smith begins anew, and the map opens again.</summary>
    public void OnClick()
    {
        Config.UserManager.Instance.SetValue(UMFields.ManufacturerData(ManufacturerType.BlackSmith), $"{ManufacturerState.NotActivated}");
        Config.UserManager.Instance.SetValue($"{Bridge}", false);
        ScenesManager.Instance.ReloadCurrentScene();
    }

    public void UnlockNextLevel()
    {
    }

    public void SetHappy()
    {
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        this.Hear<AnimateBuildingEvent>(e => Show(e.Building, e.State));
        this.Hear<BuildingRebuildedEvent>(e => Show(e.BuildingType, BuildingStuffAnimationState.SadToHappy));
    }

    private static void ToggleSheep(SheepAnimationState state) => EventDispatcher.Instance.Raise(new ChangeSheepAnimationStateEvent { State = state });

    private static void ToggleOldman(OldManAnimationState state) => EventDispatcher.Instance.Raise(new ChangeOldManAnimationStateEvent { State = state });

    private void Show(BuildingType building, BuildingStuffAnimationState state)
    {
        if (building == Bridge)
        {
            GetComponent<Animator>()!.SetTrigger($"{state}");
        }
    }
}
