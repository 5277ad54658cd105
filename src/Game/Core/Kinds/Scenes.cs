namespace TavinWendle;

/// <summary>The scenes of the game. A name is also the scene's name in its pack; the maps' begin with "Map".</summary>
public enum Scenes
{
    Unknown = 0,
    Main = 1,
    Game = 2,
    MapEngland = 3,
    MapFrance = 4,
    CheatSheet = 5,
    Preloader = 6,
    ComingSoon = 7,
    Sandbox = 8,
    Infinite = 9,
    MapWorld3 = 10,
    MapWorld4 = 11,
    MapWorld5 = 12,
    MapWorld6 = 13,
    MapWorld7 = 14,
    MapWorld8 = 15,
    SocialTest = 16,
}
