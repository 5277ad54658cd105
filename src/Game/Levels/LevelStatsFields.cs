namespace TavinWendle;

/// <summary>Names of what is counted during a level.</summary>
public static class LevelStatsFields
{
    public const string SCORE = "score";
    public const string MOVES = "moves";

    /// <summary>Followed by the name of a piece.</summary>
    public const string UsesSawOnPiece = "UsesSawOnPiece";
}
