namespace TavinWendle;

/// <summary>The hero on the map.</summary>
public class PlayerAvatar : Component
{
    [Required, Doc("Above his head: bubbles hang here.")]
    public SceneObject DialogPoint { get; set; } = null!;

    /// <summary>Id of the level at which he stands.</summary>
    public string CurrentPosition { get; private set; } = "";

    public bool IsVisible { get; private set; } = true;

    /// <summary>Walks on to the pin of that level.</summary>
    public void ChangePosition(string levelId, Action onComplete) => onComplete();
}
