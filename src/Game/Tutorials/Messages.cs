namespace TavinWendle;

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

/// <summary>Shows or hides the button that closes the shop drawer.</summary>
public sealed class ToggleShopCloseButtonEvent : GameEvent
{
    public bool IsEnabled;
}
