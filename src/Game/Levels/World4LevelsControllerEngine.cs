namespace TavinWendle;

/// <summary>The levels of the fourth world.</summary>
public sealed class World4LevelsControllerEngine : LevelsControllerEngine
{
    public override string CurrentWorldName => "World_4";
}
