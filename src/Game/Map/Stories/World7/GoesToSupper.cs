namespace TavinWendle;

/// <summary>Whoever has this stands here until the table of Bellfoot is full, and sits there afterwards.</summary>
public sealed class GoesToSupper : Component;
