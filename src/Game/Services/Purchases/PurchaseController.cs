namespace TavinWendle;

/// <summary>Buys goods in the store.</summary>
public sealed class PurchaseController : Component;
