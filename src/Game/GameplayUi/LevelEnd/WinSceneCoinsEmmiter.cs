/*
 * Waits for its delay, then plays a sound, copies a burst onto its host and pushes pooled coins
 * out with random strength. WinSceneHelper must set Delay, CoinsCount and Force before it calls
 * Run. A hide event kills the waiting timer by its id, so an emitter that has not thrown by then
 * stays quiet.
 */
namespace TavinWendle;

/// <summary>Throws coins out of a cell.</summary>
public sealed class WinSceneCoinsEmmiter : Component
{
    private const string Burst = "GameBoard/rewardCoinsWinScene";
    private const int OrderOfFlight = 200;

    private readonly string TWEEN_ID = UniqueAnimationId.Get();

    [Doc("Least and greatest push to the side.")]
    public Vector2 XForce { get; set; }

    [Doc("Least and greatest push upwards.")]
    public Vector2 YForce { get; set; }

    /// <summary>Seconds before it throws.</summary>
    public float Delay { get; set; }

    public int CoinsCount { get; set; }

    /// <summary>1 throws as far as a castle does.</summary>
    public float Force { get; set; }

    public void Run() => Later(Delay, Throw).Id(TWEEN_ID);

    protected override void OnStarted() => this.Hear<WinSceneCoinHideEvent>(OnCoinHide);

    private void OnCoinHide(WinSceneCoinHideEvent e) => Tweens.Kill(TWEEN_ID);

    private void Throw()
    {
        GameSoundManager.PlayExplosionObjectsEffect();
        ResourcesManager.Instance.Load<SceneObject>(Burst)?.Copy(Host);
        for (int i = 0; i < CoinsCount; i++)
        {
            SceneObject coin = WinSceneCoin.FastInstantiateOnGameBoard();
            coin.SetParent(Host, keepPlace: false);
            coin.LocalPosition = Vector3.Zero;
            // Force narrows the sideways range at both ends, but upwards only the top. With Force
            // 0.5, sideways limits -2 and 2 become -1 and 1, while upward limits 4 and 8 become 4
            // and 6.
            coin.GetComponent<FallingBody>()!.Push(new Vector2(
                RandomUtils.FloatRange(XForce.X * Force, XForce.Y * Force),
                RandomUtils.FloatRange(YForce.X, YForce.X + ((YForce.Y - YForce.X) * Force))));
            coin.GetComponent<SpriteRenderer>()!.Order += OrderOfFlight;
        }
    }
}
