namespace TavinWendle.Journey;

/// <summary>The player's mouse. It reaches only what lies open in the picture.</summary>
public sealed class Mouse(HeadlessGame game)
{
    private readonly ClickWatch m_watch = new();
    private PlayerHand? m_hand;

    /// <summary>So often it was pressed.</summary>
    public int Clicks { get; private set; }

    private PlayerHand Hand => m_hand ??= new PlayerHand(game) { Seen = m_watch.Look };

    /// <summary>What a click at this place would hit; nothing if it is out of view.</summary>
    public static SceneObject? Find(Vector3 place) => IsInView(place) ? Pointing.At(Camera.Main.ToScreen(place))?.Host : null;

    public void Click(Component target) => Click(target.Host.Position, target.Host.Path);

    public void Click(Vector3 place, string what)
    {
        if (!IsInView(place))
        {
            throw new StuckException($"{what} is out of view");
        }
        Click(Camera.Main.ToScreen(place));
    }

    public void Click(Vector2 pixel)
    {
        Clicks++;
        m_watch.Begin(pixel);
        Hand.Click(pixel);
        m_watch.End();
    }

    /// <summary>Pulls what lies at a place to another one, as both lie now.</summary>
    public void Drag(Vector3 from, Vector3 to) => Drag(Camera.Main.ToScreen(from), Camera.Main.ToScreen(to));

    /// <summary>The same between two pixels.</summary>
    public void Drag(Vector2 from, Vector2 to)
    {
        Press(from);
        Carry(to);
        Release();
    }

    /// <summary>Whatever it holds goes along.</summary>
    public void Carry(Vector2 to) => Hand.Carry(to);

    /// <summary>Above 0 what lies further up comes into view.</summary>
    public void TurnWheel(Vector2 pixel, float notches)
    {
        InputState input = RunningGame.Single<InputState>();
        input.MovePointer(pixel);
        input.TurnWheel(notches);
        game.Frame();
    }

    public static bool IsInView(Vector3 place) => new Rect(0, 0, Screen.Size.X, Screen.Size.Y).Contains(Camera.Main.ToScreen(place));

    public void Press(Vector2 pixel)
    {
        Clicks++;
        Hand.Press(pixel);
    }

    public void Release() => Hand.Release();
}
