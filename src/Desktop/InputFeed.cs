using Microsoft.Xna.Framework.Input;
using TavinWendle.Engine;
using Screen = TavinWendle.Engine.Screen;

namespace TavinWendle.Desktop;

/// <summary>Turns mouse, wheel and keyboard into the engine's input: the left button is one finger.</summary>
internal sealed class InputFeed : IDisposable
{
    private readonly MouseEvents m_mouse = new();
    private bool m_isPressed;
    private bool m_isOnPicture;

    public InputFeed()
    {
        m_mouse.Moved += Move;
        m_mouse.Button += Press;
        m_mouse.Wheel += notches => State.TurnWheel(m_isOnPicture ? notches : 0);
    }

    private static InputState State => RunningGame.Single<InputState>();

    /// <summary>MonoGame also takes keys for control signs, even those that make the sound louder. Which of them write, <see cref="SetKey"/> knows.</summary>
    public static void Type(char letter)
    {
        if (!char.IsControl(letter))
        {
            State.Type(letter);
        }
    }

    /// <summary>Keys come as they are hit, so that even the quickest counts.</summary>
    public static void SetKey(Keys key, bool isDown)
    {
        State.SetKey(NumberOf(key), isDown);
        if (isDown && SignOf(key) is { } sign)
        {
            State.Type(sign);
        }
    }

    /// <summary>A window that others cover holds no button and no key.</summary>
    public void LetGo()
    {
        if (m_isPressed || State.Keys.Count > 0)
        {
            m_isPressed = false;
            State.LetGo();
        }
    }

    public void Dispose() => m_mouse.Dispose();

    private void Move(int x, int y)
    {
        Rect picture = Screen.Picture;
        System.Numerics.Vector2 place = new(x - picture.X, picture.Height - (y - picture.Y));
        m_isOnPicture = new Rect(0, 0, picture.Width, picture.Height).Contains(place);
        State.MovePointer(place);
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

    private static char? SignOf(Keys key) => key switch
    {
        Keys.Enter => '\r',
        Keys.Back => '\b',
        Keys.Delete => (char)127,
        _ => null,
    };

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
