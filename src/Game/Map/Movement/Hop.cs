namespace TavinWendle;

/// <summary>Somebody hops on the spot once, whatever his own animation does meanwhile.</summary>
internal static class Hop
{
    private const string Name = "Hop";
    private const float Seconds = 0.45f;
    private const float Height = 16;
    private const float Stretch = 0.13f;

    public static void Begin(SceneObject thing)
    {
        SceneObject? home = thing.Parent;
        if (home?.Name == Name)
        {
            return;
        }
        // His own animation moves him; the hop moves what carries him.
        int index = thing.Index;
        SceneObject lift = new(Name, home) { Index = index };
        thing.SetParent(lift, keepPlace: false);
        Vector3 foot = thing.LocalPosition;
        Tweens.To(lift, static () => 0f, 1f, Seconds, float.Lerp, share =>
        {
            float stretch = Stretch * MathF.Sin(share * 3 * MathF.PI) * (1 - share);
            Vector3 scale = new(1 - (stretch / 2), 1 + stretch, 1);
            lift.Scale = scale;
            lift.LocalPosition = (foot * (Vector3.One - scale)) + new Vector3(0, Height * MathF.Sin(share * MathF.PI), 0);
        }).Ease(Ease.Linear).OnEnd(() =>
        {
            if (thing.Exists() && thing.Parent == lift)
            {
                thing.SetParent(home, keepPlace: false);
                thing.Index = lift.Index;
            }
            lift.Destroy();
        });
    }
}
