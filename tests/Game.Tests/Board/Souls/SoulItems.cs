namespace TavinWendle.Tests.Board.Souls;

/// <summary>Souls as level files write them.</summary>
internal static class SoulItems
{
    /// <summary>A soul on a cell. Its keys stand as "name=value"; what is in a container stands as "container/name=value".</summary>
    public static string On<T>(int x, int y, params string[] keys) where T : PieceSoul =>
        $"<item name=\"soul_{x}-{y}\">{Keys<T>(keys)}</item>";

    /// <summary>Several souls on one cell and layer.</summary>
    public static string Group(int x, int y, int layer, params string[] souls) =>
        $"<item name=\"soulgroup_{x}_{y}_layer_{layer}\">{string.Concat(souls)}</item>";

    public static string In<T>(params string[] keys) where T : PieceSoul => $"<item name=\"{typeof(T).Name}\">{Keys<T>(keys)}</item>";

    public static string Wall(int x, int y, int keys) => On<WallBlockerSoul>(x, y, $"keysCount={keys}");

    public static string Ice(int x, int y, int keys, PieceType reward) => On<IceBlockerBonusedSoul>(x, y, $"keysCount={keys}", $"rewardItem={reward}");

    public static string Chest(int x, int y, int keys, PieceType reward) =>
        On<ChestSoul>(x, y, $"keysCount={keys}", $"rewardItem={reward}", "rewardResources/Coin=7");

    public static string Sprout(int x, int y, int keys) => On<SproutSoul>(x, y, $"keysCount={keys}");

    public static string Bomb(int x, int y, int moves, PieceType target, int amount) =>
        On<TimeBombBuffSoul>(x, y, $"targetDuration={moves}", $"targetPieceType='{target}", $"targetAmountToDefuse={amount}");

    public static string Cargo(int x, int y, Price price) => On<PieceWithCargoSoul>(x, y, $"cargo={price.Currency}:{price.Amount}");

    /// <summary>Chains with a goal of their own, from a cell to the opposite corner.</summary>
    public static string Chains(int x, int y, string toPoint, string goal, int amount) =>
        On<ChainMasterSoul>(x, y, $"toPoint={toPoint}").Replace("</item>",
            $"""<item name="missions"><item name="{goal}" currentValue="0" targetValue="{amount}" targetOperator="GreaterOrEqual" targetAction="Success" type="MissionValue"/></item></item>""");

    public static string Swamp(int x, int y, int keys, int duration = 0) => Group(x, y, 1,
        In<SwampSpawnerCellModifierSoul>($"targetDuration={duration}"), In<SwampBlockerCellModifierSoul>($"keysCount={keys}"));

    public static string Swarm(int x, int y, int duration = 0) => Group(x, y, 1,
        In<SwarmMoveCellModifierSoul>($"targetDuration={duration}"), In<SwarmBlockerCellModifierSoul>("keysCount=1"));

    private static string Keys<T>(string[] keys) where T : PieceSoul =>
        Leaf("type", typeof(T).Name, "Config.TypeValue") + string.Concat(keys.Select(Key));

    private static string Key(string key)
    {
        string[] parts = key.Split('=');
        if (parts[0].Split('/') is [string container, string name])
        {
            return $"<item name=\"{container}\">{Key($"{name}={parts[1]}")}</item>";
        }

        string value = parts[1].TrimStart('\'');
        string type = parts[0] switch
        {
            "toPoint" => "Config.CellPointValue",
            "rewardItem" => "Config.PieceTypeValue",
            "cargo" or "reward" => "Config.PriceValue",
            _ => int.TryParse(value, out _) ? "Config.IntValue" : "Config.StringValue",
        };
        return Leaf(parts[0], value, type);
    }

    private static string Leaf(string name, string value, string type) => $"<item name=\"{name}\" value=\"{value}\" type=\"{type}\"/>";
}
