namespace TavinWendle;

/// <summary>The levels of the third world.</summary>
public sealed class World3LevelsControllerEngine : LevelsControllerEngine
{
    public override string CurrentWorldName => "World_3";
}
