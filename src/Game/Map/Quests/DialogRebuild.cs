namespace TavinWendle;

/// <summary>The bubble in which somebody on the map asks to have something rebuilt.</summary>
public class DialogRebuild : Component
{
    public static bool IsAnyDialogRebuildDisplayed => false;
}
