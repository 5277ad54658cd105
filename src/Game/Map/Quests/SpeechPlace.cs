namespace TavinWendle;

/// <summary>Where the board of whoever speaks hangs.</summary>
internal sealed class SpeechPlace(DialogRebuild speech, MapController map)
{
    /// <summary>
    /// The board stays on the land, out of the bar at the upper edge and off the faces of those behind it: it moves a little, or hangs below
    /// whoever speaks. What a level pays belongs to nobody: it hangs anywhere in the view.
    /// </summary>
    public void Take(SceneObject back)
    {
        const float Margin = 10;
        const float WorkOfAScene = 7000;
        const float FromTopToHead = 30;
        const float Highest = 140;
        const float ShortestPointer = 18;
        const float FarUp = 220;
        const float LittleDown = 10;
        const float LongestPointer = 150;
        const float Aside = 240;
        const float FarAside = 380;
        Rect board = speech.Board!.Value;
        Rect land = map.TouchCameraControl.Land;
        Rect view = map.TouchCameraControl.ViewFrom(speech.Host.Position.AsVector2());
        // A scene may just have ended close by: the bars grow with the view.
        float growth = view.Height / CameraUtils.CameraHeightInPoints;
        float bar = Margin + (map.TopPanelController.HeightOfTopBar * growth);
        float beam = Margin + (map.TopPanelController.HeightOfBottomBeam * growth);
        // The camera looks at whoever speaks, and all of his words are to be in view.
        Rect seen = board.Width + (2 * Margin) <= view.Width ? land.Intersect(view) : land;
        float aside = speech.Kind == SightKind.Pay ? FarAside : speech.Pointer is null ? Aside : LongestPointer;
        float left = MathF.Max(seen.X + Margin - board.X, -aside);
        float right = MathF.Max(left, MathF.Min(seen.Right - Margin - board.Right, aside));
        FreePlace free = Sights.RoomFor(speech.Kind, speech.Host, view);
        if (speech.Kind == SightKind.Pay)
        {
            Move(back, free.WayFor([board], Rect.Between(new Vector2(left, view.Y + beam - board.Y), new Vector2(right, view.Top - bar - board.Top))));
            return;
        }
        float toFeet = MathF.Min(speech.Def.HeightOfSpeaker, Highest) - FromTopToHead;
        float height = board.Top - speech.Host.Position.Y;
        // Without room, so much of it would lie under the bar at the upper edge, wherever the view is led.
        float room = land.Top - bar - board.Top;
        float excess = MathF.Max(0, -room);
        Rect below = board with { Y = board.Y - height - toFeet };
        // A scene that is close by shows less above and below whoever speaks.
        float reach = speech.Def.IsNear ? SpeechView.Height - toFeet : StoryLook.IsNear ? (CameraUtils.CameraHeightInPoints / 2) - Margin : view.Height;
        Vector2 way = free.WayFor(Above, Rect.Between(new Vector2(left, -LittleDown), new Vector2(right, Math.Clamp(MathF.Min(room, reach - height), 0, FarUp))));
        Vector2 wayBelow = free.WayFor([below], Rect.Between(new Vector2(left, -2 * LittleDown), new Vector2(right, 0)));
        (Rect[] there, Rect[] thereBelow) = (Above(way), [below.MoveBy(wayBelow)]);
        (int hidden, int hiddenBelow) = (free.CountHidden(there), free.CountHidden(thereBelow));
        bool isSeenBelow = hiddenBelow < hidden || (hiddenBelow == hidden && free.Hidden(2, there) > free.Hidden(2, thereBelow) + WorkOfAScene);
        if ((excess > 0 && (speech.Button.Host.Active || hiddenBelow <= hidden)) || (!speech.Def.IsNear && below.Y > MathF.Max(land.Y + beam, speech.Host.Position.Y - reach) && isSeenBelow))
        {
            Move(back, wayBelow - new Vector2(0, height + toFeet));
            PointUp(wayBelow.Y - toFeet);
            return;
        }
        float lift = way.Y - excess;
        Move(back, way with { Y = lift });
        if (speech.Pointer?.Rect is { } pointer)
        {
            pointer.Size = pointer.Size with { Y = MathF.Max(ShortestPointer, pointer.Size.Y + lift) };
        }

        // However high the board hangs, its pointer ends at the head of whoever speaks.
        Rect[] Above(Vector2 way) => board.MoveBy(way - new Vector2(0, excess)) is var there && speech.Pointer is { Rect.Size.X: var width } tail && speech.Host.Position.Y + tail.LocalPosition.Y is var tip
            ? [there, .. DialogRebuild.PartsOf(new Rect(tail.Position.X - (width / 2), tip, width, MathF.Max(0, there.Y - tip)), isTipUp: false)] : [there];
    }

    /// <summary>The bubble still grows in height.</summary>
    private static void Move(SceneObject back, Vector2 way)
    {
        back.Position += new Vector3(way.X, 0, 0);
        back.LocalPosition += new Vector3(0, way.Y, 0);
    }

    /// <summary>From the upper edge of a board that hangs below.</summary>
    private void PointUp(float edge)
    {
        const float OverEdge = 22;
        if (speech.Pointer is { } pointer)
        {
            pointer.LocalPosition = pointer.LocalPosition with { Y = edge + OverEdge };
            pointer.Rotation = new Vector3(0, 0, 180);
            pointer.GetComponent<Image>()?.Sprite = Library.Current.FindSprite("Map/target_pointer_up");
        }
    }
}
