namespace TavinWendle;

/// <summary>One thing that moves one cell along its belt.</summary>
public class GameBoardCarouselMoveAnimationData : GameBoardAnimationData
{
    public CellPoint Point { get; set; }

    public CellPoint MoveToPoint { get; set; }

    /// <summary>Of several merges in one turn of the belt, the lowest is played first.</summary>
    public int PlaceOfMerge { get; set; }

    /// <summary>The belt under the cell that is left.</summary>
    public PieceSoul? Soul { get; set; }

    public PieceSoul? ToSoul { get; set; }

    /// <summary>A soul that rides by itself, such as a prize on the cell.</summary>
    public PieceSoul? AffectorSoul { get; set; }

    /// <summary>What moves on the screen: a piece, or the view of the soul that rides by itself.</summary>
    public Piece? Affector { get; set; }
    public GameBoardEntityView? AffectorSoulView { get; set; }
    public CarouselGameBoardEntityView? FromSoulView { get; set; }
    public CarouselGameBoardEntityView? ToSoulView { get; set; }
}
