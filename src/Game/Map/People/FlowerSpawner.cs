using Config;

namespace TavinWendle;

/// <summary>Flowers that grow one by one when the reward of a level is delivered, and stay.</summary>
public sealed class FlowerSpawner : Component
{
    private const float UntilFirst = 0.5f;
    private const float GrowSeconds = 0.2f;
    private const float SwingSeconds = 0.12f;

    private bool m_isVisible;

    [Required, Doc("Id of the level.")]
    public string Level { get; set; } = "";

    [Doc("Its stage.")]
    public int Stage { get; set; } = 1;

    [Doc("In the order in which they grow.")]
    public List<SpriteRenderer> Flowers { get; set; } = [];

    [Doc("Seconds between two flowers.")]
    public float Delay { get; set; } = 0.15f;

    [Doc("The grass is happy here.")]
    public SceneObject? ParticleTarget { get; set; }

    private Key<bool> HaveGrown => new($"{UMFields.CURRENT_MAP_FLOWERS().Path}/{Host.Name}", false);

    public void ToggleVisibility(bool visible, bool animated, bool force)
    {
        if (m_isVisible && !force)
        {
            return;
        }
        m_isVisible = visible;
        if (visible && animated)
        {
            Grow();
        }
        else
        {
            Flowers.ForEach(flower => flower.Enabled = visible);
        }
    }

    protected override void OnCreated()
    {
        this.Hear<BatchEndEvent>(OnBatchEnd);
        this.Hear<ResourcesDeliveryCompletedEvent>(OnResourcesDeliveryCompleted);
    }

    protected override void OnStarted() => ToggleVisibility(UserManager.Instance.GetValue(HaveGrown), animated: false, force: false);

    private void Grow()
    {
        UserManager.Instance.SetValue(HaveGrown, true);
        GameSoundManager.PlayFlowersEffect();
        if (ParticleTarget is not null)
        {
            ResourcesManager.Instance.Load<SceneObject>("map/grassHappy")?.Copy(ParticleTarget);
        }
        for (int i = 0; i < Flowers.Count; i++)
        {
            SpriteRenderer flower = Flowers[i];
            SceneObject thing = flower.Host;
            Vector3 size = thing.Scale;
            thing.Scale = Vector3.Zero;
            flower.Enabled = true;
            Tweens.Sequence().Delay(i * Delay + UntilFirst)
                .Then(() => ResourcesManager.Instance.Load<SceneObject>("map/fireworks_flowers")?.Copy(thing))
                .Then(thing.ScaleTo(size * 1.7f, GrowSeconds).Ease(Ease.OutBack))
                .With(flower.FadeTo(1, GrowSeconds))
                .Then(thing.ScaleTo(size, SwingSeconds).Ease(Ease.OutBack))
                .Then(thing.ScaleTo(size * 1.2f, SwingSeconds).Ease(Ease.OutBack))
                .Then(thing.ScaleTo(size, SwingSeconds).Ease(Ease.OutBack));
        }
    }

    /// <summary>The tiles show them now.</summary>
    private void OnBatchEnd(BatchEndEvent e) => ToggleVisibility(visible: false, animated: false, force: true);

    private void OnResourcesDeliveryCompleted(ResourcesDeliveryCompletedEvent e)
    {
        if (e.LevelDef == new LevelDef(Level, Stage))
        {
            ToggleVisibility(visible: true, animated: true, force: false);
        }
    }
}
