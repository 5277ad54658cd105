namespace TavinWendle;

/// <summary>What the sheriff throws onto the board.</summary>
public abstract class CellsKillerMowItem : Component, IPoolItem
{
    private const int OrderInFlight = 100;

    private readonly string ANIMATION_ID = UniqueAnimationId.Get();
    private SceneObject? m_particle;

    [Doc("Goes off with it.")]
    public SceneObject? ParticlePrefab { get; set; }

    public static T Create<T>(Vector3 position) where T : CellsKillerMowItem =>
        Pool.Of(ResourcesManager.Instance.Load<SceneObject>($"GameBoard/{typeof(T).Name}")!).Take(null, position).GetComponent<T>()!;

    /// <summary>Flies from the emitter to where it stands now.</summary>
    public void AnimateSpawn(float delay, SceneObject emiter, float moveTime, Action? onComplete)
    {
        Vector3 destination = Host.Position;
        Host.Scale = Vector3.Zero;
        Host.Position = emiter.Position;
        SetOrder(OrderInFlight);
        Tweens.Sequence(ANIMATION_ID)
            .At(delay, emiter.Punch(new Vector3(0.2f, 0.2f, 0), 0.2f, 2))
            .At(delay + 0.2f, GameSoundManager.PlayTargetSpawnEffect)
            .At(delay + 0.2f, Host.MoveTo(destination, moveTime).Ease(Ease.InSine))
            .OnEnd(() =>
            {
                onComplete?.Invoke();
                Host.Punch(new Vector3(0.4f, 0.4f, 0), 0.3f, 2).Id(ANIMATION_ID).OnEnd(() => SetOrder(1));
            });
        Tweens.Sequence(ANIMATION_ID).Delay(delay).Then(Host.ScaleTo(1, moveTime * 0.4f));
    }

    public void AnimateAttention()
    {
        Host.Scale = Vector3.Zero;
        Tweens.Sequence(ANIMATION_ID)
            .Then(Host.ScaleTo(1.3f, 0.25f)).Then(Host.ScaleTo(1, 0.25f).Ease(Ease.InOutCubic))
            .Then(Host.ScaleTo(1.3f, 0.25f)).Then(Host.ScaleTo(1, 0.25f).Ease(Ease.InOutCubic));
    }

    public void AnimateHideAndDestroy(float delay, bool explode, Action? onComplete) =>
        Tweens.Sequence(ANIMATION_ID)
            .At(delay, Host.ScaleTo(0, 0.5f))
            .At(0.2f, () =>
            {
                if (explode && m_particle.Exists())
                {
                    // It must be seen while the bomb itself shrinks.
                    m_particle.SetParent(Host.Parent, keepPlace: true);
                    m_particle.Scale = Vector3.One;
                    m_particle.Active = true;
                    GameSoundManager.PlayBombExplosionEffect();
                }
                onComplete?.Invoke();
            })
            .At(1.7f, DestroySelf);

    public void DestroySelf()
    {
        m_particle.OrNone()?.Destroy();
        m_particle = null;
        if (this.Exists())
        {
            Pool.GiveBack(Host);
        }
    }

    public void OnFastInstantiate() => CreateParticle();

    public void OnFastDestroy()
    {
        Tweens.Kill(ANIMATION_ID);
        Host.Position = Vector3.Zero;
        Host.Scale = Vector3.One;
    }

    protected override void OnStarted() => CreateParticle();

    private void CreateParticle()
    {
        if (m_particle is null && ParticlePrefab is not null)
        {
            m_particle = ParticlePrefab.Copy(Host);
            m_particle.LocalPosition = new Vector3(0, 0, m_particle.LocalPosition.Z);
            m_particle.Active = false;
        }
    }

    private void SetOrder(int order) => GetComponent<SpriteRenderer>()!.Order = order;
}

/// <summary>Marks a cell that will be gone.</summary>
public sealed class CellsKillerTarget : CellsKillerMowItem;

public sealed class CellsKillerBomb : CellsKillerMowItem;
