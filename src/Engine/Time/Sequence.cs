/*
 * Plays tweens and calls as items on one time line, and can itself be a step on another. The
 * builder methods all place items through Insert except Delay, which only lengthens the line.
 * Tween.GoTo calls Play, which turns the time into a round and a position in it; Seek then walks
 * from event to event, and Item.Pass starts, ends or calls what is due. Backward rounds go through
 * SeekBack, which does not run the items' calls. Item states and m_position describe the same
 * moment, so BeginRound resets them together.
 */
namespace TavinWendle.Engine;

/// <summary>Steps and calls in their time. A step may be a sequence itself.</summary>
public sealed class Sequence : Tween
{
    private readonly List<Item> m_items = [];
    private double m_lastStart;
    private double m_position;
    /// <summary>
    /// Rounds already finished; with back and forth, an odd number means that the present round
    /// runs backwards.
    /// </summary>
    private int m_round;

    /// <summary>After all that was added so far.</summary>
    public Sequence Then(Tween step) => Insert(Length, step);

    public Sequence Then(Action call) => Insert(Length, call);

    /// <summary>Together with the last step.</summary>
    public Sequence With(Tween step) => Insert(m_lastStart, step);

    public Sequence With(Action call) => Insert(m_lastStart, call);

    public Sequence At(float time, Tween step) => Insert(time, step);

    public Sequence At(float time, Action call) => Insert(time, call);

    /// <summary>A pause. One of 0 s adds nothing.</summary>
    public Sequence Delay(float seconds)
    {
        // The pause counts as the last step: after a step of 1 s and Delay(2), With starts at 1
        // and Then at 3.
        m_lastStart = Length;
        Length += Math.Max(0, seconds);
        return this;
    }

    /// <summary>
    /// Steps have left the runner's list, so a key reaches them only through their sequence.
    /// </summary>
    internal override void Silence(object key)
    {
        foreach (Item item in m_items)
        {
            item.Step?.Silence(key);
        }
    }

    internal override void Restart()
    {
        base.Restart();
        m_round = 0;
        BeginRound();
    }

    /// <summary>
    /// A call, or a nested sequence, which has no target, keeps the whole sequence alive.
    /// </summary>
    private protected override bool IsForgotten =>
        !HasCalls && m_items.Count > 0 && m_items.TrueForAll(static item => item.IsForgotten);

    private protected override bool Play(double time)
    {
        if (Length == 0)
        {
            // A round without length takes one frame.
            Seek(0);
            m_round++;
            bool isLast = Rounds != Endless && m_round >= Rounds;
            if (!isLast && !IsEnded)
            {
                BeginRound();
            }
            return isLast;
        }
        // One long frame may finish several rounds: with Length 2, three rounds and time 5, two
        // rounds are played out and the third stands at 1.
        while (!IsEnded)
        {
            double inRound = time - m_round * Length;
            bool isRoundOver = inRound >= Length - Tolerance;
            // A round may end up to Tolerance early, which leaves the next one slightly below 0;
            // hence the Max.
            Seek(PositionAt(isRoundOver ? 1 : Math.Max(0, inRound) / Length));
            if (!isRoundOver)
            {
                return false;
            }
            if (Rounds != Endless && m_round + 1 >= Rounds)
            {
                return true;
            }
            m_round++;
            // Before a backward round the items keep their states, because SeekBack passes over
            // those still waiting.
            if (!ReturnsEachRound || m_round % 2 == 0)
            {
                BeginRound();
            }
        }
        return false;
    }

    private protected override void JumpToEnd(bool runCalls)
    {
        if (ReturnsEachRound && Rounds % 2 == 0)
        {
            SeekBack(0);
            return;
        }
        foreach (Item item in m_items)
        {
            if (IsEnded)
            {
                return;
            }
            if (item.State != ItemState.Done)
            {
                // A waiting step may still be ended from an earlier round, and Complete would then
                // return at once.
                if (item.State == ItemState.Waiting)
                {
                    item.Step?.Restart();
                }
                item.State = ItemState.Done;
                item.Step?.Complete(runCalls);
                if (runCalls)
                {
                    Call(item.Action, "tween call");
                }
            }
        }
    }

    /// <summary>
    /// The step's total length is read here, so loops set on it afterwards do not move the items
    /// that follow.
    /// </summary>
    private Sequence Insert(double time, Tween step)
    {
        RunningGame.Current.Tweens.HandOver(step);
        m_items.Add(new Item { Start = time, Length = step.TotalLength, Step = step });
        m_lastStart = time;
        Length = Math.Max(Length, time + step.TotalLength);
        return this;
    }

    private Sequence Insert(double time, Action call)
    {
        m_items.Add(new Item { Start = time, Action = call });
        m_lastStart = time;
        Length = Math.Max(Length, time);
        return this;
    }

    private void BeginRound()
    {
        m_position = 0;
        foreach (Item item in m_items)
        {
            item.State = ItemState.Waiting;
        }
    }

    private double PositionAt(double share)
    {
        if (ReturnsEachRound && m_round % 2 == 1)
        {
            share = 1 - share;
        }
        // Without an ease of its own the sequence runs evenly, not by the default curve of Tween.
        // Length 4 and share 0.25 give 1, or 3 in a backward round.
        return HasEase ? Length * Eased(share) : Length * share;
    }

    private void Seek(double to)
    {
        if (to < m_position)
        {
            SeekBack(to);
            return;
        }
        // From one beginning or end to the next, so that everything comes in order of time.
        while (!IsEnded && NextEvent() is var next && next <= to + Tolerance)
        {
            m_position = next;
            for (int i = 0; i < m_items.Count && !IsEnded; i++)
            {
                m_items[i].Pass(next, this);
            }
        }
        // Steps still under way are shown at the exact moment. With steps at 0–1 and 1–3,
        // Seek(1.5) ends the first, starts the second, then shows it at 0.5.
        for (int i = 0; i < m_items.Count && !IsEnded; i++)
        {
            if (m_items[i].State == ItemState.Running)
            {
                m_items[i].Step!.GoTo(to - m_items[i].Start);
            }
        }
        m_position = to;
    }

    private void SeekBack(double to)
    {
        // Last added goes back first, so where steps change the same value, the earliest one has
        // the final word.
        for (int i = m_items.Count - 1; i >= 0; i--)
        {
            Item item = m_items[i];
            if (item.State != ItemState.Waiting && to < item.Start + item.Length)
            {
                item.Step?.GoBackTo(Math.Max(0, to - item.Start));
                // Waiting again means that a later forward pass restarts the step or repeats the
                // call.
                item.State = to <= item.Start ? ItemState.Waiting : ItemState.Running;
            }
        }
        m_position = to;
    }

    private double NextEvent()
    {
        double next = double.PositiveInfinity;
        foreach (Item item in m_items)
        {
            next = Math.Min(next, item.NextEvent);
        }
        return next;
    }

    private enum ItemState { Waiting, Running, Done }

    private sealed class Item
    {
        public double Start { get; init; }
        public double Length { get; init; }
        public Tween? Step { get; init; }
        public Action? Action { get; init; }
        public ItemState State { get; set; }

        /// <summary>
        /// Infinity for finished items ends the loop in Seek once nothing is left.
        /// </summary>
        public double NextEvent => State switch
        {
            ItemState.Waiting => Start,
            ItemState.Running => Start + Length,
            _ => double.PositiveInfinity,
        };

        public bool IsForgotten =>
            Action is null && Step is { HasCalls: false } step && step.Target is { } target && Living.IsGone(target);

        public void Pass(double time, Sequence sequence)
        {
            if (State == ItemState.Done || NextEvent > time + Tolerance)
            {
                return;
            }
            if (Step is null)
            {
                // Set before the call, so that a call which completes the sequence does not run
                // itself again.
                State = ItemState.Done;
                sequence.Call(Action, "tween call");
                return;
            }
            if (State == ItemState.Waiting)
            {
                Step.Restart();
            }
            bool isLast = time >= Start + Length - Tolerance;
            State = isLast ? ItemState.Done : ItemState.Running;
            // The last moment gets the full Length, not the measured time, so the step ends
            // exactly. A step of 0 s starts and ends in this one pass.
            Step.GoTo(isLast ? Length : time - Start);
        }
    }
}
