namespace TavinWendle;

/// <summary>The last word of a step belongs to souls such as the chains.</summary>
public class EndOfStepLogicBehaviour : ILogicBehaviour
{
    public virtual void ProcessStep(LogicProcessor logicProcessor, StepDef stepDef, bool levitation)
    {
        foreach (CellPoint cell in BoardCells.Of(logicProcessor.LogicMatrix))
        {
            foreach (IEndOfStepProcess process in logicProcessor.GetLogicProcessesByType<IEndOfStepProcess>(cell))
            {
                process.ProcessEndOfStep(logicProcessor, stepDef, levitation);
            }
        }
    }
}
