namespace TavinWendle;

/// <summary>Leads to the piggy bank while that is out of view.</summary>
public sealed class PiggyButton : Component
{
    [Required, Doc("Seen while the coins wait for the player.")]
    public SceneObject Call { get; set; } = null!;

    public static void OnClick()
    {
        GameSoundManager.PlayButtonClickEffect();
        (MapController.Instance?.MapPiggy as PiggyOnMap)?.OnClick();
    }

    protected override void OnFrame() => Call.Active = PiggyService.Current is { PiggyState: PiggyStateType.Win or PiggyStateType.Failed };
}
