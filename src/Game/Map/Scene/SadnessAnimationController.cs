namespace TavinWendle;

/// <summary>The grey veil over the map, which lifts as the hero goes on.</summary>
public sealed class SadnessAnimationController : Component
{
    public void ChangeLevel(string level, bool force)
    {
    }
}
