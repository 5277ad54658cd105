namespace TavinWendle;

public interface IWinStepProcess
{
    void ProcessWinStep(LogicProcessor logicProcessor, CellPoint point);
}

public interface IEndOfStepProcess
{
    void ProcessEndOfStep(LogicProcessor logicProcessor, StepDef stepDef, bool levitation);
}

public interface IBlizzardStepProcess
{
    void ProcessBlizzardStep(LogicProcessor logicProcessor, StepDef stepDef, bool levitation, List<CellPoint> forceTargets);
}

public interface IGboxLogicProcess
{
    void ProcessGboxStep(LogicProcessor logicProcessor, StepDef stepDef, bool levitation, CellPoint point);
}

public interface IFieldRewardLogicProcess
{
    void ProcessFieldReward(LogicProcessor logicProcessor, StepDef stepDef, bool levitation, CellPoint point);
}
