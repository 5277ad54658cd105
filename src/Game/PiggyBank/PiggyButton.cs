namespace TavinWendle;

/// <summary>Leads to the piggy bank while that is out of view.</summary>
public sealed class PiggyButton : Component
{
    public static void OnClick()
    {
        GameSoundManager.PlayButtonClickEffect();
        PiggyService.Current?.ForceShowDialog();
    }
}
