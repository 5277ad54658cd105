namespace TavinWendle;

public class GameBoardClearFogAnimationData : GameBoardAnimationData
{
    public HashSet<CellPoint> Points { get; set; } = [];

    /// <summary>Called at the end in place of the report to the board.</summary>
    public Action? CustomOnCompleteCallback { get; set; }
}
