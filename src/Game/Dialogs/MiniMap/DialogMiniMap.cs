namespace TavinWendle;

/// <summary>The map of all worlds, from which the player travels to another one.</summary>
public sealed class DialogMiniMap : DialogGeneric2
{
    /// <summary>The levels that pay energy light up after the way to their world.</summary>
    public bool HighlightEnergyAfterSceneLoad { get; set; }

    public static DialogMiniMap? CreateAndShow(bool storyCompleted, Scenes targetScene) => null;
}
