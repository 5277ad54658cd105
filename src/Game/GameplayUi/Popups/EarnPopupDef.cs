namespace TavinWendle;

public enum PopupType
{
    None = 0,
    Text = 1,
    Score = 2,
}

/// <summary>Words of praise.</summary>
public enum CheerType
{
    None = 0,
    Amazing = 1,
    Great = 2,
    Perfect = 3,
    Splendid = 4,
}

/// <summary>What a chain of merges has earned.</summary>
public sealed class EarnPopupDef
{
    public int Score { get; set; }
    public int CurrentTotalScores { get; set; }
    public int Steps { get; set; }
    public bool IsSuperMatch { get; set; }
    public bool IsKomboMatch { get; set; }
    public CellPoint MatchCell { get; set; }

    /// <summary>Where the new piece may come down, if it floats.</summary>
    public List<CellPoint> MarkedCells { get; set; } = [];
}
