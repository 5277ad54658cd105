namespace TavinWendle;

/// <summary>The levels of the first world.</summary>
public sealed class EnglandLevelsControllerEngine : LevelsControllerEngine
{
    public override string CurrentWorldName => "World_1";
}
