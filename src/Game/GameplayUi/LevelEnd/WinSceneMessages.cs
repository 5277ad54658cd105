namespace TavinWendle;

/// <summary>The coins of a win begin to rain.</summary>
public sealed class WinSceneCoinsEmmitStartEvent : GameEvent;

/// <summary>A coin has fallen out of the picture or into a basket.</summary>
public sealed class WinSceneCoinCollectedEvent : GameEvent;

/// <summary>The player does not want to see the rain.</summary>
public sealed class WinSceneCoinHideEvent : GameEvent;

/// <summary>The rain is over.</summary>
public sealed class WinSceneAllCoinsCollectedEvent : GameEvent;
