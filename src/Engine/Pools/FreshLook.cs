namespace TavinWendle.Engine;

/// <summary>Gives a used object the look back that a new one has: places, sizes, colours, orders and switches.</summary>
internal static class FreshLook
{
    public static void Restore(SceneObject fresh, SceneObject used)
    {
        used.Scale = fresh.Scale;
        used.Rotation = fresh.Rotation;
        foreach ((Component from, Component to) in fresh.ComponentList.Zip(used.ComponentList))
        {
            if (from.GetType() == to.GetType() && from is Drawable or CanvasGroup or UiRect)
            {
                RestorePart(from, to);
            }
        }
        foreach ((SceneObject from, SceneObject to) in fresh.ChildList.Zip(used.ChildList))
        {
            if (from.Name == to.Name)
            {
                Restore(from, to);
                to.LocalPosition = from.LocalPosition;
                to.Active = from.Active;
            }
        }
    }

    private static void RestorePart(Component from, Component to)
    {
        foreach (AuthoredProperty property in Authored.Of(from.GetType()).Properties)
        {
            // Pictures and texts are chosen by whoever takes the object.
            if (property.Type.IsValueType)
            {
                property.Copy(from, to, static thing => thing);
            }
        }
        to.Enabled = from.Enabled;
    }
}
