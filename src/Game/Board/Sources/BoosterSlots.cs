namespace TavinWendle;

/// <summary>The slot of the booster that copies a piece.</summary>
public class InventoryItemBoosterClonePiece : InventoryItem;

/// <summary>The slot of the booster that raises a piece.</summary>
public class InventoryItemBoosterLevelUp : InventoryItem;
