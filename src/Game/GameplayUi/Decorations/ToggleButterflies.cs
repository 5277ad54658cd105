namespace TavinWendle;

/// <summary>Butterflies fly only in lands that are warm enough.</summary>
public sealed class ToggleButterflies : Component
{
    protected override void OnCreated()
    {
        // An event lies in the cold sea, whichever map leads there.
        if (LevelsController.Instance.CurrentWorldName == nameof(Scenes.Infinite)
            || (MapUtils.GetMapInfo(ScenesManager.Instance.GetCurrentMapScene()) is { } world
                && !world.EnvironementEffects.HasFlag(EnvironementEffects.Butterflies)))
        {
            Host.Active = false;
        }
    }
}
