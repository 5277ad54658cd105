namespace TavinWendle;

/// <summary>Lights a firework at each of its places.</summary>
public sealed class DialogLevelCompletedFireworks : Component
{
    [Required, Doc("One firework.")]
    public SceneObject Firework { get; set; } = null!;

    protected override void OnStarted()
    {
        foreach (SceneObject place in Host.Children)
        {
            Firework.Copy(place).LocalPosition = default;
        }
    }
}
