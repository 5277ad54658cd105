/*
 * Copies the rainbow template to its place one second after StartRainbow, which a
 * RainbowStartEvent also calls; every call adds another copy.
 */
namespace TavinWendle;

/// <summary>A rainbow stands over the finished monument.</summary>
public sealed class RainbowScript : Component
{
    [Required, Doc("Template of the rainbow.")]
    public SceneObject RainbowPrefab { get; set; } = null!;

    [Required, Doc("Where it stands.")]
    public SceneObject ObjectPosition { get; set; } = null!;

    public void StartRainbow() => Later(1, () => RainbowPrefab.Copy(ObjectPosition));

    protected override void OnCreated() => this.Hear<RainbowStartEvent>(_ => StartRainbow());
}
