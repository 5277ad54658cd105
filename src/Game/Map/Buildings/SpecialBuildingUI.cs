namespace TavinWendle;

/// <summary>The button that leads to the monument.</summary>
public sealed class SpecialBuildingUI : Component
{
    public static void MoveCameraToTargetBuilding()
    {
    }
}
