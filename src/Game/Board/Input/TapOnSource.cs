namespace TavinWendle;

/// <summary>
/// While a piece flies or something merges, stump, basket and boosters rest. If the player touches one all the same, it gets the finger as soon
/// as it can be used, for a tap or for a drag, even if that is over by then. Where a piece begins to float, that comes first. One that floats
/// already is such a source itself.
/// </summary>
internal sealed class TapOnSource(UserInput input, RegionForPiece source, Vector3 at) : TapInLevel(input), ITouched
{
    private readonly double m_madeAt = input.TouchedAt;
    private readonly bool m_isFloating = source is Respawn { FloatsOver: not null };
    private bool m_isLetGo;
    private bool m_isLost;
    private CellPoint? m_cell;

    /// <summary>The pixel where a drag was over.</summary>
    private Vector2? m_end;

    /// <summary>It takes what lies on the stump by then, and no longer waits for the player to see it.</summary>
    public bool IsForNextPiece => m_isLetGo && source is Respawn;

    /// <summary>By the time the stump is free, another piece may float, and the button lies there that puts it down.</summary>
    public bool MayBeForButton => IsForNextPiece && m_cell is null && m_end is null;

    public override bool IsMove => IsForNextPiece || (m_isLetGo && source is Storage);

    /// <summary>While it is still held, only he knows.</summary>
    public override bool IsOnOpenCell => source is Respawn
        && (!m_isLetGo || ((m_cell ?? (m_end is { } end ? Hand.FindCell(end) : null)) is { } cell && new TapOnCell(Hand, cell).IsOnOpenCell));

    /// <summary>He has bought what he wants to take there.</summary>
    private bool IsOnItsWay => source is InventoryItem slot && slot.GetContainedPiece() is null && CurrencyHelper.GetResourceAmount(slot.CurrencyType) > 0;

    /// <summary>Keeps a tap on the source that lies at this place, if any does.</summary>
    public static bool KeepAt(Vector3 place, UserInput input)
    {
        if (GameManager.Instance.IsShopOpened)
        {
            // The player means what lies in the drawer, not what it covers.
            return false;
        }
        GameBoard board = GameManager.Instance.GameBoard;
        RegionForPiece?[] sources = [board.Respawn, board.Storage, board.Helipad, .. board.GetInventoryItems()];
        if (Array.Find(sources, IsTapped) is not { } tapped)
        {
            return false;
        }
        TapOnSource tap = new(input, tapped, place);
        tap.Keep();
        // Or the source would hear the end of it as well.
        Pointing.HandOver(tap);
        return true;

        bool IsTapped(RegionForPiece? source) =>
            source.Exists() && source.Host.IsActive && source.GetComponent<TouchArea>()?.Contains(place.AsVector2()) == true;
    }

    /// <summary>
    /// The player also taps the cell to which the source's piece is to go. False while the source is still held, or if the piece has its cell
    /// already.
    /// </summary>
    public bool GoOnTo(CellPoint cell)
    {
        bool isForIt = m_isLetGo && m_cell is null && m_end is null;
        if (isForIt)
        {
            m_cell = cell;
        }
        return isForIt;
    }

    void ITouched.OnReleased(Vector3 at)
    {
        m_isLetGo = true;
        m_end = EventSystem.Pointer.HasOnlySlipped ? null : EventSystem.Pointer.Position;
    }

    void ITouched.OnLost(Vector3 at) => m_isLost = true;

    protected override TapAnswer Answer() =>
        source.Exists() && !m_isLost && InputController.Instance.Levitation == m_isFloating ? base.Answer() : TapAnswer.Taken;

    protected override TapAnswer Take()
    {
        if (!source.IsTouchEnabled || IsOnItsWay)
        {
            return TapAnswer.NotYet;
        }
        if (m_end is { } end)
        {
            Hand.Send(source, end, m_madeAt);
            return TapAnswer.Taken;
        }
        source.EmulateMouseDown(at);
        if (!m_isLetGo)
        {
            Pointing.HandOver(source);
            Hand.CarryOn(source);
            return TapAnswer.Taken;
        }
        source.EmulateMouseUp(at);
        if (m_cell is { } cell && source.IsPieceSelected)
        {
            Hand.Tap(cell, m_madeAt);
        }
        return TapAnswer.Taken;
    }
}
