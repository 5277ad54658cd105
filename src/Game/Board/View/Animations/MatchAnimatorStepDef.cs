namespace TavinWendle;

/// <summary>What takes part in one merge on the screen.</summary>
public sealed class MatchAnimatorStepDef
{
    /// <summary>First the piece that was dropped, then those that it draws in.</summary>
    public List<Piece> MatchedPieces { get; } = [];
    public List<CellPoint> AffectedCells { get; } = [];
    public int AnimationId { get; set; }
    public Vector2 MatchPos { get; set; }
    public Piece? NewPiece { get; set; }

    /// <summary>The glow while the dropped piece swells.</summary>
    public VazaOverlay? Overlay { get; set; }

    /// <summary>Another move has begun: what is left is not shown any more.</summary>
    public bool IsOver { get; private set; }

    public void End()
    {
        IsOver = true;
        RemoveOverlay();
    }

    public void RemoveOverlay()
    {
        if (Overlay.Exists())
        {
            Overlay.FastDestroy();
        }
        Overlay = null;
    }
}
