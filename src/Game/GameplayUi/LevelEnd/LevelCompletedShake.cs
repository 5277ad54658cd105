namespace TavinWendle;

/// <summary>Shakes the view together with the interface.</summary>
public sealed class LevelCompletedShake : Component
{
    private const float Seconds = 0.8f;
    private const float Strength = 5;

    private static readonly string[] s_canvases = ["CanvasUI", "Canvas"];

    public void ShakeCamera()
    {
        List<Canvas> loose = [];
        foreach (string name in s_canvases)
        {
            if (Scene.Find(name)?.GetComponent<Canvas>() is { Mode: CanvasMode.Screen } canvas)
            {
                // Lying in the scene, the interface moves with the view.
                canvas.Mode = CanvasMode.World;
                loose.Add(canvas);
            }
        }
        // Only an interface that fills the view follows when the player changes the window's size.
        Camera.Main.Shake(Seconds, Strength).OnEnd(() => loose.FindAll(Living.Exists).ForEach(static canvas => canvas.Mode = CanvasMode.Screen));
    }
}
