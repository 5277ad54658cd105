/*
 * Run takes the first touch and turns its phase into a press, a drag or a release; with no touch
 * it ends a held press as lost and then looks after hovering. Press picks the targets and keeps
 * them in Record and m_touched, and the later phases use those instead of searching anew, so a
 * drag stays with what was pressed wherever the finger goes. Three kinds of target are served side
 * by side: the ITouched receivers, the pressed Control and the ScrollView around it. The scroll
 * view can take a drag away from the control, which then gets no click.
 */
using System.Numerics;

namespace TavinWendle.Engine;

/// <summary>Gives each press to one receiver, which then also gets the drag and the release.</summary>
internal sealed class PointerRouter
{
    private const double DoubleClickSeconds = 0.3;

    /// <summary>
    /// Filled by Press or HandOver and emptied at the end of the touch, so receivers never carry
    /// over into the next one.
    /// </summary>
    private readonly List<ITouched> m_touched = [];
    private bool m_isHeld;
    /// <summary>
    /// Kept in the pressed object's own coordinates, so that it moves along when the object does.
    /// </summary>
    private Vector3 m_pressedSpot;
    private Control? m_pointedAt;
    private Vector2 m_pointedFrom;
    /// <summary>
    /// Starts at -1, which differs from the 0 that Hover uses without a display, so the first look
    /// there is not skipped.
    /// </summary>
    private int m_pointedIn = -1;

    public List<TouchArea> Areas { get; } = [];
    public List<EventSystem> Switches { get; } = [];
    public PointerRecord Record { get; } = new();

    public bool IsInterfaceOn
    {
        get
        {
            foreach (EventSystem one in Switches)
            {
                if (one.IsActive)
                {
                    return true;
                }
            }
            // Without any switch the interface counts as on; with switches at least one must be
            // active.
            return Switches.Count == 0;
        }
    }

    public void Run()
    {
        IReadOnlyList<Touch> touches = Input.Touches;
        if (touches.Count == 0)
        {
            LoseTouch();
            Hover();
            return;
        }
        Touch touch = touches[0];
        Record.Delta = touch.Delta;
        Record.Position = touch.Position;
        Record.HasOnlySlipped = !touch.IsDrag;
        Vector3 at = Camera.Main.ToWorld(touch.Position);
        bool isOn = IsInterfaceOn;
        // Stays true until an Ended phase is seen, which is how LoseTouch knows a finger that
        // vanished from one that was lifted.
        m_isHeld = touch.Phase != TouchPhase.Ended;
        // Looked up before the phases are handled, because Press and the click test read it. It is
        // null while the interface is off, so a press then finds no control.
        Record.Under = isOn ? Pointing.At(touch.Position) : null;
        switch (touch.Phase)
        {
            case TouchPhase.Began:
                Press(at);
                break;
            case TouchPhase.Ended:
                Release(at, isOn);
                break;
            default:
                Drag(at, isOn, touch);
                break;
        }
    }

    public void HandOver(ITouched receiver)
    {
        // Only the ITouched receivers are replaced. Record.Pressed and Record.Dragged stay, so a
        // pressed control still gets its drags and release.
        m_touched.Clear();
        m_touched.Add(receiver);
    }

    private void Press(Vector3 at)
    {
        Record.PressPosition = Record.Position;
        Record.CanClick = true;
        Record.IsDragging = false;
        SceneObject? under = Record.Under?.Host;
        // The nearest object that can react wins, beginning with the element itself, so a press on
        // a picture inside a button counts for the button.
        Record.Pressed = FindUp(under, static thing => thing.GetComponent<Control>() is not null || thing.GetComponent<IClicked>() is not null);
        m_pressedSpot = Record.Pressed?.ToOwn(at) ?? default;
        Record.Dragged = under?.FindParent<ScrollView>()?.Host;
        Count(Record.Pressed);
        m_touched.Clear();
        // Areas on the element itself, such as the pieces in a drawer that scrolls, come before it.
        SceneObject? receiver = TouchArea.At(new Vector2(at.X, at.Y), under)?.Host ?? under;
        if (receiver is not null)
        {
            m_touched.AddRange(receiver.GetComponents<ITouched>());
        }
        if (Record.Dragged?.GetComponent<ScrollView>() is { } scroll)
        {
            // Stops a gliding content at once, even if the press turns out to be a click.
            scroll.Hold();
        }
        if (Record.Pressed?.GetComponent<Control>() is { CanBeUsed: true } control)
        {
            Guard.Run(control.PressAt, at, control, "press");
        }
        Tell(static (touched, at) => touched.OnPressed(at), at, "OnPressed");
    }

    private void Drag(Vector3 at, bool isOn, Touch touch)
    {
        if (isOn && Record.Dragged.OrNone()?.GetComponent<ScrollView>() is { } scroll)
        {
            // The view takes over only after a real move along a way it can scroll, and never from
            // a control with KeepsDrag, such as a Slider inside a list.
            if (!Record.IsDragging && !Record.HasOnlySlipped && scroll.Takes(Record.Position - Record.PressPosition)
                && Record.Pressed?.GetComponent<Control>() is not { KeepsDrag: true })
            {
                // From now on it is no click.
                Record.Pressed.OrNone()?.GetComponent<Control>()?.Release(isClick: false);
                // With this gone the control gets no more drags and no second release when the
                // finger lifts. The ITouched receivers are still told.
                Record.Pressed = null;
                Record.CanClick = false;
                Record.IsDragging = true;
                scroll.BeginDrag();
            }
            // Also true in the call that has just begun the drag, so the content moves at once.
            if (Record.IsDragging)
            {
                scroll.Drag(touch.Delta - touch.Slip, touch.IsLastWay);
            }
        }
        if (isOn && Record.Pressed.OrNone()?.GetComponent<Control>() is { CanBeUsed: true } control)
        {
            Guard.Run(control.DragTo, at, control, "drag");
        }
        Tell(static (touched, at) => touched.OnDragged(at), at, "OnDragged");
    }

    private void Release(Vector3 at, bool isOn)
    {
        SceneObject? pressed = Record.Pressed.OrNone();
        // Decided before the targets are cleared and before any handler runs, since a handler may
        // move what lies under the finger.
        bool isClick = isOn && Record.CanClick && pressed is not null && IsUnderHand(pressed);
        if (Record.IsDragging && Record.Dragged.OrNone()?.GetComponent<ScrollView>() is { } scroll)
        {
            scroll.EndDrag();
        }
        else
        {
            // No drag had begun, so the view is only let go and DragEnded is not called.
            Record.Dragged.OrNone()?.GetComponent<ScrollView>()?.LetGo();
        }
        Record.IsDragging = false;
        Record.Dragged = null;
        // Cleared before the handlers run; the record that OnClicked gets therefore has no Pressed
        // any more.
        Record.Pressed = null;
        Tell(static (touched, at) => touched.OnReleased(at), at, "OnReleased");
        m_touched.Clear();
        Control? control = pressed?.GetComponent<Control>();
        // A value that IsInVain already has is kept. A lost touch also comes here, since it passes
        // isOn as false.
        if (!isOn || control is { CanBeUsed: false })
        {
            RunningGame.Single<InputState>().LatestClick?.IsInVain ??= true;
        }
        if (control is not null)
        {
            Guard.Run(control.Release, isClick && control.CanBeUsed, control, "release");
        }
        if (isClick)
        {
            foreach (IClicked clicked in pressed!.GetComponents<IClicked>())
            {
                Guard.Run(clicked.OnClicked, Record, clicked, "OnClicked");
            }
        }
    }

    /// <summary>What a hand clicks may have moved on below it since.</summary>
    private bool IsUnderHand(SceneObject pressed) =>
        IsPart(Record.Under, pressed) || (Record.HasOnlySlipped && IsPart(Pointing.At(Camera.Main.ToScreen(pressed.ToWorld(m_pressedSpot))), pressed));

    /// <summary>
    /// The hit may be a child of the pressed object, such as the text on a button.
    /// </summary>
    private static bool IsPart(Graphic? hit, SceneObject pressed) => hit is not null && (hit.Host == pressed || hit.Host.IsBelow(pressed));

    /// <summary>A finger that is gone without a release has clicked and dropped nothing.</summary>
    private void LoseTouch()
    {
        if (m_isHeld)
        {
            m_isHeld = false;
            Tell(static (touched, at) => touched.OnLost(at), Camera.Main.ToWorld(Record.Position), "OnLost");
            // Emptied before Release, so that a receiver told of OnLost does not also get
            // OnReleased.
            m_touched.Clear();
            Release(default, isOn: false);
        }
    }

    private void Count(SceneObject? pressed)
    {
        // Three presses on one object, each 0.2 seconds after the last, count 1, 2 and 3. A longer
        // wait, another object or a press on nothing starts again at 1.
        bool isAgain = pressed is not null && pressed == Record.LastPressed && Clock.RealTime - Record.ClickedAt < DoubleClickSeconds;
        Record.ClickCount = isAgain ? Record.ClickCount + 1 : 1;
        Record.ClickedAt = Clock.RealTime;
        Record.LastPressed = pressed;
    }

    private void Tell(Action<ITouched, Vector3> call, Vector3 at, string operation)
    {
        // Goes by index because a receiver may call HandOver from here, which would break a
        // foreach. The list then has one entry, so the loop ends and the new receiver does not
        // hear this call.
        for (int i = 0; i < m_touched.Count; i++)
        {
            ITouched touched = m_touched[i];
            // An earlier receiver may have destroyed this one.
            if (touched is Component component && !component.Exists())
            {
                continue;
            }
            try
            {
                // A failure is logged and the loop goes on, so one receiver cannot keep the others
                // from hearing.
                call(touched, at);
            }
            catch (Exception error)
            {
                Log.Failure(error, touched, operation);
            }
        }
    }

    /// <summary>Tells the control under a mouse that no button holds.</summary>
    private void Hover()
    {
        // Nobody sees a highlight without a window, and looking for it takes time.
        int version = Screen.Display is NoDisplay ? 0 : RunningGame.Current.Tree.Version;
        // The version is compared too, so that a change under a resting mouse is noticed.
        if (Input.Pointer == m_pointedFrom && version == m_pointedIn)
        {
            return;
        }
        m_pointedFrom = Input.Pointer;
        m_pointedIn = version;
        Control? now = IsInterfaceOn ? Pointing.At(Input.Pointer)?.Host.FindParent<Control>() : null;
        if (now != m_pointedAt)
        {
            m_pointedAt?.PointAt(false);
            now?.PointAt(true);
            m_pointedAt = now;
        }
    }

    private static SceneObject? FindUp(SceneObject? from, Predicate<SceneObject> fits)
    {
        SceneObject? at = from;
        while (at is not null && !fits(at))
        {
            at = at.Parent;
        }
        return at;
    }
}
