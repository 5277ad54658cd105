namespace TavinWendle;

/// <summary>The families of obstacles and special cells, as goals count them.</summary>
public enum GameBoardEntityType
{
    Undefine = 0,
    Swarm = 1,
    Swamp = 2,
    WallBlock = 3,
    IceBlock = 4,
    ChestBlock = 5,
    Sprout = 6,
    Chains = 7,
    Carousel = 8,
    Blizzard = 9,
    FantomHint = 10,
    Gbox = 11,
    FieldReward = 12,
}

/// <summary>The two-letter codes of the families in level grids and in the names of goals.</summary>
public static class GameBoardEntityUtils
{
    private static readonly Dictionary<string, GameBoardEntityType> s_mapNames = new()
    {
        ["BL"] = GameBoardEntityType.Blizzard,
        ["CL"] = GameBoardEntityType.Carousel,
        ["SM"] = GameBoardEntityType.Swamp,
        ["SR"] = GameBoardEntityType.Swarm,
        ["WB"] = GameBoardEntityType.WallBlock,
        ["IB"] = GameBoardEntityType.IceBlock,
        ["CB"] = GameBoardEntityType.ChestBlock,
        ["SP"] = GameBoardEntityType.Sprout,
        ["CH"] = GameBoardEntityType.Chains,
        ["FH"] = GameBoardEntityType.FantomHint,
    };

    /// <summary>From a code or a name.</summary>
    public static GameBoardEntityType FromAbbreviation(string shortName)
    {
        if (shortName.Length > 2 && EnumUtils.ParseEnum<GameBoardEntityType>(shortName) is var type and not GameBoardEntityType.Undefine)
        {
            return type;
        }
        return s_mapNames.GetValueOrDefault(shortName);
    }

    public static string FromEntity(GameBoardEntityType entity)
    {
        foreach ((string code, GameBoardEntityType type) in s_mapNames)
        {
            if (type == entity)
            {
                return code;
            }
        }
        return entity.ToString();
    }
}
