namespace TavinWendle;

/// <summary>The slot of the booster that copies a piece.</summary>
public partial class InventoryItemBoosterClonePiece : InventoryItem;

/// <summary>The slot of the booster that raises a piece.</summary>
public partial class InventoryItemBoosterLevelUp : InventoryItem;
