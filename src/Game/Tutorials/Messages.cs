namespace TavinWendle;

/// <summary>The marks on the cells of the board go.</summary>
public sealed class ClearClearAllTutorialCellsEvent : GameEvent;

/// <summary>Marks these cells.</summary>
public sealed class HighlightTutorialCellsEvent : GameEvent
{
    public List<CellPoint> Cells = [];
}

/// <summary>The lesson goes on by one step.</summary>
public sealed class TutorialNextStepEvent : GameEvent;

/// <summary>A speaker of the lesson has left. It goes on if it waits for him.</summary>
public sealed class TutorialBoberClosedEvent : GameEvent
{
    public bool ForceNextStep;
}

/// <summary>Somebody begins to speak.</summary>
public sealed class BoberShowedEvent : GameEvent;

/// <summary>A tutorial has begun or stopped.</summary>
public sealed class TutorialWorksEvent : GameEvent
{
    public bool IsWorks;
}
