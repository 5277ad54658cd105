/*
 * Fills a basket with gold when the first coin touches its hit box; the coin itself is left alone.
 * Type picks how the gold appears: pieces that rise in turn to set heights, or a single piece that
 * grows. A second, small component passes a call on to the win scene above it in the tree.
 */
namespace TavinWendle;

public enum WinScenePeoples
{
    None = 0,
    Man = 1,
    Boy = 2,
    Girl = 3,
}

/// <summary>A basket. The first coin fills it with gold.</summary>
public sealed class WinSceneBasketCollider : Component
{
    private const string Coin = "WinSceneCoin";
    private const float SecondsBeforeParticle = 0.3f;

    private static readonly float[] s_heightsOfMan = [13, 41, 56];
    private static readonly float[] s_heightsOfGirl = [7.3f, 27.1f, 36.1f];

    private bool m_isStartAnimation;

    [Doc("Whose basket it is.")]
    public WinScenePeoples Type { get; set; }

    [Doc("The gold in it, the lowest first.")]
    public List<SceneObject> Golds { get; set; } = [];

    [Doc("Sparkles over the gold.")]
    public ParticleSystem? Particle { get; set; }

    [Doc("Size of the full gold.")]
    public float FinalScale { get; set; } = 1;

    protected override void OnStarted() => Host.Find<HitBox>()?.Touched.Add(OnTouched);

    private void OnTouched(SceneObject other)
    {
        // The name is matched by its beginning, so "WinSceneCoinGame" counts too. Once the flag is
        // set, later coins change nothing.
        if (m_isStartAnimation || !other.Name.StartsWith(Coin, StringComparison.Ordinal))
        {
            return;
        }
        m_isStartAnimation = true;
        Later(SecondsBeforeParticle, () => Particle?.Play());
        switch (Type)
        {
            case WinScenePeoples.Man:
                Pile(s_heightsOfMan);
                break;
            case WinScenePeoples.Girl:
                Pile(s_heightsOfGirl);
                break;
            case WinScenePeoples.Boy:
                Golds[0].ScaleTo(new Vector3(FinalScale), 0.6f, Axes.Y);
                break;
        }
    }

    private void Pile(float[] heights)
    {
        // Widening ends after 0.2 + 0.1 = 0.3 seconds, just as the lowest gold reaches its height.
        // It reads Golds[0], so the list must not be empty.
        Tweens.Sequence().Delay(0.2f).Then(Golds[0].ScaleTo(new Vector3(FinalScale), 0.1f, Axes.X));
        for (int i = 0; i < Math.Min(Golds.Count, heights.Length); i++)
        {
            // Each piece starts when the one before has arrived: three of them start at 0, 0.3 and
            // 0.6 seconds and are done at 0.9. The shorter of the two lists sets how many move.
            Tweens.Sequence().Delay(i * 0.3f).Then(Golds[i].MoveLocalTo(new Vector3(0, heights[i], 0), 0.3f, Axes.Y));
        }
    }
}

/// <summary>The people tell their scene when they stand in their places.</summary>
public sealed class HumansWinScene : Component
{
    public void SetIdleState() => Host.FindParent<WinSceneDialog>()?.SetIdleState();
}
