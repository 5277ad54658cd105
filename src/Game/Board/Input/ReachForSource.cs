namespace TavinWendle;

/// <summary>
/// While something merges, the sources rest. If the player touches one all the same, the source gets the finger as soon as it can be used,
/// for a tap or for a drag that goes on. Where a piece begins to float, that comes first.
/// </summary>
internal sealed class ReachForSource(UserInput input)
{
    private const float LongestWait = 1.5f;

    private RegionForPiece? m_source;
    private Vector3 m_start;
    private double m_time;
    private bool m_hasFinger;
    private Vector2? m_letGoAt;

    /// <param name="letGoAt">Where the finger has been lifted, if it was.</param>
    public void Begin(RegionForPiece source, Vector3 at, Vector2? letGoAt = null) =>
        (m_source, m_start, m_time, m_hasFinger, m_letGoAt) = (source, at, Clock.Time, false, letGoAt);

    /// <summary>The player has tapped the cell for it, too. False if he reaches for nothing, or has drawn it to a cell before.</summary>
    public bool GoOnTo(Vector2 pixel)
    {
        bool isForIt = m_source is not null && !m_hasFinger && m_letGoAt is { } end && input.FindCell(new Vector3(end, 0)) is null;
        if (isForIt)
        {
            m_letGoAt = pixel;
        }
        return isForIt;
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
        else if (!source.Exists() || Clock.Time - m_time > LongestWait || !UserInput.IsTapForBoard || InputController.Instance.Levitation)
        {
            m_source = null;
        }
        else if (UserInput.IsTapToWait || !input.AreChangesSeen)
        {
            m_time = Clock.Time;
        }
        else if (source.IsTouchEnabled)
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
