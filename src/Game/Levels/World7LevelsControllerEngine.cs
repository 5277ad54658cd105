namespace TavinWendle;

/// <summary>The levels of the seventh world.</summary>
public sealed class World7LevelsControllerEngine : LevelsControllerEngine
{
    public override string CurrentWorldName => "World_7";
}
