namespace TavinWendle;

/// <summary>Shows the player's friends at the levels that they have reached.</summary>
public sealed class FriendsPositionsController : Component
{
    /// <summary>The pins at which somebody stands.</summary>
    public Dictionary<LevelButton, SceneObject> LevelsWithFriends { get; } = [];

    public void Init()
    {
    }

    /// <summary>Friends stand aside where the map needs the place.</summary>
    public void ProhibitAvatarsInLevels(IEnumerable<string> levels)
    {
    }
}
