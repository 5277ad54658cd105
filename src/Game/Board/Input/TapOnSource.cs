namespace TavinWendle;

/// <summary>
/// While something merges, basket and boosters rest. If the player touches one all the same, it gets the finger as soon as it can be used,
/// for a tap or for a drag that goes on. Where a piece begins to float, that comes first.
/// </summary>
internal sealed class TapOnSource(UserInput input, RegionForPiece source, Vector3 at) : TapInLevel(input)
{
    private bool m_isLetGo;
    private CellPoint? m_cell;

    /// <param name="cell">Where the piece is to go: the player has tapped this cell before.</param>
    public TapOnSource(UserInput input, RegionForPiece source, CellPoint cell) : this(input, source, source.Host.Position) =>
        (m_isLetGo, m_cell) = (true, cell);

    /// <summary>Keeps a tap on the source that lies at this place, if any does.</summary>
    public static void KeepAt(Vector3 place, UserInput input)
    {
        if (GameManager.Instance.IsShopOpened)
        {
            // The player means what lies in the drawer, not what it covers.
            return;
        }
        GameBoard board = GameManager.Instance.GameBoard;
        RegionForPiece?[] sources = [board.Storage, board.Helipad, .. board.GetInventoryItems()];
        if (Array.Find(sources, IsTapped) is { } tapped)
        {
            new TapOnSource(input, tapped, place).Keep();
        }

        bool IsTapped(RegionForPiece? source) =>
            source.Exists() && source.Host.IsActive && source.GetComponent<TouchArea>()?.Contains(place.AsVector2()) == true;
    }

    /// <summary>
    /// The player also taps the cell to which the source's piece is to go. False while the source is still held, or if the piece has its cell
    /// already.
    /// </summary>
    public bool GoOnTo(CellPoint cell)
    {
        bool isForIt = m_isLetGo && m_cell is null;
        if (isForIt)
        {
            m_cell = cell;
        }
        return isForIt;
    }

    protected override TapAnswer Answer()
    {
        if (!m_isLetGo && Input.Touches is not [{ Phase: not TouchPhase.Ended }, ..])
        {
            if (Input.Touches.Count == 0)
            {
                // The window has lost the finger: nobody has let go.
                return TapAnswer.Taken;
            }
            (m_isLetGo, m_cell) = (true, source.GetContainedPiece() is null ? null : Hand.FindCell(Input.Pointer));
        }
        return source.Exists() && !InputController.Instance.Levitation ? base.Answer() : TapAnswer.Taken;
    }

    protected override TapAnswer Take()
    {
        if (!source.IsTouchEnabled)
        {
            return TapAnswer.NotYet;
        }
        source.EmulateMouseDown(at);
        if (!m_isLetGo)
        {
            Pointing.HandOver(source);
            return TapAnswer.Taken;
        }
        source.EmulateMouseUp(at);
        if (m_cell is { } cell)
        {
            Hand.Tap(cell);
        }
        return TapAnswer.Taken;
    }
}
