namespace TavinWendle;

/// <summary>The levels of the fifth world.</summary>
public sealed class World5LevelsControllerEngine : LevelsControllerEngine
{
    public override string CurrentWorldName => "World_5";
}
