namespace TavinWendle;

/// <summary>Somebody on the map who makes things.</summary>
public abstract class Manufacturer : Component;

public enum ManufacturerState
{
    NotActivated = 0,
    Activated = 1,
    NotEnoughtResourcesForItem = 2,
    ItemCreated = 3,
    FlowCompleted = 4,
}

public sealed class ChangeManufacturerState : GameEvent
{
    public ManufacturerType Type;
    public ManufacturerState State;
}
