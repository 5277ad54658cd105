namespace TavinWendle;

/// <summary>The monuments of the worlds. Saved progress and balance tables use the names.</summary>
public enum SpecialBuildingType
{
    None = 0,
    Building = 1,
    Castle = 2,
    Gallery = 3,
    WaterMill = 4,
    World4Observatory = 5,
    World5AncientRuins = 6,
    World6Fortress = 7,
    World7Port = 8,
    PerfumeHouse = 9,
}

/// <summary>The parts of a monument, in the order in which they are built.</summary>
public enum BuildingElementEnum
{
    None = -1,
    Element0 = 0,
    Element1 = 1,
    Element2 = 2,
    Element3 = 3,
    Element4 = 4,
    Element5 = 5,
    Element6 = 6,
    Element7 = 7,
}

/// <summary>The people of the map who make things.</summary>
public enum ManufacturerType
{
    Unknown = 0,
    BlackSmith = 1,
    Bear = 2,
}
