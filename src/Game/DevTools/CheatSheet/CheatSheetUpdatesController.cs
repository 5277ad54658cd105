namespace TavinWendle;

/// <summary>Marks where the news of updates will stand.</summary>
public sealed class CheatSheetUpdatesController : Component
{
    [Doc("The words on its button.")] public Text? BtnText { get; set; }
}
