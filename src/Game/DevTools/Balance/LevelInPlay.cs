namespace TavinWendle;

/// <summary>A level as a program sees it that plays it.</summary>
public abstract class LevelInPlay
{
    private LevelGoals? m_goals;

    public abstract GameBoard Board { get; }

    public LevelGoals Goals => m_goals ??= new LevelGoals();

    /// <summary>Decides for the player where he has no reason of his own. The pieces that come don't depend on it.</summary>
    public SubtractiveGenerator Chance { get; init; } = new(0);

    public Piece? NextPiece => Board.Respawn!.GetContainedPiece();

    /// <summary>A merged piece floats and must be put down first.</summary>
    public bool IsFloating => Board.Respawn!.DragSource == PieceDragSource.RespawnLevitation;

    /// <summary>The basket would take the next piece.</summary>
    public bool HasRoomInBasket => Board.Storage?.GetContainedPieceType() == PieceType.None && NextPiece is { } next && !Piece.IsPieceIsBooster(next.CurrentType);

    /// <summary>One move of the program; full chests are opened first.</summary>
    public void Move(IPlayerProgram player)
    {
        int before = Board.CurrentStep;
        foreach (CellPoint chest in Board.LogicProcessor.FindAllCellWithObjectOfType(PieceType.E1, Board.LogicMatrix))
        {
            Tap(chest);
        }

        if (Board.CurrentStep == before)
        {
            player.Move(this);
        }
    }

    public bool CanDrop(Piece piece, CellPoint cell) => Board.Fits(piece, cell);

    /// <summary>Drops the next piece, or the floating one.</summary>
    public abstract void Drop(CellPoint cell);

    /// <summary>Drops the piece from the basket.</summary>
    public abstract void DropStored(CellPoint cell);

    /// <summary>Keeps the next piece for later.</summary>
    public abstract void Store();

    public abstract void ThrowAwayNextPiece();

    protected abstract void Tap(CellPoint cell);
}
