namespace TavinWendle;

/// <summary>Shows over an object of the map what it wants and how much of it is there.</summary>
[ContentName("Want")]
public sealed class MapObjectTarget : Component
{
    /// <summary>Shows or hides the bubble, as the object's state says.</summary>
    public void UpdateState()
    {
    }
}

/// <summary>The button over an object of the map that has something to say.</summary>
[ContentName("Mark")]
public sealed class MapObjectQuestButton : Component
{
    /// <summary>Shows or hides the button, as the object's state says.</summary>
    public void UpdateState()
    {
    }
}
