using Microsoft.Xna.Framework.Input;
using TavinWendle.Engine;
using Screen = TavinWendle.Engine.Screen;

namespace TavinWendle.Desktop;

/// <summary>Turns mouse, wheel and keyboard into the engine's input: the left button is one finger.</summary>
internal sealed class InputFeed
{
    private const float WheelNotch = 120;

    private readonly HashSet<int> m_down = [];
    private bool m_isPressed;
    private int m_wheel;

    private static InputState State => RunningGame.Single<InputState>();

    public void Type(char letter) => State.Type(letter);

    public void Feed(bool isActive)
    {
        if (!isActive)
        {
            if (m_isPressed || m_down.Count > 0)
            {
                m_isPressed = false;
                m_down.Clear();
                State.LetGo();
            }
            return;
        }
        FeedMouse(Mouse.GetState());
        FeedKeys(Keyboard.GetState());
    }

    private void FeedMouse(MouseState mouse)
    {
        Rect picture = Screen.Picture;
        System.Numerics.Vector2 place = new(mouse.X - picture.X, picture.Height - (mouse.Y - picture.Y));
        bool isOnPicture = new Rect(0, 0, picture.Width, picture.Height).Contains(place);
        State.MovePointer(place);
        bool isDown = mouse.LeftButton == ButtonState.Pressed;
        // A press on the border does nothing, but a finger that came down on the picture may leave it.
        if (isDown != m_isPressed && (isOnPicture || !isDown))
        {
            m_isPressed = isDown;
            State.SetButton(isDown);
        }
        if (mouse.ScrollWheelValue != m_wheel)
        {
            State.TurnWheel(isOnPicture ? (mouse.ScrollWheelValue - m_wheel) / WheelNotch : 0);
            m_wheel = mouse.ScrollWheelValue;
        }
    }

    private void FeedKeys(KeyboardState keyboard)
    {
        HashSet<int> now = [];
        foreach (Keys key in keyboard.GetPressedKeys())
        {
            now.Add(NumberOf(key));
        }
        foreach (int key in m_down.Except(now).ToArray())
        {
            m_down.Remove(key);
            State.SetKey(key, isDown: false);
        }
        foreach (int key in now.Except(m_down).ToArray())
        {
            m_down.Add(key);
            State.SetKey(key, isDown: true);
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
