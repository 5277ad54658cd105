namespace TavinWendle;

/// <summary>The levels of the special events.</summary>
public sealed class InfiniteLevelsControllerEngine : LevelsControllerEngine
{
    public override string CurrentWorldName => nameof(Scenes.Infinite);
}
