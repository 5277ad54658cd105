namespace TavinWendle;

/// <summary>A picture that wobbles: it gets wider as it gets lower.</summary>
[Needs(typeof(SpriteRenderer))]
public sealed class SpriteDeformer : Component
{
    private SpriteRenderer? m_renderer;
    private Vector3 m_size;

    [Doc("Part of its size by which it changes.")]
    public float Strength { get; set; } = 0.08f;

    [Doc("Seconds of one wobble.")]
    public float Period { get; set; } = 0.5f;

    public Sprite? Sprite { get => Renderer.Sprite; set => Renderer.Sprite = value; }

    private SpriteRenderer Renderer => m_renderer ??= GetComponent<SpriteRenderer>()!;

    protected override void OnCreated() => m_size = Host.Scale;

    protected override void OnFrame()
    {
        float change = Strength * MathF.Sin((float)(Clock.Time / Period * Math.Tau));
        Host.Scale = m_size * new Vector3(1 + change, 1 - change, 1);
    }
}

/// <summary>For pieces that change their look in the first land: the wobbling picture takes the place of the still one for a while.</summary>
public sealed class A2StateChange : Component
{
    private const string FirstLand = "World_1";

    [Required, Doc("Plays the change by its trigger \"Play\".")]
    public Animator Animator { get; set; } = null!;

    [Required, Doc("Holds the wobbling picture.")]
    public SceneObject HostDeformer { get; set; } = null!;

    [Required, Doc("The still picture.")]
    public SpriteRenderer Render { get; set; } = null!;

    [Required, Doc("Knows the icon id of the still picture.")]
    public SpriteLoader SpriteLoader { get; set; } = null!;

    private string Deformed => SpriteLoader.TexturePath + "_deform";

    public void StartAnimation()
    {
        if (LevelsController.Instance.CurrentWorldName is null or "" or FirstLand && IconManager.Instance.IsSpriteExist(Deformed))
        {
            HostDeformer.Active = true;
            RefreshTexture();
            Render.Enabled = false;
            Animator.SetTrigger("Play");
        }
    }

    public void RefreshTexture() => HostDeformer.Find<SpriteDeformer>()?.Sprite = IconManager.Instance.GetSpriteById(Deformed);

    public void EndAnimation()
    {
        HostDeformer.Active = false;
        Render.Enabled = true;
    }
}
