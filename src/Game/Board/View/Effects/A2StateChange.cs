namespace TavinWendle;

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
