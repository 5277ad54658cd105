/*
 * Sends one icon per item along a drawn way, then flashes at the centre and reports back. Run sets
 * all of it going with timers that count from its call and don't wait for each other. OnStarted
 * gathers the ways, so a Run before it finds none. Each icon sits in a holder: Fly moves the
 * holder along the points while the icon turns inside it, and ShareAt sets the pace from
 * AnimationCurve.
 */
namespace TavinWendle;

/// <summary>
/// The first form of <see cref="SpinEffect2"/>: its icons fly along a way that was drawn by hand. It says in the log that it
/// was never finished.
/// </summary>
public sealed class SpinEffect : Component
{
    private const float BetweenIcons = 0.19f;
    private const float SecondsOfTurn = 2;
    private const float UntilFlash = 6;
    private const float SecondsOfFlash = 6;
    private const float UntilEnd = 12;

    private IReadOnlyList<SpinEffectSpline> m_splines = [];

    [Doc("One icon flies for each of them.")]
    public List<CurrencyType> Items { get; set; } = [];

    [Required, Doc("Here it flashes.")]
    public SceneObject Center { get; set; } = null!;

    [Doc("Effects of the flash.")]
    public List<string> FlashParticles { get; set; } = [];

    [Doc("An effect that follows each icon.")]
    public string TrailParticle { get; set; } = "";

    [Doc("How far along its way an icon is, as seconds and share. It flies until the last of them.")]
    public List<Vector2> AnimationCurve { get; set; } = [];

    /// <summary>
    /// The last point gives the length of the flight, so the points must be in order of time. An
    /// empty curve gives 0.
    /// </summary>
    private float FlightSeconds => AnimationCurve.Count > 0 ? AnimationCurve[^1].X : 0;

    public void DebugRun() => Run();

    public void Run(Action? onTimeToRunTransition = null, Action? onEndCallback = null)
    {
        Log.Check(false, "SpinEffect - not implemented");
        List<EmptyImage> icons = Items.ConvertAll(_ => MakeIcon());
        // Without an InPath way no icon flies, but the timers below still run.
        if (m_splines.FirstOrDefault(static spline => spline.PathType == SpinEffectSplineType.InPath) is { } way)
        {
            Vector3[] points = way.GetControlPoints(isCircular: false);
            for (int i = 0; i < icons.Count; i++)
            {
                EmptyImage icon = icons[i];
                // The icons leave one after another: the third starts after 0.38 seconds.
                Later(BetweenIcons * i, () => Fly(icon, points));
            }
        }
        // This is when the first icon arrives; the later ones are still on their way.
        Later(FlightSeconds, () => onTimeToRunTransition?.Invoke());
        Later(UntilFlash, () => FlashParticles.ForEach(path => CreateParticle(path, Host)?.Destroy(SecondsOfFlash)));
        Later(UntilEnd, () => onEndCallback?.Invoke());
    }

    protected override void OnStarted() => m_splines = Host.FindAll<SpinEffectSpline>();

    private EmptyImage MakeIcon()
    {
        SceneObject holder = new("Item", Host);
        holder.Add<UiRect>();
        // The trail hangs on the holder and not on the icon, so it follows the flight without
        // turning.
        CreateParticle(TrailParticle, holder);
        EmptyImage icon = EmptyImage.FastInstantiate(holder);
        icon.Host.TurnBy(360, SecondsOfTurn).Loops(Tween.Endless);
        return icon;
    }

    private void Fly(EmptyImage icon, Vector3[] points)
    {
        SceneObject holder = icon.Host.Parent!;
        holder.Position = points[0];
        holder.Follow(points, FlightSeconds, keepZ: true).Ease(ShareAt).OnEnd(icon.FastDestroy);
    }

    /// <summary>How far an icon has come after this share of its time.</summary>
    private float ShareAt(float time)
    {
        float seconds = time * FlightSeconds;
        int next = AnimationCurve.FindIndex(point => point.X >= seconds);
        if (next <= 0)
        {
            // No point at or after this time, as with an empty curve, means that the way is done.
            // Index 0 means that the curve hasn't begun, so its first share holds.
            return next < 0 ? 1 : AnimationCurve[0].Y;
        }
        (Vector2 before, Vector2 after) = (AnimationCurve[next - 1], AnimationCurve[next]);
        // With the points (0, 0), (1, 0.2) and (2, 1), a time of 0.75 is 1.5 seconds, halfway
        // between the last two, which gives 0.6. The point before lies earlier than this time and
        // the one after doesn't, so the divisor is above zero.
        return float.Lerp(before.Y, after.Y, (seconds - before.X) / (after.X - before.X));
    }

    private SceneObject? CreateParticle(string path, SceneObject parent)
    {
        SceneObject? effect = path.Length > 0 ? ResourcesManager.Instance.Load<SceneObject>(path)?.Copy(parent) : null;
        effect?.Position = Center.Position with { Z = 0 };
        return effect;
    }
}
