/*
 * Shows one cell of a belt from its CarouselSoul; a soul without one leaves the view as it was.
 * The direction and the border are worked out from the belt's FromPoint, ToPoint and CurrentPoint,
 * and their names pick the object to show in each list. The graphics of the piece on the cell are
 * then refreshed.
 */
namespace TavinWendle;

/// <summary>One cell of a belt: straight or a corner, and where it runs over the edge of the board.</summary>
public class CarouselGameBoardEntityView : GameBoardEntityView
{
    [Doc("The belt for each direction, named like it.")]
    public List<SceneObject> Views { get; set; } = [];

    [Doc("The end of the belt at each edge, named like it.")]
    public List<SceneObject> ViewBorders { get; set; } = [];

    [Required, Doc("Lies over the cell while something moves onto it.")]
    public SceneObject IceView { get; set; } = null!;

    public override void Create(PieceSoul soul)
    {
        if (soul.GetSoulForType<CarouselSoul>() is not { } belt)
        {
            return;
        }
        ShowOnly(Views, CarouselDef.GetDirection(belt.FromPoint, belt.ToPoint, belt.CurrentPoint).ToString());
        ShowOnly(ViewBorders, CarouselDef.GetDirectionBorder(belt.FromPoint, belt.ToPoint, belt.CurrentPoint).ToString());
        IceView.Active = false;
        GameBoardRenderer board = GameManager.Instance.GameBoardRenderer;
        board.UpdateSoulGraphicsForPiece(board.GetPieceAt(belt.CurrentPoint));
    }

    private static void ShowOnly(List<SceneObject> views, string name)
    {
        foreach (SceneObject view in views)
        {
            // The match is by exact name; if none fits, the whole list is hidden.
            view.Active = view.Name == name;
        }
    }
}
