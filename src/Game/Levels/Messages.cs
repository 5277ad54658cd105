namespace TavinWendle;

/// <summary>The level stands, and its loading screen has gone.</summary>
public sealed class LevelLoadedEvent : GameEvent;

/// <summary>The board is ready: its tutorial may begin.</summary>
public sealed class TutorialInitEvent : GameEvent;

/// <summary>The rewards of a won level are due.</summary>
public sealed class LevelCompletedShowDialogEvent : GameEvent;

public sealed class ToggleShopButtonEvent : GameEvent
{
    public bool Enabled;
}
