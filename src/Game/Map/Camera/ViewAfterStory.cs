namespace TavinWendle;

/// <summary>
/// A story leads the view to where something happens. Once all is quiet again, it steps aside if it shows the next level or the hero only in
/// part. Where the player has moved the map, it stays; where he has asked to be led, it shows at least all of that level.
/// </summary>
public sealed class ViewAfterStory : Component
{
    private readonly Sight m_quiet = new();

    private static bool IsBusy => !InputController.Instance.InputEnabled || DialogsController.Instance.GetCountDialogs() > 0
        || DialogRebuild.IsAnyDialogRebuildDisplayed || MapController.Instance is { IsStoryAboutToGoOn: true } or { TouchCameraControl.IsAutoFocus: true };

    protected override void OnFrame()
    {
        MapController map = MapController.Instance!;
        TouchCameraControl view = map.TouchCameraControl;
        if (!view.IsLed || IsBusy)
        {
            m_quiet.Begin();
        }
        else if (m_quiet.Lasts(Sight.OfThing))
        {
            if (Sights.FindInTwo(map.AskedFor is null ? SightKind.Goals | SightKind.Hero : SightKind.Goals).Any())
            {
                map.ScrollToPositionInWorld(RestingView.Near(map, view.Host.Position), animated: true, 0, Ease.InOutQuad, ZoomState.Def);
            }
            view.IsLed = false;
        }
    }
}
