namespace TavinWendle;

/// <summary>
/// The player looks at the field, not at what lies in his hand beside it. So the cell under the pointer shows, pale, what a tap would lay
/// there, or what a crystal would make, and the pieces sway a little with which that merges.
/// </summary>
internal sealed class PieceAtPointer(GameBoardRenderer board, CellFrames frames)
{
    /// <summary>A booster lies before the piece that it is for, and behind the next cell's.</summary>
    private const float BeforeItsCell = 0.0005f;

    /// <summary>John would hide what he lifts.</summary>
    private const float SizeOnPiece = 0.6f;

    private SceneObject? m_picture;
    private Situation? m_seen;

    public void Follow(UserInput input)
    {
        Situation? now = Look(input);
        if (now == m_seen)
        {
            return;
        }
        m_seen = now;
        Piece? piece = now is { } here && frames.IsAllowed(here.Cell, here.InHand) ? here.InHand : null;
        if (piece is null)
        {
            m_picture?.Active = false;
            board.MoveHighlightAnimator?.EndProposal();
            return;
        }
        Show(piece, now!.Value.Cell);
        board.MoveHighlightAnimator?.Propose(now.Value.Cell, piece, now.Value.Source);
    }

    /// <summary>Nothing while a tap would not be answered at once, below a piece that floats, or when the pointer is elsewhere.</summary>
    private Situation? Look(UserInput input)
    {
        GameBoard field = board.CurrentGameBoard;
        return input is { Turn: Turn.Player, SelectedPieceDef: { Piece: { } piece } hand }
            && input.FindCell(Input.Pointer) is { } cell && cell != field.Respawn?.FloatsOver
            && !GameManager.Instance.IsShopOpened && board.CurrentlyPlaingAnimationsCount == 0
            ? new Situation(cell, piece, hand.Source, field.GetPieceAtCell(cell), field.CurrentStep, field.GetLockedCellsCount())
            : null;
    }

    private void Show(Piece piece, CellPoint cell)
    {
        if (m_picture is null)
        {
            m_picture = GameBoardRenderer.Template("Cells/TutorialImage").Copy();
            m_picture.Name = nameof(PieceAtPointer);
            m_picture.SetParent(board.Host, keepPlace: false);
        }
        PieceType shown = piece.CurrentType == PieceType.Crystal ? board.FindOutcomeOfCrystal(cell) : piece.CurrentType;
        Piece template = PieceFactory.Instance.GetPieceAsPiece(shown)!;
        m_picture.LocalPosition = board.GetPositionForPieceTypeInCell(cell, template) - new Vector3(0, 0, BeforeItsCell);
        m_picture.Scale = new Vector3(template.DropTarget == PieceDropTarget.OccupiedCell ? SizeOnPiece : 1);
        m_picture.GetComponent<SpriteLoader>()!.TexturePath = piece.Skins.ElementAtOrDefault(piece.CurrentSkinIndex) ?? Piece.GetTextureOfType(shown);
        m_picture.GetComponent<SpriteRenderer>()!.Zoom = template.GetComponent<SpriteRenderer>()?.Zoom ?? 1;
        // Where the crystal helps most, that is already to be seen.
        m_picture.Active = piece.CurrentType != PieceType.Crystal || board.TutorialCellsController?.OutcomeAt != cell;
    }

    private readonly record struct Situation(CellPoint Cell, Piece InHand, PieceDragSource Source, PieceType Present, int Step, int LockedCells);
}
