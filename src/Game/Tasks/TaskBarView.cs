namespace TavinWendle;

/// <summary>The bar with the player's tasks.</summary>
public sealed class TaskBarView : Component;
