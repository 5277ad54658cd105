using System.Text;

namespace TavinWendle;

// What a step tells the view, and the text log. Without a view the rules run alone.
public partial class LogicProcessor
{
    private readonly StringBuilder m_currentStepLog = new();
    private readonly UnseenAnimations m_unseenAnimations = new();

    private bool HasView => m_gameBoardRenderer is not null && !UnitTestDetector.IsRunningFromNUnit;

    /// <summary>Queues a record for a step; without one, for the running step.</summary>
    public virtual void AddAnimationToQueue(GameBoardAnimation anim, StepDef? stepDef = null)
    {
        if (HasView)
        {
            m_gameBoardRenderer!.AddAnimationToQueue(anim, stepDef ?? CurrentStepDef);
        }
        else
        {
            m_unseenAnimations.Add(anim);
        }
    }

    /// <summary>Plays what was queued. Whatever still moves from an earlier move may always be cut short.</summary>
    public void AnimateAll(bool allowFastForward, StepDef? stepDef)
    {
        if (HasView)
        {
            m_gameBoardRenderer!.AnimateAll(true, stepDef);
        }
    }

    public virtual List<T> GetCurrentAnimationsInQueueByType<T>(StepDef? stepDef = null) where T : GameBoardAnimation =>
        m_gameBoardRenderer?.AnimationQueue.TryGetValue(stepDef ?? CurrentStepDef, out Queue<GameBoardAnimation>? queue) == true
            ? [.. queue.OfType<T>()]
            : [];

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
