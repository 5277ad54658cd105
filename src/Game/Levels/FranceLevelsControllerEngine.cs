namespace TavinWendle;

/// <summary>The levels of the second world.</summary>
public sealed class FranceLevelsControllerEngine : LevelsControllerEngine
{
    public override string CurrentWorldName => "World_2";
}
