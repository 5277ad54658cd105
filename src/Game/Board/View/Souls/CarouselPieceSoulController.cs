namespace TavinWendle;

/// <summary>The little seat under a piece that rides on a belt.</summary>
public sealed class CarouselPieceSoulController : SoulController;
