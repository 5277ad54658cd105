namespace TavinWendle;

/// <summary>A key of the device was pressed.</summary>
public sealed class HardwareButtonEvent : GameEvent
{
    public int KeyCode;
}

/// <summary>The player is back.</summary>
public sealed class UpdateAfterFocusEvent : GameEvent
{
    /// <summary>Seconds away.</summary>
    public float NoFocusTime;
}
