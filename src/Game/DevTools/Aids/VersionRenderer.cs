namespace TavinWendle;

/// <summary>Marks a label of the version.</summary>
public sealed class VersionRenderer : Component;
