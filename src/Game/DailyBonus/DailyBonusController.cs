namespace TavinWendle;

/// <summary>Offers the present of the day.</summary>
public sealed class DailyBonusController : Component;
