namespace TavinWendle;

/// <summary>Puts a copy of a template in the place of its children when it is first switched on.</summary>
public sealed class ZQObjectRef : Component
{
    private SceneObject? m_instance;

    [Required, Doc("What is put here.")]
    public SceneObject Template { get; set; } = null!;

    protected override void OnEnabled()
    {
        if (m_instance is not null)
        {
            return;
        }
        foreach (SceneObject child in Host.Children)
        {
            child.Destroy();
        }
        m_instance = Template.Copy(Host);
        m_instance.LocalPosition = Vector3.Zero;
        m_instance.Rotation = Vector3.Zero;
        m_instance.Scale = Vector3.One;
    }
}
