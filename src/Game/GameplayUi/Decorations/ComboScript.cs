namespace TavinWendle;

/// <summary>Cheers a chain of merges.</summary>
public sealed class ComboScript : Component
{
    private ParticleStarter? m_particleStarter;

    /// <summary>The height at which the middle of the board lies.</summary>
    public static float RespawnYPosition { get => RunningGame.Single<Place>().Y; set => RunningGame.Single<Place>().Y = value; }

    [Required, Doc("The words.")]
    public Text Text { get; set; } = null!;

    [Required, Doc("Shows and hides them by its triggers \"Show\" and \"Hide\".")]
    public Animator Animator { get; set; } = null!;

    /// <summary>The animator hides the words when it has shown them.</summary>
    public void ShowComboObject()
    {
        Text.Value = $"{(CheerType)RandomUtils.IntRangeRandom(1, 3)}!".ToUpperInvariant();
        Animator.SetTrigger("Show");
        m_particleStarter?.Show();
        Later(0, () => Animator.SetTrigger("Hide"));
    }

    /// <summary>Takes its place over the middle of the board.</summary>
    public void Init()
    {
        Host.Name = "ComboPanel";
        Host.Position = Host.Position with { Y = RespawnYPosition };
    }

    protected override void OnStarted() => m_particleStarter = Host.FindParent<ParticleStarter>();

    private sealed class Place
    {
        public float Y { get; set; }
    }
}
