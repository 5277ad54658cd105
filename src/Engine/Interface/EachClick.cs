namespace TavinWendle.Engine;

/// <summary>Here both clicks of a double click count, as where something counts up.</summary>
public sealed class EachClick : Component;
