namespace TavinWendle;

/// <summary>What is seen of the land while somebody speaks.</summary>
/// <param name="feet">So far down he reaches.</param>
/// <param name="work">What the hero speaks of, if it is he.</param>
internal sealed class SpeechView(DialogRebuild speech, SceneObject speaker, float feet, SceneObject? work)
{
    /// <summary>From near: whoever speaks, and the bubble over him.</summary>
    public const float Height = 380;
    private const float Width = 540;

    private static readonly Vector2 s_sizeOfSight = new(300, 200);

    // In a low window, the view of a tall thing ends below what hangs over it: then it goes to the bubble.
    private readonly SceneObject m_speaker = speech.Board is { } words && words.Top > ViewOf(speaker).Top ? speech.Host.Parent! : speaker;

    /// <summary>The camera goes to whoever speaks, or to what he speaks of, but only so far that he and his words are seen, too.</summary>
    public void Lead(SceneObject? topic)
    {
        const float Margin = 10;
        MapController map = MapController.Instance!;
        if (speech.Board?.Grow(Margin) is not { } words)
        {
            EventDispatcher.Instance.Raise(new ScrollMapToTransformEvent { Transform = topic ?? m_speaker, Animated = true });
            return;
        }
        if (topic is null)
        {
            LeadTo(map, m_speaker.Position.AsVector2(), words);
            return;
        }
        Rect view = ViewOf(topic);
        float above = words.Top + map.TopPanelController.HeightOfTopBar - view.Top;
        float below = feet - Margin - map.TopPanelController.HeightOfBottomBeam - view.Y;
        Vector2 missing = new(
            MathF.Min(0, words.X - view.X) + MathF.Max(0, words.Right - view.Right), MathF.Max(above, MathF.Min(0, below)));
        LeadTo(map, view.Center + missing, words.Union(Rect.Around(topic.Position.AsVector2(), s_sizeOfSight)));
    }

    /// <summary>Until the bubble is closed.</summary>
    public void GoNear(SceneObject? topic)
    {
        const float Margin = 12;
        StoryLook.GoNear(speech, topic ?? m_speaker, Width, Height, speech.Board?.Grow(Margin));
    }

    private static Rect ViewOf(SceneObject thing) => MapController.Instance!.TouchCameraControl.ViewFrom(thing.Position.AsVector2());

    private void LeadTo(MapController map, Vector2 place, Rect sight) =>
        map.ScrollToPositionInWorld(new Vector3(place + WayToHero(map, place, sight), 0), animated: true, 0, null, ZoomState.Def);

    /// <summary>
    /// So far the view goes on from whoever speaks to show the hero and the next level, too, or at least one of them. Where there is still
    /// room, it is for what the hero speaks of.
    /// </summary>
    private Vector2 WayToHero(MapController map, Vector2 place, Rect sight)
    {
        const float Air = 12;
        const float MostAir = 50;
        Rect view = map.TouchCameraControl.ViewFrom(place);
        float growth = view.Height / CameraUtils.CameraHeightInPoints;
        float beam = map.TopPanelController.HeightOfBottomBeam * growth;
        float tasks = map.TouchCameraControl.RoomForTasks * growth;
        Rect free = new(view.X + tasks, view.Y + beam, view.Width - tasks, view.Height - beam - (map.TopPanelController.HeightOfTopEdge * growth));
        Rect figure = sight.Union(sight with { Y = feet, Height = 1 });
        Rect hero = map.PlayerAvatar.Body;
        Rect level = MapController.GetLevelButton(LevelsController.Instance.GetLastUnlockedLevelId()) is { Host.IsActive: true } next
            ? Rect.Around(next.Host.Position.AsVector2(), new Vector2(90, 80))
            : hero;
        Rect[] wanted = [hero.Union(level), level, hero];
        // Where the window is too narrow for both, he at least looks out below what hangs at the upper edge. All of the words are seen in any case.
        Rect both = figure.Union(hero);
        Rect seen = both.Height <= free.Height ? both : figure;
        Rect rest = free with { Y = seen.Y, Height = seen.Height };
        Rect all = wanted.Select(one => figure.Union(one.Grow(Air))).FirstOrDefault(one => one.Width <= free.Width && one.Height <= free.Height, rest);
        all = work is null ? all : Stretch(all, Rect.Around(work.Position.AsVector2(), s_sizeOfSight), free.Size);
        // Nobody stands at the very edge while there is room.
        float air = MathF.Min(MostAir, (free.Width - all.Width) / 2);
        all = all with { X = all.X - air, Width = all.Width + (2 * air) };
        return view.Center - place + new Vector2(
            MathF.Min(0, all.X - free.X) + MathF.Max(0, all.Right - free.Right), MathF.Min(0, all.Y - free.Y) + MathF.Max(0, all.Top - free.Top));
    }

    /// <summary>With as much of this thing as fits into so large a view.</summary>
    private static Rect Stretch(Rect all, Rect thing, Vector2 largest)
    {
        (Vector2 low, Vector2 high) = (new Vector2(all.X, all.Y), new Vector2(all.Right, all.Top));
        low = Vector2.Min(low, Vector2.Max(new Vector2(thing.X, thing.Y), high - largest));
        high = Vector2.Max(high, Vector2.Min(new Vector2(thing.Right, thing.Top), low + largest));
        return Rect.Between(low, high);
    }
}
