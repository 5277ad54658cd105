namespace TavinWendle;

/// <summary>The level stands, and its loading screen has gone.</summary>
public sealed class LevelLoadedEvent : GameEvent;
