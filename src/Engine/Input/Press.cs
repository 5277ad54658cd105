using System.Numerics;

namespace TavinWendle.Engine;

/// <summary>
/// One press of a hand, and the one place that says what it is. No hand holds still: as long as it has only slipped, it clicks, and means the
/// place where it pressed. From further away it drags, however few frames see that. Of two clicks right after each other at one place the
/// second is no deed of its own: many people click on everything twice.
/// </summary>
internal sealed class Press
{
    private const float ShareOfWindow = 0.025f;
    private const float LeastPixels = 10;
    private const double SecondsOfDoubleClick = 0.47;

    /// <summary>From press to press. Whoever holds the button for longer takes his time, and means each click.</summary>
    private const double SecondsOfTwoPresses = 0.6;

    /// <summary>Whoever clicks within so short a time has not seen what came.</summary>
    private const double SecondsToNotice = 0.25;

    // The hand may have pressed as early as this.
    private readonly double m_earliest;
    private Vector2 m_hand;
    private double m_endedAt;
    private double m_held;

    public Press(Vector2 place, double time)
    {
        Start = m_hand = place;
        Time = time;
        m_earliest = time - Math.Min(Clock.RealStep, ClockState.LongestFrame);
    }

    /// <summary>So many pixels a hand may slip and still click.</summary>
    public static float FarthestSlip => MathF.Max(LeastPixels, ShareOfWindow * MathF.Min(Screen.Size.X, Screen.Size.Y));

    public double Time { get; }

    public Vector2 Start { get; }

    /// <summary>Where it pressed; where the hand is, once it drags.</summary>
    public Vector2 Place => IsDrag ? m_hand : Start;

    public bool IsDrag { get; private set; }

    /// <summary>How far the hand went before it dragged.</summary>
    public Vector2 Slip { get; private set; }

    public bool IsLetGo { get; private set; }

    /// <summary>
    /// Nothing could take the click yet, so whoever clicks again at once means it, unless it would meet something that has come since. Unknown until
    /// somebody has said it.
    /// </summary>
    public bool? IsInVain { get; set; }

    /// <summary>There was another click right before, at the same place.</summary>
    public bool IsAgain { get; set; }

    public void MoveTo(Vector2 hand)
    {
        m_hand = hand;
        Vector2 way = hand - Start;
        if (!IsDrag && way.Length() > FarthestSlip)
        {
            IsDrag = true;
            Slip = Vector2.Normalize(way) * FarthestSlip;
        }
    }

    /// <summary>Two presses there are for the same thing.</summary>
    public static bool IsSamePlace(Vector2 one, Vector2 other) => Vector2.Distance(one, other) <= FarthestSlip;

    /// <summary>Told twice, the later time counts.</summary>
    public void LetGo(double time)
    {
        m_held = IsLetGo ? m_held : time - Time;
        IsLetGo = true;
        m_endedAt = Math.Max(m_endedAt, time);
    }

    /// <summary>Whoever has pressed so has clicked twice.</summary>
    public bool IsRightBefore(Press next) => !IsDrag && next.m_earliest - m_endedAt <= Math.Min(SecondsOfDoubleClick, SecondsOfTwoPresses - m_held)
        && (IsSamePlace(next.Place, Place) || IsSamePlace(next.Place, m_hand));

    /// <summary>It only repeats the click before.</summary>
    /// <param name="thing">What it meets.</param>
    public bool Repeats(Press click, SceneObject? thing) => !IsDrag && click.IsRightBefore(this)
        && (click.IsInVain != true || thing?.AliveSince > click.Time - SecondsToNotice);
}
