namespace TavinWendle;

public sealed class GameBoardUpdatePieceSoulGraphicsAnimationData : GameBoardAnimationData
{
    public CellPoint Point { get; set; }

    /// <summary>The merges of the step so far.</summary>
    public int MatchCount { get; set; }
}
