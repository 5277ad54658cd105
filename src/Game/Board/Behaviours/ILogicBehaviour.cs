namespace TavinWendle;

/// <summary>Lets one kind of thing on the board act at its fixed place in every step.</summary>
public interface ILogicBehaviour
{
    void ProcessStep(LogicProcessor logicProcessor, StepDef stepDef, bool levitation);
}
