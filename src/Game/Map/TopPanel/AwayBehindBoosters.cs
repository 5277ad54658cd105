namespace TavinWendle;

/// <summary>Fades while the drawer with the boosters hangs over it, in a narrow window.</summary>
public sealed class AwayBehindBoosters : AwayBehind
{
    protected override bool IsHidden => !BoardCamera.IsWide && Host.FindParent<MapTopPanelController>() is { CloseTogle.Host.IsActive: true };
}
