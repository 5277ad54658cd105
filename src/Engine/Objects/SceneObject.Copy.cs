/*
 * Copies a tree of objects in two passes. CopyTree first makes every object and component and
 * records which copy belongs to which original; CopyDraft then fills in the authored properties
 * with that record at hand. The result stays a draft until Copy calls ComeAlive.
 */
namespace TavinWendle.Engine;

// Copies of templates and of living objects.
public sealed partial class SceneObject
{
    /// <summary>
    /// A living copy with the look that the original has now. Subscriptions, tweens and routines are not copied.
    /// </summary>
    public SceneObject Copy(SceneObject? parent = null)
    {
        SceneObject copy = CopyDraft();
        copy.ComeAlive(parent);
        return copy;
    }

    /// <summary>A copy that does not live yet.</summary>
    public SceneObject CopyDraft()
    {
        Dictionary<object, object> copies = new(ReferenceEqualityComparer.Instance);
        SceneObject copy = CopyTree(copies);
        copy.Name = $"{Name}(Clone)";
        // A reference to something inside the copied tree becomes its copy; one to anything
        // outside stays as it is. This needs the finished record, since a property may point to an
        // object further down.
        Func<object, object> toCopy = thing => copies.GetValueOrDefault(thing, thing);
        foreach ((object original, object made) in copies)
        {
            if (original is Component component)
            {
                foreach (AuthoredProperty property in Authored.Of(component.GetType()).Properties)
                {
                    property.Copy(component, made, toCopy);
                }
                ((Component)made).Enabled = component.Enabled;
            }
        }
        return copy;
    }

    private SceneObject CopyTree(Dictionary<object, object> copies)
    {
        SceneObject copy = new()
        {
            Name = Name,
            Tag = Tag,
            CameraLayer = CameraLayer,
            m_active = m_active,
            m_localPosition = m_localPosition,
            m_scale = m_scale,
            m_rotation = m_rotation,
        };
        copies[this] = copy;
        foreach (Component component in m_components)
        {
            Component made = (Component)Activator.CreateInstance(component.GetType())!;
            copies[component] = made;
            made.Host = copy;
            // Added directly, because Add would also create needed components, which the loop
            // copies anyway, and would report a change of the tree.
            copy.m_components.Add(made);
        }
        foreach (SceneObject child in m_children)
        {
            SceneObject childCopy = child.CopyTree(copies);
            childCopy.Parent = copy;
            copy.m_children.Add(childCopy);
        }
        return copy;
    }
}
