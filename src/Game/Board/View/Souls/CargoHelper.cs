/*
 * Keeps a list of cargo and a five-second timer that makes a random one jump. Play restarts the
 * timer, so adding or removing cargo, or lifting a piece, puts the next jump off. Select runs when
 * the time is up and starts the timer again. The listener and the timer last from the first Add to
 * the last Remove.
 */
namespace TavinWendle;

/// <summary>Lets one cargo jump now and then, so that it is not forgotten.</summary>
public sealed class CargoHelper
{
    private const float Delay = 5;
    private const int MovesBeforeFirst = 5;

    private readonly string m_animationId = UniqueAnimationId.Get();
    private readonly List<PieceCargo> m_cargo = [];

    public static CargoHelper Instance => RunningGame.Single<CargoHelper>();

    public void Add(PieceCargo cargo)
    {
        if (m_cargo.Count == 0)
        {
            EventDispatcher.Instance.AddListener<StartPieceLevitation>(OnStartPieceLevitation);
        }
        m_cargo.Add(cargo);
        Play();
    }

    public void Remove(PieceCargo cargo)
    {
        if (!m_cargo.Remove(cargo))
        {
            return;
        }
        if (m_cargo.Count > 0)
        {
            Play();
            return;
        }
        // Select draws from the list, so the timer must not outlive the last cargo.
        Tweens.Kill(m_animationId);
        EventDispatcher.Instance.RemoveListener<StartPieceLevitation>(OnStartPieceLevitation);
    }

    public void Play()
    {
        Tweens.Kill(m_animationId);
        Tweens.After(Delay, Select).Id(m_animationId);
    }

    public void Select()
    {
        if (GameManager.Instance.Moves >= MovesBeforeFirst)
        {
            SceneObject chosen = m_cargo[RandomUtils.IntRangeRandom(0, m_cargo.Count)].Host;
            chosen.JumpLocalTo(chosen.LocalPosition, 20, 2, 0.6f);
        }
        Play();
    }

    private void OnStartPieceLevitation(StartPieceLevitation e) => Play();
}
