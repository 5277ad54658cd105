namespace TavinWendle;

/// <summary>Shakes the view together with the interface.</summary>
public sealed class LevelCompletedShake : Component
{
    private const float Seconds = 0.8f;
    private const float Strength = 5;

    private static readonly string[] s_canvases = ["CanvasUI", "Canvas"];

    public void ShakeCamera()
    {
        foreach (string name in s_canvases)
        {
            // Lying in the scene, the interface moves with the view.
            Scene.Find(name)?.GetComponent<Canvas>()?.Mode = CanvasMode.World;
        }
        Camera.Main.Shake(Seconds, Strength);
    }
}
