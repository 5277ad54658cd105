namespace TavinWendle;

/// <summary>The marks on the cells of the board go.</summary>
public sealed class ClearClearAllTutorialCellsEvent : GameEvent;

/// <summary>The board is ready: its tutorial may begin.</summary>
public sealed class TutorialInitEvent : GameEvent;

/// <summary>Somebody begins to speak.</summary>
public sealed class BoberShowedEvent : GameEvent;

/// <summary>A tutorial has begun or stopped.</summary>
public sealed class TutorialWorksEvent : GameEvent
{
    public bool IsWorks;
}
