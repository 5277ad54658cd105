namespace TavinWendle;

/// <summary>Opens the list of worlds from the map. On the first map it comes with level 6.</summary>
public sealed class MiniMapButton : Component
{
    private const string FirstLevel = "6";

    public void OnClick()
    {
        GameSoundManager.PlayButtonClickEffect();
        DialogMiniMap.CreateAndShow(false, Scenes.Unknown);
    }

    protected override void OnStarted()
    {
        if (ScenesManager.Instance.GetCurrentMapScene() == Scenes.MapEngland && !LevelsController.Instance.IsStageCompleted(FirstLevel, 1))
        {
            Host.Active = false;
        }
    }
}
