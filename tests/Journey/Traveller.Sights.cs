namespace TavinWendle.Journey;

// What he wants to see on a map, and what lies over it.
public sealed partial class Traveller
{
    private const double SecondsToLookAround = 1.2;
    private const float Still = 0.3f;

    private readonly HashSet<string> m_missed = [];

    private static bool IsUnderButtons(Vector2 place) => MapController.Instance is { } map && map.TopPanelController.FreeView.Contains(place)
        && Mouse.Find(new Vector3(place, 0)) is { } hit && hit.IsBelow(map.Menu);

    private static Rect BoxOf(SceneObject thing)
    {
        Corners corners = thing.Rect!.WorldCorners();
        return Rect.Between(corners.BottomLeft.AsVector2(), corners.TopRight.AsVector2());
    }

    /// <summary>The buttons at the edges have slid aside by now. What lies out of the picture is not missed.</summary>
    private void LookAround()
    {
        LetViewRest();
        if (DialogRebuild.Open is not null || Dialog is not null || MapController.Instance is not { } map)
        {
            return;
        }
        string level = LevelsController.Instance.GetLastUnlockedLevelId();
        if (MapController.GetLevelButton(level) is { Host.IsActive: true, Button.Interactable: true } next)
        {
            Miss($"level {level}", next.Pin.Host.Position.AsVector2());
        }
        // Back from a side road, or after a no, the view stays there.
        if (!m_hasRefused && MapController.GetLevelButton(level) is { } goal && map.TopPanelController.FreeView.Contains(goal.Host.Position.AsVector2())
            && map.PlayerAvatar.Host.Find("head")?.GetComponent<SpriteRenderer>() is { } head)
        {
            Miss($"the hero's face at level {level}", head.Bounds.Center);
        }
        foreach (BuildingPanel price in Scene.FindAll<BuildingPanel>().Where(static price => price.GetComponent<CanvasGroup>() is { Alpha: 1 }))
        {
            Rect box = price.Box.Grow(-20);
            Miss($"the price at {box.Center.X:0} {box.Center.Y:0} before level {level}", new Vector2(box.X, box.Center.Y), box.Center, new Vector2(box.Right, box.Center.Y));
        }
    }

    private static Vector2 Middle => CameraUtils.CameraViewRect.Center;

    private void LetViewRest()
    {
        const double Longest = 8;
        (Vector2 place, double since) = (Middle, Clock.RealTime);
        for (double end = since + Longest; Clock.RealTime < Math.Min(end, since + SecondsToLookAround); Game.Frame())
        {
            if (Vector2.Distance(place, Middle) > Still)
            {
                (place, since) = (Middle, Clock.RealTime);
            }
        }
    }

    private void Miss(string what, params Vector2[] places)
    {
        if (Array.Exists(places, IsUnderButtons) && m_missed.Add(what))
        {
            Remark($"{Mouse.Find(new Vector3(Array.Find(places, IsUnderButtons), 0))!.Path} lies over {what}");
        }
    }

    /// <summary>While the view still moves, nobody can tell where they will stand. In a scene that hides the bars, all of the picture is free.</summary>
    private void LookAtWords(DialogRebuild bubble)
    {
        const float Border = 4;
        const double Moment = 0.1;
        Vector2 before = Middle;
        Game.Seconds(Moment);
        if (Vector2.Distance(before, Middle) < Still && bubble.Exists() && MapController.Instance is { } map && bubble.Back is { } board)
        {
            Rect view = (map.Menu.GetComponent<CanvasGroup>()!.Alpha < 1 ? CameraUtils.CameraViewRect : map.TopPanelController.FreeView).Grow(Border);
            Rect words = BoxOf(board);
            if (words.X < view.X || words.Right > view.Right || words.Y < view.Y || words.Top > view.Top)
            {
                Remark($"the edge of the picture cuts off \"{bubble.Title.Value.ReplaceLineEndings(" ")}\"");
            }
            // Before the reward is taken nobody plays on.
            if (!map.IsClaimOpen && Sights.BoxesOf(SightKind.NewLevels).Any(pin => words.Contains(pin.Center)))
            {
                Remark($"a level to play lies under \"{bubble.Title.Value.ReplaceLineEndings(" ")}\"");
            }
        }
    }
}
