using TavinWendle;

namespace Config;

/// <summary>A value of some container has changed.</summary>
public sealed class ContainerContentChangedEvent : GameEvent
{
    /// <summary>The name or path that was announced.</summary>
    public string Key = "";
}
