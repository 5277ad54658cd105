/*
 * Lets an effect run for a number of moves and keeps its progress in the definition, so that Init
 * can pick it up again. The first Init applies the effect; after that UpdateBuff reads
 * RemainMoves, which counts a move when the limiting goal has dropped, and completes the effect at
 * zero. Without such a goal no move is counted.
 */
namespace TavinWendle;

public enum BuffSoulState
{
    None = 0,
    Apply = 1,
    Idle = 2,
    Complete = 3,
}

/// <summary>An effect that lasts a number of moves. It counts them on the goal that limits the moves.</summary>
public abstract class BuffSoul : PieceSoul
{
    private const int Unset = int.MinValue;

    private int m_targetDuration;
    private int m_elapsedMoves;
    private int m_lastProcessedMove = Unset;

    public BuffSoulState CurrentState => (BuffSoulState)(Def?.GetValue("currentState", 0) ?? 0);

    public int TargetDuration
    {
        get => m_targetDuration;
        set
        {
            m_targetDuration = value;
            Def?.SetValue("targetDuration", value);
        }
    }

    /// <summary>The moves left. Reading it counts the last move, at most one a read.</summary>
    public int RemainMoves
    {
        get
        {
            CountMove();
            return Math.Max(0, m_targetDuration - m_elapsedMoves);
        }
    }

    private int ElapsedMoves
    {
        set
        {
            m_elapsedMoves = value;
            // The key holds the moves that have passed, not those left: two moves into a duration
            // of 5 it stores 2, and Init reads it back the same way.
            Def?.SetValue("remainMoves", value);
        }
    }

    private int LastProcessedMove
    {
        set
        {
            m_lastProcessedMove = value;
            Def?.SetValue("lastProcessedMove", value);
        }
    }

    public override void Init(Config.Container? def, GameBoardEntity? entity)
    {
        base.Init(def, entity);
        m_targetDuration = def?.GetValue("targetDuration", 0) ?? 0;
        m_elapsedMoves = def?.GetValue("remainMoves", 0) ?? 0;
        m_lastProcessedMove = def?.GetValue("lastProcessedMove", Unset) ?? Unset;
        // The state is in the definition too, so a definition that was already applied is not
        // applied again.
        if (CurrentState == BuffSoulState.None)
        {
            ApplyBuff(def);
        }
    }

    public override void Reset() => RestartBuff();

    /// <summary>
    /// The count may go below zero, which lengthens the effect: duration 5, none passed and a delay
    /// of 2 leave 7 moves.
    /// </summary>
    public void DelayNextBuffUpdateByMoves(int count) => ElapsedMoves = m_elapsedMoves - count;

    public virtual void ApplyBuff(Config.Container? def)
    {
        def?.SetValue("remainMoves", 0);
        ChangeState(BuffSoulState.Apply);
    }

    public virtual void ChangeState(BuffSoulState state) => Def?.SetValue("currentState", (int)state);

    /// <summary>True when its time has run out.</summary>
    public virtual bool UpdateBuff()
    {
        ChangeState(BuffSoulState.Idle);
        if (RemainMoves > 0)
        {
            return false;
        }

        CompleteBuff();
        return true;
    }

    public virtual void CompleteBuff() => ChangeState(BuffSoulState.Complete);

    public virtual void RestartBuff()
    {
        ElapsedMoves = 0;
        // Forgetting the last value makes the next reading a new starting point, so it does not
        // count as a move.
        LastProcessedMove = Unset;
        ChangeState(BuffSoulState.Idle);
    }

    private void CountMove()
    {
        if (GameManager.Instance.MissionController.GetCurrentMovesLimitMission() is not { } movesLimit)
        {
            return;
        }

        int movesLeft = movesLimit.CurrentValue;
        if (movesLeft == m_lastProcessedMove)
        {
            return;
        }

        // The first reading and a rise of the goal's value only set a new starting point. A drop
        // counts as one move whatever its size, so 12 to 9 adds 1.
        bool hasMoved = m_lastProcessedMove != Unset && m_lastProcessedMove > movesLeft;
        LastProcessedMove = movesLeft;
        if (hasMoved)
        {
            ElapsedMoves = m_elapsedMoves + 1;
        }
    }
}
