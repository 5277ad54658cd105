using System.Numerics;

namespace TavinWendle.Engine;

/// <summary>
/// The player's hand as the game sees it, frame by frame. However quick it is, nothing is left out: each press, each drag and the place where
/// it ends have a frame of their own.
/// </summary>
internal sealed class Hand
{
    /// <summary>Whoever clicks twice out of habit doesn't get so far.</summary>
    private const int ClicksToKnow = 4;

    /// <summary>Whoever has clicked once so often may click twice without having the habit.</summary>
    private const int MostClicks = 12;
    private const int CostOfDoubleClick = 6;

    private readonly List<Touch> m_touches = new(1);
    private readonly Queue<Press> m_waiting = new();
    private Vector2 m_place;
    private bool m_hasPressedNext;
    private int m_singleClicks;

    // The latest one that the player has begun, the one that the game sees now, and the click before it.
    private Press? m_latest;
    private Press? m_seen;
    private Press? m_lastClick;

    // Let go since the last frame.
    private Press? m_letGoNext;

    public IReadOnlyList<Touch> Touches => m_touches;

    public Vector2 Pointer { get; private set; }

    public bool HasPressed { get; private set; }

    /// <summary>The game has yet to do what was clicked last. The next press waits for another frame.</summary>
    public bool IsAhead { get; set; }

    public double DecidedAt => m_seen?.Time ?? Clock.RealTime;

    public bool ClicksOnce => m_singleClicks >= ClicksToKnow;

    public Press? LatestClick => m_seen ?? m_lastClick;

    public void MoveTo(Vector2 place)
    {
        m_place = place;
        if (m_latest is { IsLetGo: false } held)
        {
            held.MoveTo(place);
        }
    }

    public void SetButton(bool isDown)
    {
        bool isHeld = m_latest is { IsLetGo: false };
        if (isDown && !isHeld)
        {
            Press press = new(m_place, Clock.RealTime);
            press.IsAgain = m_latest?.IsRightBefore(press) == true;
            if (m_latest is { IsDrag: false })
            {
                m_singleClicks = press.IsAgain ? Math.Max(0, m_singleClicks - CostOfDoubleClick) : Math.Min(m_singleClicks + 1, MostClicks);
            }
            m_latest = press;
            m_waiting.Enqueue(m_latest);
            m_hasPressedNext = true;
        }
        else if (!isDown && isHeld)
        {
            m_letGoNext = m_latest!;
            m_letGoNext.LetGo(Clock.RealTime);
        }
    }

    public void Lose()
    {
        m_waiting.Clear();
        m_latest = m_seen = null;
    }

    public void BeginFrame()
    {
        // While the machine halted, the hand may have let go at any moment. A double click must not become two because of that.
        m_letGoNext?.LetGo(Clock.RealTime - ClockState.LongestFrame);
        m_letGoNext = null;
        Touch? before = m_touches.Count > 0 ? m_touches[0] : null;
        bool isLost = m_seen is null && before is { Phase: not TouchPhase.Ended };
        m_touches.Clear();
        if (before is { Phase: TouchPhase.Ended })
        {
            m_lastClick = m_seen;
            m_seen = null;
        }
        if (m_seen is not null && before is { } last)
        {
            m_touches.Add(Follow(m_seen, last));
        }
        // What a lost hand held hears of it before the next press.
        else if (!isLost && !IsAhead && TakeNext() is { } next)
        {
            m_seen = next;
            m_touches.Add(new Touch(0, next.Start, Vector2.Zero, TouchPhase.Began));
        }
        Pointer = m_touches.Count > 0 ? m_touches[0].Position : m_place;
        HasPressed = m_hasPressedNext;
        m_hasPressedNext = IsAhead = false;
    }

    private static Touch Follow(Press press, Touch last)
    {
        bool isNewDrag = press.IsDrag && !last.IsDrag;
        TouchPhase phase = isNewDrag || press.Place != last.Position ? TouchPhase.Moved : press.IsLetGo ? TouchPhase.Ended : TouchPhase.Stationary;
        return new Touch(0, press.Place, press.Place - last.Position, phase)
        {
            IsDrag = press.IsDrag,
            Slip = isNewDrag ? press.Slip : Vector2.Zero,
            IsLastWay = press.IsLetGo,
        };
    }

    /// <summary>A click that only repeats the last one is left out, except where each of them counts. If it is still held, it may become a drag.</summary>
    private Press? TakeNext()
    {
        while (m_waiting.TryPeek(out Press? next))
        {
            SceneObject? thing = Pointing.At(next.Start)?.Host;
            if (m_lastClick is null || !next.Repeats(m_lastClick, thing) || thing?.FindParent<EachClick>() is not null)
            {
                return m_waiting.Dequeue();
            }
            if (!next.IsLetGo)
            {
                return null;
            }
            m_waiting.Dequeue();
            m_lastClick = null;
        }
        return null;
    }
}
