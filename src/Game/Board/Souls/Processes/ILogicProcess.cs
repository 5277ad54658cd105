namespace TavinWendle;

/// <summary>An object that carries the rules of a soul. It takes part in a rule by implementing that rule's interface.</summary>
public interface ILogicProcess;

public interface ILogicProcessBuilder
{
    ILogicProcess? GetLogicProcess();
}
