using System.Text;

namespace TavinWendle;

// What a step tells the view, and the text log. Without a view the rules run alone.
public partial class LogicProcessor
{
    private readonly StringBuilder m_currentStepLog = new();
    private MoveRecords? m_records;

    internal MoveRecords Records => m_records ??= new MoveRecords(CurrentGameBoard);

    /// <summary>Queues a record for a step; without one, for the running step.</summary>
    public virtual void AddAnimationToQueue(GameBoardAnimation anim, StepDef? stepDef = null)
    {
        StepDef step = stepDef ?? CurrentStepDef;
        Records.Add(anim, step, StepCounter);
        m_gameBoardRenderer?.AddAnimationToQueue(anim, step);
    }

    /// <summary>Plays what was queued. Whatever still moves from an earlier move may always be cut short.</summary>
    public void AnimateAll(bool allowFastForward, StepDef? stepDef) => m_gameBoardRenderer?.AnimateAll(true, stepDef);

    public virtual List<T> GetCurrentAnimationsInQueueByType<T>(StepDef? stepDef = null) where T : GameBoardAnimation =>
        [.. Records.InStep<T>(stepDef ?? CurrentStepDef)];

    public bool IsAnyAnimationWithTypeOnAnyStepOfQueue<T>() where T : GameBoardAnimation =>
        m_gameBoardRenderer?.AnimationQueue.Values.Any(static queue => queue.Any(static anim => anim is T)) == true;

    public virtual void LogStep(string text) => m_currentStepLog.AppendLine(text);

    public virtual void SaveLogStep(StepDef stepDef)
    {
    }

    public virtual void SaveLevelReplay(StepDef stepDef)
    {
    }

    public virtual void LogStepStart(StepDef stepDef) => SaveLevelReplay(stepDef);

    public virtual void LogStepStop(StepDef stepDef)
    {
    }
}
