namespace TavinWendle;

/// <summary>Where the board of whoever speaks hangs.</summary>
internal sealed class SpeechPlace(DialogRebuild speech, MapController map)
{
    /// <summary>So far above its usual place a board still belongs to whoever speaks, also without a pointer.</summary>
    private const float Near = 40;

    /// <summary>
    /// The board stays on the land, out of the bar at the upper edge and off the faces of those behind it: it moves a little, or hangs below
    /// whoever speaks.
    /// </summary>
    public void Take(SceneObject back)
    {
        const float Margin = 10;
        const float HalfAFace = 1800;
        const float WorkOfAScene = 7000;
        const float FromTopToHead = 30;
        const float Highest = 140;
        const float ShortestPointer = 18;
        const float FarUp = 140;
        const float LittleDown = 10;
        float toFeet = MathF.Min(speech.Def.HeightOfSpeaker, Highest) - FromTopToHead;
        UiRect board = back.Rect!;
        TouchCameraControl land = map.TouchCameraControl;
        Vector3 speaker = speech.Host.Position;
        // It is still growing upwards: where it will be counts.
        float height = back.LocalPosition.Y + board.FullSize.Y * (1 - board.Pivot.Y);
        Rect view = land.ViewFrom(speaker.AsVector2());
        // A scene may just have ended close by: the bars grow with the view.
        float growth = view.Height / CameraUtils.CameraHeightInPoints;
        // Without room, so much of it would lie under the bar at the upper edge, wherever the view is led.
        float room = land.MapHeight / 2 - Margin - map.TopPanelController.HeightOfTopBar * growth - speaker.Y - height;
        float excess = MathF.Max(0, -room);
        Vector2 corner = new Vector2(back.Position.X, speaker.Y + back.LocalPosition.Y) - board.Pivot * board.FullSize;
        Rect above = Rect.Between(corner, corner + board.FullSize);
        Rect below = above with { Y = above.Y - height - toFeet };
        above = above with { Y = above.Y - excess };
        float left = Margin - land.MapWidth / 2 - land.RoomForTasks - above.X;
        float right = land.MapWidth / 2 - Margin - above.Right;
        if (above.Width + 2 * Margin <= view.Width)
        {
            // The camera looks at whoever speaks, and all of his words are to be in view.
            left = MathF.Max(left, view.X + Margin - above.X);
            right = MathF.Min(right, view.Right - Margin - above.Right);
        }
        Rect ways = Rect.Between(new Vector2(left, -LittleDown), new Vector2(right, Math.Clamp(room, 0, speech.Pointer is null ? Near : FarUp)));
        Rect[] lids = [.. map.TopPanelController.Lids.Select(lid => CameraUtils.Follow(lid.WorldBox, view))];
        (Vector2 way, float hidden, float work) = FindWayAside(above, ways, lids);
        (Vector2 wayBelow, float hiddenBelow, float workBelow) = FindWayAside(below, ways with { Y = 0, Height = 0 }, lids);
        bool fitsBelow = below.Y > Margin + map.TopPanelController.HeightOfBottomBeam * growth - land.MapHeight / 2;
        bool isSeenBelow = hidden > hiddenBelow + HalfAFace || (hiddenBelow <= hidden && work > workBelow + WorkOfAScene);
        if ((excess > 0 && (speech.Button.Host.Active || hiddenBelow < hidden + HalfAFace)) || (fitsBelow && isSeenBelow))
        {
            back.Position += new Vector3(wayBelow.X, 0, 0);
            back.LocalPosition -= new Vector3(0, height + toFeet, 0);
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

    /// <summary>
    /// Faces and levels to play come first, then the work that is spoken of and what lies at the edges of the window, and at last houses,
    /// people's coats and levels that are won.
    /// Sideways its pointer stays; a board without one can go further. Only a pointer reaches far up, for somebody's face.
    /// Answers too how much of faces and of the work stays hidden.
    /// </summary>
    private (Vector2 Way, float Faces, float Work) FindWayAside(Rect board, Rect ways, Rect[] lids)
    {
        const float Step = 20;
        const float StepUp = 10;
        const float Glimpse = 300;
        const float AroundLevel = 10;
        int sideways = speech.Pointer is null ? 9 : 6;
        Rect reach = board.Grow(MathF.Max(Step * sideways, ways.Top));
        Rect[] faces = [.. Sights.BoxesOf(SightKind.Faces).Concat(Sights.BoxesOf(SightKind.NewLevels).Select(static pin => pin.Grow(AroundLevel))).Where(reach.Overlaps)];
        // What has just been mended may still be growing.
        Rect[] work =
        [
            .. speech.Def.Owner.OrNone()?.FindAll<SpriteRenderer>(inactive: true)
                .Where(static part => part.Host.Parent is { IsActive: true } && part.Host.FindParent<Figure>() is null).Select(static part => part.OwnBounds.MoveBy(part.Host.Position.AsVector2())) ?? [],
            .. Scene.FindAll<SpecialBuildingElementPanel>().Select(static sign => sign.Box), .. lids,
        ];
        Rect[] rest = [.. Sights.BoxesOf(SightKind.OpenLevels | SightKind.Houses | SightKind.Prices | SightKind.People).Where(reach.Overlaps)];
        Vector2 best = Enumerable.Range((int)(ways.Y / StepUp), 1 + (int)(ways.Height / StepUp)).SelectMany(up => Enumerable.Range(-sideways, 2 * sideways + 1)
                .Select(side => new Vector2(Math.Clamp(side * Step, ways.X, ways.Right), up * StepUp)))
            .MinBy(way => (Glimpses(faces, way) + MathF.Max(0, way.Y - Near) / Step, MathF.Abs(way.Y), Glimpses(work, way), Glimpses(rest, way), MathF.Abs(way.X)));
        return (best, Hidden(faces, best), Hidden(work, best));

        float Glimpses(Rect[] things, Vector2 way) => MathF.Round(Hidden(things, way) / Glimpse);

        float Hidden(Rect[] things, Vector2 way) => Sights.Covered(board.MoveBy(way), things);
    }
}
