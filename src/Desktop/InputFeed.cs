using Microsoft.Xna.Framework.Input;
using TavinWendle.Engine;
using Screen = TavinWendle.Engine.Screen;

namespace TavinWendle.Desktop;

/// <summary>Turns mouse, wheel and keyboard into the engine's input: the left button is one finger.</summary>
internal sealed class InputFeed
{
    private const float WheelNotch = 120;

    private bool m_isButtonDown;
    private bool m_isPressed;
    private int m_wheel;

    private static InputState State => RunningGame.Single<InputState>();

    public static void Type(char letter) => State.Type(letter);

    /// <summary>Keys come as they are hit, so that even the quickest counts.</summary>
    public static void SetKey(Keys key, bool isDown) => State.SetKey(NumberOf(key), isDown);

    public void Feed(bool isActive)
    {
        if (!isActive)
        {
            if (m_isPressed || State.Keys.Count > 0)
            {
                m_isPressed = false;
                State.LetGo();
            }
            return;
        }
        MouseState mouse = Mouse.GetState();
        Rect picture = Screen.Picture;
        System.Numerics.Vector2 place = new(mouse.X - picture.X, picture.Height - (mouse.Y - picture.Y));
        bool isOnPicture = new Rect(0, 0, picture.Width, picture.Height).Contains(place);
        State.MovePointer(place);
        bool isDown = mouse.LeftButton == ButtonState.Pressed;
        // A press on the border does nothing, but a finger that came down on the picture may leave it.
        if (isDown != m_isButtonDown && (isOnPicture || m_isPressed))
        {
            m_isPressed = isDown;
            State.SetButton(isDown);
        }
        m_isButtonDown = isDown;
        if (mouse.ScrollWheelValue != m_wheel)
        {
            State.TurnWheel(isOnPicture ? (mouse.ScrollWheelValue - m_wheel) / WheelNotch : 0);
            m_wheel = mouse.ScrollWheelValue;
        }
    }

    private static int NumberOf(Keys key) => key switch
    {
        Keys.Escape => KeyCode.Back,
        Keys.Home => KeyCode.Home,
        Keys.Apps => KeyCode.Menu,
        >= Keys.A and <= Keys.Z => char.ToLowerInvariant((char)key),
        _ => (int)key,
    };
}
