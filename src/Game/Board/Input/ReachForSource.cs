namespace TavinWendle;

/// <summary>
/// While a piece floats, the sources rest. If the player touches one all the same, the piece lands, and the source gets the finger as
/// soon as it can be used: for a tap, or for a drag that goes on.
/// </summary>
internal sealed class ReachForSource(UserInput input)
{
    private const float LongestWait = 1.5f;

    private RegionForPiece? m_source;
    private Vector3 m_start;
    private double m_time;
    private bool m_hasFinger;
    private Vector2? m_letGoAt;

    /// <summary>False where a lesson keeps the floating piece from landing.</summary>
    public bool Begin(RegionForPiece? source, Vector3 at)
    {
        GameBoard board = GameManager.Instance.GameBoard;
        if (source is null || board.Respawn?.FloatsOver is not { } home || board.IsCellLocked(home))
        {
            return false;
        }
        (m_source, m_start, m_time, m_hasFinger, m_letGoAt) = (source, at, Clock.Time, false, null);
        board.ForcePlaceLevitatingPiece();
        return true;
    }

    public void Follow()
    {
        if (m_source is not { } source)
        {
            return;
        }
        if (Input.Touches is not [{ Phase: not TouchPhase.Ended }, ..])
        {
            m_letGoAt ??= Input.Pointer;
        }
        if (m_hasFinger)
        {
            Lead(source);
        }
        else if (!source.Exists() || Clock.Time - m_time > LongestWait)
        {
            m_source = null;
        }
        else if (InputController.Instance is { InputEnabled: true, Levitation: false } && source.IsTouchEnabled)
        {
            Take(source);
        }
    }

    private void Take(RegionForPiece source)
    {
        m_hasFinger = true;
        source.EmulateMouseDown(m_start);
        if (m_letGoAt is { } end)
        {
            // The finger was faster: it meant the source, or the cell to which it has drawn the piece.
            m_source = null;
            source.EmulateMouseUp(m_start);
            input.SendTo(end);
        }
    }

    private void Lead(RegionForPiece source)
    {
        Vector3 at = Camera.Main.ToWorld(m_letGoAt ?? Input.Pointer);
        if (m_letGoAt is null)
        {
            ((ITouched)source).OnDragged(at);
        }
        else
        {
            m_source = null;
            source.EmulateMouseUp(at);
        }
    }
}
