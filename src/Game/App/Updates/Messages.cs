using Backend;

namespace TavinWendle;

/// <summary>Nobody was asked whether an update is due, since the last question is too recent.</summary>
public sealed class ForcedUpdateCheckCompletedEvent : GameEvent
{
    public ForcedUpdateAction Action;
}
