namespace TavinWendle;

// A merged piece that floats until the player puts it on a cell.

public sealed class StartPieceLevitation : GameEvent;

public sealed class LevitatePieceEvent : GameEvent
{
    public PieceType PieceType;
    public int PieceSkin;
    public Vector3 Pos;
    public CellPoint Point;
}

public sealed class EndPieceLevitation : GameEvent;

public sealed class HighlightLevitationCellsEvent : GameEvent
{
    public List<CellPoint> Cells = [];
}

public sealed class ClearAllLevitationCellsEvent : GameEvent;

/// <summary>Puts the floating piece down where it is, as letting go there would.</summary>
public sealed class ForcePlaceFlyingPiece : GameEvent;
