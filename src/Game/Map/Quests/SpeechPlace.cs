namespace TavinWendle;

/// <summary>Where the board of whoever speaks hangs.</summary>
internal sealed class SpeechPlace(DialogRebuild speech, MapController map)
{
    /// <summary>
    /// The board stays on the land, out of the bar at the upper edge and off the faces of those behind it: it moves a little, or hangs below
    /// whoever speaks.
    /// </summary>
    public void Take(SceneObject back)
    {
        const float Margin = 10;
        const float PartOfAFace = 900;
        const float WorkOfAScene = 7000;
        const float FromTopToHead = 30;
        const float Highest = 140;
        const float ShortestPointer = 18;
        const float FarUp = 140;
        const float LittleDown = 10;
        const float LongestPointer = 120;
        const float Aside = 180;
        const float FarAside = 340;
        // What a level pays belongs to nobody: it hangs anywhere in the view.
        bool isFree = speech.Def.Mode == DialogRebuildMode.Claim;
        float toFeet = MathF.Min(speech.Def.HeightOfSpeaker, Highest) - FromTopToHead;
        TouchCameraControl land = map.TouchCameraControl;
        Vector2 speaker = speech.Host.Position.AsVector2();
        Rect board = speech.Board!.Value;
        float height = board.Top - speaker.Y;
        Rect view = land.ViewFrom(speaker);
        // A scene may just have ended close by: the bars grow with the view.
        float growth = view.Height / CameraUtils.CameraHeightInPoints;
        // Without room, so much of it would lie under the bar at the upper edge, wherever the view is led.
        float room = land.Land.Top - Margin - (map.TopPanelController.HeightOfTopBar * growth) - board.Top;
        float excess = MathF.Max(0, -room);
        Rect above = board with { Y = board.Y - excess };
        Rect below = board with { Y = board.Y - height - toFeet };
        // The camera looks at whoever speaks, and all of his words are to be in view.
        Rect seen = board.Width + (2 * Margin) <= view.Width ? land.Land.Intersect(view) : land.Land;
        float aside = isFree ? FarAside : speech.Pointer is null ? Aside : LongestPointer;
        float lowest = Margin + (map.TopPanelController.HeightOfBottomBeam * growth);
        float highest = isFree ? view.Top - Margin - (map.TopPanelController.HeightOfTopBar * growth) - board.Top : FarUp;
        float left = MathF.Max(seen.X + Margin - board.X, -aside);
        Rect ways = Rect.Between(
            new Vector2(left, -LittleDown),
            new Vector2(MathF.Max(left, MathF.Min(seen.Right - Margin - board.Right, aside)), Math.Clamp(MathF.Min(room, highest), 0, FarUp)));
        FreePlace free = Sights.RoomFor(SightKind.Words, speech.Host, view);
        Vector2 way = free.WayFor([above], ways);
        float down = isFree ? Math.Clamp(below.Y - lowest - view.Y, 0, FarUp) : 0;
        Vector2 wayBelow = free.WayFor([below], ways with { Y = -down, Height = down });
        (float hidden, float hiddenBelow) = (free.Hidden(0, [above], way), free.Hidden(0, [below], wayBelow));
        bool isSeenBelow = hidden > hiddenBelow + PartOfAFace
            || (hiddenBelow <= hidden && free.Hidden(2, [above], way) > free.Hidden(2, [below], wayBelow) + WorkOfAScene);
        if ((excess > 0 && (speech.Button.Host.Active || hiddenBelow < hidden + PartOfAFace)) || (below.Y > land.Land.Y + lowest && isSeenBelow))
        {
            back.Position += new Vector3(wayBelow.X, 0, 0);
            back.LocalPosition -= new Vector3(0, height + toFeet - wayBelow.Y, 0);
            PointUp(-toFeet);
            return;
        }
        float lift = way.Y - excess;
        back.Position += new Vector3(way.X, 0, 0);
        back.LocalPosition += new Vector3(0, lift, 0);
        if (speech.Pointer?.Rect is { } pointer)
        {
            // However high the board hangs, it ends at the head of whoever speaks.
            pointer.Size = pointer.Size with { Y = MathF.Max(ShortestPointer, pointer.Size.Y + lift) };
        }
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
