namespace TavinWendle;

/// <summary>How the black knight of a level behaves.</summary>
public class BlackKnightDef
{
    public int maxCountOfPiecesToBurn = 3;

    /// <summary>The counted moves between two attacks, minus one.</summary>
    public int delayBeforeAction = 5;

    /// <summary>The moves until a burning piece is ash.</summary>
    public int buffDuration = 5;

    public PiecesWeightManager PiecesWeightManager { get; set; } = new();

    public static BlackKnightDef Create(Config.Container container)
    {
        BlackKnightDef def = new();
        def.maxCountOfPiecesToBurn = container.GetValue("maxCountOfPiecesToBurn", def.maxCountOfPiecesToBurn);
        def.delayBeforeAction = container.GetValue("delayBeforeAction", def.delayBeforeAction);
        def.buffDuration = container.GetValue("buffDuration", def.buffDuration);
        return def;
    }
}
