namespace TavinWendle;

/// <summary>Butterflies fly only in lands that are warm enough.</summary>
public sealed class ToggleButterflies : Component
{
    protected override void OnCreated()
    {
        if (MapUtils.GetMapInfo(ScenesManager.Instance.GetCurrentMapScene()) is { } world
            && !world.EnvironementEffects.HasFlag(EnvironementEffects.Butterflies))
        {
            Host.Active = false;
        }
    }
}
