namespace TavinWendle;

/// <summary>Tells the souls on the board that this step wins the level.</summary>
public class WinStepLogicBehaviour : ILogicBehaviour
{
    public virtual void ProcessStep(LogicProcessor logicProcessor, StepDef stepDef, bool levitation)
    {
        foreach (CellPoint cell in BoardCells.Of(logicProcessor.LogicMatrix))
        {
            foreach (IWinStepProcess process in logicProcessor.GetLogicProcessesByType<IWinStepProcess>(cell))
            {
                process.ProcessWinStep(logicProcessor, cell);
            }
        }
    }
}
