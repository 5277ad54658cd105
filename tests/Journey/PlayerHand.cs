namespace TavinWendle.Journey;

/// <summary>
/// The hand on the mouse. It goes by its own time: on a slow machine all that it does within a frame comes at once. All hands in one
/// game have the same habit.
/// </summary>
public sealed class PlayerHand(HeadlessGame game)
{
    private const double Moment = HeadlessGame.FrameLength;
    private const double Hair = Moment / 100;
    private const double SecondsOfHalt = 0.5;
    private const double ShortestPause = 0.05;
    private const double LongestPause = 0.45;
    private const int StepsOfDrag = 6;

    /// <summary>With a name in this variable everybody has that habit who is not said to have another.</summary>
    private static readonly Habit s_usual = Habit.Find(Environment.GetEnvironmentVariable("TAVIN_HAND")) ?? Habit.Usual;

    /// <summary>The machine shows a new frame after so many seconds.</summary>
    public double FrameLength { get; init; } = game.Pace;

    /// <summary>It goes on at once, whether or not the game has heard what it did.</summary>
    public bool IsQuick { get; init; }

    /// <summary>Called after each frame that the hand has waited for.</summary>
    public Action? Seen { get; init; }

    public static Habit Habit { get => Own.Habit; set => Own.Habit = value; }

    /// <summary>Every so many clicks the machine halts for half a second; never if it is 0.</summary>
    public static int ClicksToHalt { get => Own.ClicksToHalt; set => Own.ClicksToHalt = value; }

    private double NextLength => Math.Max(FrameLength, Own.Halt);

    private static Nerves Own => RunningGame.Single<Nerves>();

    private static InputState Input => RunningGame.Single<InputState>();

    /// <summary>Once, before the next frame.</summary>
    public static void HaltMachine() => Own.Halt = SecondsOfHalt;

    public void Rest(double seconds) => Pass(seconds);

    public void Click(Vector2 pixel)
    {
        ClickOnce(pixel);
        if (Habit.ClicksTwice)
        {
            Pass(ShortestPause + (Own.Chance.NextDouble() * (LongestPause - ShortestPause)));
            ClickOnce(pixel);
        }
        Settle();
    }

    public void Drag(Vector2 from, Vector2 to)
    {
        Press(from);
        Carry(to);
        Release();
    }

    /// <summary>Whatever it holds goes along.</summary>
    public void Carry(Vector2 to)
    {
        Vector2 from = Own.Place;
        for (int i = 1; i <= StepsOfDrag; i++)
        {
            Move(Vector2.Lerp(from, to, i / (float)StepsOfDrag));
        }
    }

    public void Press(Vector2 pixel)
    {
        Point(pixel);
        Turn(isDown: true);
    }

    public void Move(Vector2 pixel)
    {
        Point(pixel);
        Pass(Moment);
    }

    /// <summary>Afterwards the game has heard all that the hand has done.</summary>
    public void Release()
    {
        Turn(isDown: false);
        Settle();
    }

    private void ClickOnce(Vector2 pixel)
    {
        if (Own.ClicksToHalt > 0 && Own.Chance.Next(Own.ClicksToHalt) == 0)
        {
            Own.Halt = SecondsOfHalt;
        }
        Vector2 slip = Habit.Slip(Own.Chance);
        double seconds = Math.Max(Moment, Own.Chance.NextDouble() * Habit.LongestClick);
        Press(pixel);
        for (double held = Moment; held < seconds + Hair; held += Moment)
        {
            Move(pixel + (slip * (float)(held / seconds)));
        }
        Turn(isDown: false);
    }

    private void Point(Vector2 pixel)
    {
        Own.Place = pixel;
        Input.MovePointer(pixel);
    }

    private void Turn(bool isDown)
    {
        Input.SetButton(isDown);
        Own.Unheard++;
        Pass(Moment);
    }

    /// <summary>Frames come when they are due.</summary>
    private void Pass(double seconds)
    {
        Own.SinceFrame += seconds;
        for (double length = NextLength; Own.SinceFrame > length - Hair; length = NextLength)
        {
            Own.SinceFrame -= length;
            ShowFrame();
        }
    }

    /// <summary>Each frame hears one thing that the hand has done.</summary>
    private void Settle()
    {
        if (IsQuick)
        {
            return;
        }
        while (Own.Unheard > 0 || Input.Touches is [{ Phase: not TouchPhase.Ended }])
        {
            ShowFrame();
        }
        Own.SinceFrame = 0;
    }

    private void ShowFrame()
    {
        double length = NextLength;
        (Own.Halt, Own.Unheard) = (0, Math.Max(0, Own.Unheard - 1));
        game.Frame(length);
        Seen?.Invoke();
    }

    /// <summary>What all hands in one game share.</summary>
    private sealed class Nerves
    {
        public Habit Habit { get; set; } = s_usual;

        public int ClicksToHalt { get; set; }

        /// <summary>Always the same one.</summary>
        public Random Chance { get; } = new(1);

        public Vector2 Place { get; set; }

        /// <summary>Changes of the button that no frame has heard yet.</summary>
        public int Unheard { get; set; }

        public double SinceFrame { get; set; }

        /// <summary>So long the machine halts before the next frame.</summary>
        public double Halt { get; set; }
    }
}
