namespace TavinWendle;

/// <summary>Lets the blizzards blow in every step.</summary>
public class BlizzardLogicBehaviour : ILogicBehaviour
{
    /// <summary>Cells that a blizzard takes before any it would choose itself.</summary>
    public List<CellPoint> ForceTargets { get; private set; } = [];

    public virtual void SetNextTargets(List<CellPoint> targets) => ForceTargets = targets;

    public virtual void ProcessStep(LogicProcessor logicProcessor, StepDef stepDef, bool levitation)
    {
        foreach (CellPoint cell in BoardCells.Of(logicProcessor.LogicMatrix))
        {
            foreach (IBlizzardStepProcess process in logicProcessor.GetLogicProcessesByType<IBlizzardStepProcess>(cell))
            {
                process.ProcessBlizzardStep(logicProcessor, stepDef, levitation, ForceTargets);
            }
        }
    }
}
