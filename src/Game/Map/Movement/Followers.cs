namespace TavinWendle;

/// <summary>Stays with another object.</summary>
public sealed class FollowGameObject2D : Component
{
    private readonly List<SceneObject> m_followObjects = [];

    [Doc("The other object.")]
    public SceneObject? Target { get; set; }

    [Doc("Where it stays, seen from there.")]
    public Vector2 Offset { get; set; }

    /// <summary>Takes this object along.</summary>
    public void AddFollowObject(SceneObject thing) => m_followObjects.Add(thing);

    protected override void OnFrame()
    {
        if (!Target.Exists() || Target.Position == Host.Position)
        {
            return;
        }
        Vector3 at = Target.Position with { Z = 0 } + new Vector3(Offset, 0);
        Host.Position = at;
        m_followObjects.ForEach(thing => thing.Position = at);
    }
}

/// <summary>Keeps a camera on an object, for a scene that is led by an animation.</summary>
public sealed class FollowCameraForObject2D : Component
{
    private const float SmallestChange = 0.0001f;

    [Doc("The camera.")]
    public Camera? Camera { get; set; }

    [Doc("The object.")]
    public SceneObject? Target { get; set; }

    [Doc("Where the camera stays, seen from there.")]
    public Vector2 Offset { get; set; }

    [Doc("The width of the object's scale is the size of the view.")]
    public bool Zoom { get; set; }

    [Doc("Whether it works at all.")]
    public bool EditTime { get; set; }

    protected override void OnFrame()
    {
        if (!EditTime || !Camera.Exists() || !Target.Exists())
        {
            return;
        }
        SceneObject eye = Camera.Host;
        if (Thousandths(Target.Position) != Thousandths(eye.Position))
        {
            eye.Position = Target.Position with { Z = eye.Position.Z } + new Vector3(Offset, 0);
        }
        if (Zoom && MathF.Abs(Camera.Size - Target.Scale.X) > SmallestChange)
        {
            Camera.Size = Target.Scale.X;
        }
    }

    private static (int X, int Y, int Z) Thousandths(Vector3 place) => ((int)(place.X * 1000), (int)(place.Y * 1000), (int)(place.Z * 1000));
}

/// <summary>Grows and shrinks with another object.</summary>
public sealed class FollowGameObjectScale : Component
{
    [Doc("The other object.")]
    public SceneObject? Target { get; set; }

    [Doc("Its scale by this much.")]
    public float Ratio { get; set; } = 1;

    protected override void OnFrame()
    {
        if (Target.Exists())
        {
            Host.Scale = Target.Scale * Ratio;
        }
    }
}
