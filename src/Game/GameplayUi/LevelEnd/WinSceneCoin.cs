/*
 * Lends out coins from two pools, one for the board and one for the map, and takes them back
 * instead of destroying them. The pool's callbacks subscribe the coin to the hide event when it is
 * taken, and undo its flight when it returns. A falling coin that touches the end of its way goes
 * back and raises the event by which WinSceneHelper counts the rain down.
 */
namespace TavinWendle;

/// <summary>A coin that rains after a win or flies over the map.</summary>
public sealed class WinSceneCoin : Component, IPoolItem
{
    public const string PREFAB_PATH_MAP = "GameBoard/WinScene/WinSceneCoin";
    public const string PREFAB_PATH_GAME = "GameBoard/WinScene/WinSceneCoinGame";

    private const string EndOfWay = "KillCoinCollider";

    private bool m_isHided;
    /// <summary>
    /// The subscription to the hide event, not a movement. It lasts from taking the coin to giving
    /// it back, and ??= keeps it single.
    /// </summary>
    private IDisposable? m_flight;

    /// <summary>A coin that falls.</summary>
    public static SceneObject FastInstantiateOnGameBoard() => PoolOf(PREFAB_PATH_GAME).Take();

    /// <summary>For the interface of the map: it goes only where it is moved.</summary>
    public static SceneObject FastInstantiateForMap(SceneObject host)
    {
        SceneObject coin = PoolOf(PREFAB_PATH_MAP).Take(host);
        coin.GetComponent<Animator>()?.Enabled = false;
        return coin;
    }

    public void FastDestroy() => Pool.GiveBack(Host);

    public void OnFastInstantiate()
    {
        m_isHided = false;
        m_flight ??= this.Hear<WinSceneCoinHideEvent>(OnCoinHide);
    }

    public void OnFastDestroy()
    {
        m_flight?.Dispose();
        m_flight = null;
        if (ScenesManager.Instance.CurrentScene == Scenes.Game)
        {
            GameSoundManager.PlayCoinEffect();
        }
        // Tweens end before the reset; one still running would overwrite the scale and rotation
        // that the next user expects.
        Tweens.Kill(Host);
        Host.Scale = Vector3.One;
        Host.Rotation = Vector3.Zero;
        if (GetComponent<FlyToMovingTagret>() is { } flight)
        {
            Host.Remove(flight);
        }
    }

    protected override void OnCreated() => GetComponent<FallingBody>()?.Touched.Add(OnTouched);

    private static Pool PoolOf(string template) => Pool.Of(ResourcesManager.Instance.Load<SceneObject>(template)!);

    private void OnTouched(SceneObject other)
    {
        if (other.Name.StartsWith(EndOfWay, StringComparison.Ordinal))
        {
            FastDestroy();
            EventDispatcher.Instance.Raise(new WinSceneCoinCollectedEvent());
        }
    }

    private void OnCoinHide(WinSceneCoinHideEvent e)
    {
        // Hiding only fades the coin. It still falls, and returns to the pool when it touches the
        // end of its way.
        if (!m_isHided && Host.IsActive)
        {
            m_isHided = true;
            CascadeOpacity.AnimateSpritesAndUi(Host, 0, RandomUtils.FloatRange(0.2f, 0.3f), null, Ease.Linear);
        }
    }
}
