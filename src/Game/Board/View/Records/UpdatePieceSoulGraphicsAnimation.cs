namespace TavinWendle;

/// <summary>Draws the souls of a piece anew, after it was given another one.</summary>
public class GameBoardUpdatePieceSoulGraphicsAnimation : GameBoardAnimation;

public sealed class GameBoardUpdatePieceSoulGraphicsAnimationData : GameBoardAnimationData
{
    public CellPoint Point { get; set; }

    /// <summary>The merges of the step so far.</summary>
    public int MatchCount { get; set; }
}
