namespace TavinWendle;

public enum LevelType
{
    Default = 0,
    Collect = 1,
    Sheriff = 2,
    BlackKnight = 3,
    EventGame = 4,
    Energy = 5,
}
