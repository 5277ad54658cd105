using System.Numerics;

namespace TavinWendle.Engine;

public enum TouchPhase { Began, Moved, Stationary, Ended }

/// <summary>
/// A finger on the picture, or the left button of the mouse as finger 0. In the frame of its release it still counts.
/// Delta is its way since the last frame. A hand that only slips while it clicks stays where it pressed.
/// </summary>
public readonly record struct Touch(int Finger, Vector2 Position, Vector2 Delta, TouchPhase Phase)
{
    /// <summary>It has gone too far for a click, and stays a drag until it is let go.</summary>
    public bool IsDrag { get; init; }

    /// <summary>How much of the last way it went while it might still have clicked. What it drags doesn't leap after it.</summary>
    public Vector2 Slip { get; init; }

    /// <summary>The hand has let go already. This is the last piece of its way, and tells nothing of its speed.</summary>
    public bool IsLastWay { get; init; }
}

/// <summary>Keys by the numbers that the game knows them by.</summary>
public static class KeyCode
{
    public const int Back = 27;
    public const int Home = 278;
    public const int Menu = 319;
    public const int End = 35;
    public const int Left = 37;
    public const int Right = 39;
    public const int R = 'r';
    public const int S = 's';
    public const int LeftShift = 160;
    public const int RightShift = 161;
    public const int LeftControl = 162;
    public const int RightControl = 163;
}

/// <summary>
/// The raw pointer, wheel and keys of this frame. Positions are pixels of the picture, from its lower left corner.
/// The window feeds it, and so do tests.
/// </summary>
public static class Input
{
    private static InputState State => RunningGame.Single<InputState>();

    public static IReadOnlyList<Touch> Touches => State.Touches;

    /// <summary>Where the mouse is. While it clicks, where it pressed.</summary>
    public static Vector2 Pointer => State.Pointer;

    /// <summary>The pointer is there, as exactly as a hand finds the same place again.</summary>
    public static bool IsPointerAt(Vector2 place) => Press.IsSamePlace(Pointer, place);

    /// <summary>The hand has pressed in this frame, also if that only repeats its last click.</summary>
    public static bool HasPressed => State.HasPressed;

    /// <summary>When the hand pressed what it holds or has just let go; now, if nothing. Whoever holds a button down has decided by then.</summary>
    public static double DecidedAt => State.DecidedAt;

    /// <summary>Nothing has taken the player's latest click. If he clicks again at once, he means it.</summary>
    public static void RefuseClick() => State.LatestClick?.IsInVain = true;

    /// <summary>Nothing has taken the player's latest click.</summary>
    public static bool IsClickInVain => State.LatestClick is { IsInVain: true };

    /// <summary>The player's last few clicks were single ones: he doesn't click twice out of habit.</summary>
    public static bool ClicksOnce => State.ClicksOnce;

    /// <summary>The latest click came right after another one at the same place.</summary>
    public static bool IsClickedAgain => State.LatestClick is { IsAgain: true };

    /// <summary>The latest click is taken, though it seems to meet nothing yet. Once more at once would only repeat it.</summary>
    public static void KeepClick() => State.LatestClick?.IsInVain = false;

    /// <summary>The game is a moment behind the player. What he presses next is seen a frame later, with all that follows. Said anew in each frame.</summary>
    public static void KeepNextPress() => State.KeepNextPress();

    /// <summary>Notches that the wheel was turned away from the player in this frame. A trackpad turns it by small parts of one.</summary>
    public static float Wheel => State.Wheel;

    /// <summary>Whole ones, for what goes on by steps.</summary>
    public static int WheelNotches => State.WheelNotches;

    /// <summary>While the player writes into a text field, only "back" is heard elsewhere.</summary>
    public static bool IsDown(int key) => State.Keys.Contains(key) && State.IsHeard(key);

    /// <summary>The key went down in this frame.</summary>
    public static bool IsPressed(int key) => State.PressedKeys.Contains(key) && State.IsHeard(key);

    /// <summary>The key went up in this frame.</summary>
    public static bool IsReleased(int key) => State.ReleasedKeys.Contains(key) && State.IsHeard(key);
}

/// <summary>A key that went down, with those that were held by then. They may all be up again before the next frame.</summary>
internal readonly record struct KeyStroke(int Key, bool Selects, bool Commands);

/// <summary>Collects what the player does between two frames and shows it as one frame's input.</summary>
public sealed class InputState
{
    private readonly Hand m_hand = new();
    private readonly HashSet<int> m_pressedNext = [];
    private readonly HashSet<int> m_releasedNext = [];
    private readonly List<KeyStroke> m_strokesNext = [];
    private string m_typedNext = "";
    private float m_wheelNext;
    private float m_wheelLeft;

    public IReadOnlyList<Touch> Touches => m_hand.Touches;
    public Vector2 Pointer => m_hand.Pointer;
    public bool HasPressed => m_hand.HasPressed;
    public bool ClicksOnce => m_hand.ClicksOnce;
    public double DecidedAt => m_hand.DecidedAt;
    public float Wheel { get; private set; }
    public int WheelNotches { get; private set; }

    /// <summary>What was typed in this frame, control signs such as '\b' included.</summary>
    public string Typed { get; private set; } = "";

    /// <summary>Signs that the player still puts together, as for Chinese. Until they are typed, the keys belong to them.</summary>
    public string Composed { get; set; } = "";

    public HashSet<int> Keys { get; } = [];
    public HashSet<int> PressedKeys { get; } = [];
    public HashSet<int> ReleasedKeys { get; } = [];

    /// <summary>The text field that takes the keys.</summary>
    public TextField? Writer { get; set; }

    internal List<KeyStroke> Strokes { get; } = [];

    internal Press? LatestClick => m_hand.LatestClick;

    internal bool IsHeard(int key) => key == KeyCode.Back || !Writer.Exists();

    public void MovePointer(Vector2 position) => m_hand.MoveTo(position);

    /// <summary>The left button changed where the pointer is now.</summary>
    public void SetButton(bool isDown) => m_hand.SetButton(isDown);

    internal void KeepNextPress() => m_hand.IsAhead = true;

    public void TurnWheel(float notches) => m_wheelNext += notches;

    public void Type(string text) => m_typedNext += text;

    public void SetKey(int key, bool isDown)
    {
        if (isDown ? Keys.Add(key) : Keys.Remove(key))
        {
            (isDown ? m_pressedNext : m_releasedNext).Add(key);
        }
        if (isDown)
        {
            m_strokesNext.Add(new KeyStroke(key, IsHeld(KeyCode.LeftShift, KeyCode.RightShift), IsHeld(KeyCode.LeftControl, KeyCode.RightControl)));
        }
    }

    /// <summary>The window lost the mouse or the focus. A held button is gone without having been released anywhere.</summary>
    public void LetGo()
    {
        m_hand.Lose();
        Keys.Clear();
    }

    /// <summary>Called at the beginning of each frame. A click within one frame becomes a press now and a release in the next.</summary>
    public void BeginFrame()
    {
        m_hand.BeginFrame();
        Wheel = m_wheelNext;
        m_wheelLeft = m_wheelNext * m_wheelLeft < 0 ? m_wheelNext : m_wheelLeft + m_wheelNext;
        WheelNotches = (int)m_wheelLeft;
        m_wheelLeft -= WheelNotches;
        m_wheelNext = 0;
        Typed = m_typedNext;
        m_typedNext = "";
        Pass(m_pressedNext, PressedKeys);
        Pass(m_releasedNext, ReleasedKeys);
        Strokes.Clear();
        Strokes.AddRange(m_strokesNext);
        m_strokesNext.Clear();
    }

    private bool IsHeld(int left, int right) => Keys.Contains(left) || Keys.Contains(right);

    private static void Pass(HashSet<int> next, HashSet<int> now)
    {
        now.Clear();
        now.UnionWith(next);
        next.Clear();
    }
}
