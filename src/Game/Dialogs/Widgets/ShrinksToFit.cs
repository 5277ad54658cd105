namespace TavinWendle;

/// <summary>A row that grows with what is in it. Where that is more than its place holds, all of it becomes smaller.</summary>
[Needs(typeof(UiRect))]
public sealed class ShrinksToFit : Component
{
    [Required, Doc("The room for it.")]
    public float Width { get; set; }

    protected override void OnFrame()
    {
        float scale = MathF.Min(1, Width / MathF.Max(1, Host.Rect!.FullSize.X));
        if (scale != Host.Scale.X)
        {
            Host.Scale = new Vector3(scale);
        }
    }
}
