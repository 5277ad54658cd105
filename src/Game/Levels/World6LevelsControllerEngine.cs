namespace TavinWendle;

/// <summary>The levels of the sixth world.</summary>
public sealed class World6LevelsControllerEngine : LevelsControllerEngine
{
    public override string CurrentWorldName => "World_6";
}
