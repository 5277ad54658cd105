/*
 * Gives a riding piece its look on the belt: hangs a seat on it, shrinks it, makes that scale and
 * the lift its defaults, and places it anew in its cell.
 */
namespace TavinWendle;

/// <summary>Marks a piece that rides on a belt.</summary>
public class CarouselPieceSoul : PieceSoul
{
    public static Vector3 CarouselOffset => new(0, 14, 0);

    public static Vector3 CarouselScale => new(0.8f, 0.8f, 0.8f);

    public override SoulDependency Dependency => SoulDependency.Piece;

    /// <summary>Puts the piece on its little seat.</summary>
    public override void CreateGraphicsForPiece(Piece? piece)
    {
        if (SoulBadge.Hang<CarouselPieceSoulController>(piece, "GameBoard/Buffs/CarouselPieceView") is not { } seat)
        {
            return;
        }
        // Relies on Hang giving no seat for a null piece, as the early return is the one check
        // here.
        piece!.Host.Scale = CarouselScale;
        seat.Host.Scale = new Vector3(1.3f, 1, 1);
        piece.SetDefaultScale(CarouselScale);
        piece.SetDefaultOffset(CarouselOffset);
        GameBoardRenderer board = GameManager.Instance.GameBoardRenderer;
        piece.Host.LocalPosition = board.GetPositionForPieceTypeInCell(board.GetCellPointForPiece(piece), piece);
    }

    public override PieceSoul Clone() => CloneAs(new CarouselPieceSoul());
}
