namespace TavinWendle;

/// <summary>Says to which part of a monument a thing belongs.</summary>
public sealed class SpecialBuildingElementType : Component
{
    [Doc("The part.")]
    public BuildingElementEnum AppliesToElement { get; set; } = BuildingElementEnum.None;

    [Doc("Once this part stands, the thing goes.")]
    public BuildingElementEnum DisableToElement { get; set; } = BuildingElementEnum.None;

    [Doc("It comes with a movement of its own when its part is built.")]
    public bool OnlyLevelUp { get; set; }
}
