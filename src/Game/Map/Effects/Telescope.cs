namespace TavinWendle;

/// <summary>A telescope that never takes its eye off one thing, wherever that rolls.</summary>
public sealed class Telescope : Component
{
    private SceneObject? m_star;

    [Required, Doc("Where in the scene the thing is found, as \"FarGold/cart\".")]
    public string Star { get; set; } = "";

    protected override void OnStarted() => m_star = Scene.Find(Star);

    protected override void OnFrame()
    {
        if (m_star is { IsDestroyed: false } star)
        {
            Vector3 way = star.Position - Host.Position;
            Host.Rotation = new Vector3(0, 0, float.RadiansToDegrees(MathF.Atan2(way.Y, way.X)));
        }
    }
}
