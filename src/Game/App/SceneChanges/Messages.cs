namespace TavinWendle;

/// <summary>A scene change is over: this scene stands.</summary>
public sealed class SceneChangedEvent : GameEvent
{
    public Scenes Scene;
}
