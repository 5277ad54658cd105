namespace TavinWendle;

/// <summary>One thing that moves one cell along its belt.</summary>
public class GameBoardCarouselMoveAnimationData : GameBoardAnimationData
{
    public CellPoint Point { get; set; }

    public CellPoint MoveToPoint { get; set; }

    /// <summary>The belt under the cell that is left.</summary>
    public PieceSoul? Soul { get; set; }

    public PieceSoul? ToSoul { get; set; }

    /// <summary>A soul that rides by itself, such as a prize on the cell.</summary>
    public PieceSoul? AffectorSoul { get; set; }
}

/// <summary>All belts of one step, moving together.</summary>
public class GameBoardCarouselMoveAnimation : GameBoardAnimation
{
    public List<GameBoardCarouselMoveAnimationData> Path { get; } = [];

    public virtual void AddPath(GameBoardCarouselMoveAnimationData data) => Path.Add(data);

    public virtual bool RemovePath(GameBoardCarouselMoveAnimationData data) => Path.Remove(data);
}
