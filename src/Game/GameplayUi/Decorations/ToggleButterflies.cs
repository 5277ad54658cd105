namespace TavinWendle;

/// <summary>Butterflies fly only in lands that are warm enough.</summary>
public sealed class ToggleButterflies : Component
{
    protected override void OnCreated()
    {
        // The floe of an event is cold, whichever map leads there.
        if (GameBoardBackModifier.PresentLand == nameof(Scenes.Infinite)
            || (MapUtils.GetMapInfo(ScenesManager.Instance.GetCurrentMapScene()) is { } world
                && !world.EnvironementEffects.HasFlag(EnvironementEffects.Butterflies)))
        {
            Host.Active = false;
        }
    }
}
