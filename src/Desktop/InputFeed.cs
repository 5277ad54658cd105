using Microsoft.Xna.Framework.Input;
using TavinWendle.Engine;
using Screen = TavinWendle.Engine.Screen;

namespace TavinWendle.Desktop;

/// <summary>Turns mouse, wheel and keyboard into the engine's input: the left button is one finger.</summary>
internal sealed class InputFeed : IDisposable
{
    private readonly PlayerEvents m_events;
    private bool m_isActive;
    private bool m_isPressed;
    private bool m_isOnPicture;

    public InputFeed(PlayerEvents events)
    {
        m_events = events;
        m_events.Moved += Move;
        m_events.Button += Press;
        m_events.Wheel += notches => State.TurnWheel(m_isOnPicture ? notches : 0);
        m_events.Typed += static text => State.Type(text);
        m_events.Composed += Compose;
    }

    private static InputState State => RunningGame.Single<InputState>();

    /// <summary>Keys come as they are hit, so that even the quickest counts.</summary>
    public static void SetKey(Keys key, bool isDown) => State.SetKey(NumberOf(key), isDown);

    /// <summary>Once the player has gone to another window, this one holds no button and no key. The click with which he comes back may be a moment ahead of the window.</summary>
    public void FollowWindow(bool isActive)
    {
        if (m_isActive && !isActive && (m_isPressed || State.Keys.Count > 0))
        {
            m_isPressed = false;
            State.LetGo();
        }
        m_isActive = isActive;
    }

    public void Dispose() => m_events.Dispose();

    private void Move(int x, int y)
    {
        Rect picture = Screen.Picture;
        System.Numerics.Vector2 place = new(x - picture.X, picture.Height - (y - picture.Y));
        m_isOnPicture = new Rect(0, 0, picture.Width, picture.Height).Contains(place);
        State.MovePointer(place);
    }

    private static void Compose(string text)
    {
        State.Composed = text;
        if (State.Writer is { Host.Rect: { } field })
        {
            // The list of signs to choose from opens beside it.
            Rect box = field.WorldBox;
            System.Numerics.Vector2 corner = Camera.Main.ToScreen(new System.Numerics.Vector3(box.X, box.Top, 0));
            System.Numerics.Vector2 other = Camera.Main.ToScreen(new System.Numerics.Vector3(box.Right, box.Y, 0));
            Rect picture = Screen.Picture;
            Sdl.WriteAt((int)(picture.X + corner.X), (int)(picture.Y + picture.Height - corner.Y), (int)(other.X - corner.X), (int)(corner.Y - other.Y));
        }
    }

    // A press on the border does nothing, but a finger that came down on the picture may leave it.
    private void Press(bool isDown, int x, int y)
    {
        Move(x, y);
        if (isDown ? m_isOnPicture : m_isPressed)
        {
            m_isPressed = isDown;
            State.SetButton(isDown);
        }
    }

    private static int NumberOf(Keys key) => key switch
    {
        Keys.Escape => KeyCode.Back,
        Keys.Home => KeyCode.Home,
        Keys.Apps => KeyCode.Menu,
        // A Mac copies and pastes with its own key.
        Keys.LeftWindows or Keys.RightWindows when OperatingSystem.IsMacOS() => KeyCode.LeftControl,
        >= Keys.A and <= Keys.Z => char.ToLowerInvariant((char)key),
        _ => (int)key,
    };
}
