namespace TavinWendle.Tests.Dialogs;

/// <summary>Parts of windows that a player sees, then doesn't see, and then sees again.</summary>
internal static class Flashes
{
    private const float Faint = 0.1f;
    private const float Tiny = 4;

    /// <summary>So far a window may swing over its place, and a part at the edge out of view.</summary>
    private const float Overshoot = 150;

    /// <summary>Looks at each frame of the time to come. Windows that leave don't count.</summary>
    public static IEnumerable<string> Find(HeadlessGame game, double seconds)
    {
        HashSet<Drawable> seen = [];
        HashSet<Drawable> gone = [];
        SortedSet<string> flashes = [];
        for (double time = 0; time < seconds; time += HeadlessGame.FrameLength)
        {
            HashSet<Drawable> now = [.. DialogsController.Instance.GetDialogs<DialogGeneric2>()
                .Where(static dialog => dialog.CurrentDialogState is not (DialogState.StartHideAnimation or DialogState.EndHideAnimation))
                .SelectMany(static dialog => dialog.Host.FindAll<Drawable>())
                .Where(one => one.Host.FindParent<ScrollView>() is null && IsSeen(one, seen.Contains(one) ? Overshoot : 0))];
            flashes.UnionWith(now.Where(gone.Contains).Select(static one => one.Host.Path));
            gone.UnionWith(seen.Except(now));
            seen.UnionWith(now);
            game.Frame();
        }
        return flashes;
    }

    private static bool IsSeen(Drawable part, float beyondEdge)
    {
        float alpha = part.Alpha;
        for (SceneObject? above = part.Host; above is not null; above = above.Parent)
        {
            alpha *= above.IsHidden ? 0 : part is Graphic && above.GetComponent<CanvasGroup>() is { } group ? group.Alpha : 1;
        }
        Rect box = BoxOf(part);
        return alpha > Faint && MathF.Min(box.Width, box.Height) > Tiny && box.Overlaps(CameraUtils.CameraViewRect.Grow(beyondEdge));
    }

    private static Rect BoxOf(Drawable part)
    {
        if (part is not Graphic graphic)
        {
            return (part as SpriteRenderer)?.Bounds ?? default;
        }
        Corners corners = graphic.Rect.WorldCorners();
        Vector2[] ends = [corners.BottomLeft.AsVector2(), corners.TopLeft.AsVector2(), corners.TopRight.AsVector2(), corners.BottomRight.AsVector2()];
        return Rect.Between(ends.Aggregate(Vector2.Min), ends.Aggregate(Vector2.Max));
    }
}
