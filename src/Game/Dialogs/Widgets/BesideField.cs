namespace TavinWendle;

/// <summary>
/// Puts an offer to play on beside the field, or below it in an upright window, so that the player sees whether it would help.
/// It lies on the right, as whatever follows it does.
/// </summary>
public sealed class BesideField : Component
{
    private const float Air = 16;
    private const float Beam = 84;
    private const float SmallestScale = 0.5f;

    private readonly ClearedSources m_sources = new();
    private Vector2 m_view;

    [Doc("The lower left corner of all that stands beside the field.")]
    public Vector2 BesideLow { get; set; }

    [Doc("Its upper right corner.")]
    public Vector2 BesideHigh { get; set; }

    [Doc("The lower left corner of the same below the field.")]
    public Vector2 BelowLow { get; set; }

    [Doc("Its upper right corner.")]
    public Vector2 BelowHigh { get; set; }

    /// <summary>What stood in its place is to be used as soon as the offer is gone.</summary>
    public void GiveRoomBack() => m_sources.Restore();

    protected override void OnStarted()
    {
        UntilGone(m_sources.Restore);
        Place();
    }

    protected override void OnFrame()
    {
        if (m_view != Camera.Main.ViewSize)
        {
            Place();
        }
    }

    private void Place()
    {
        m_view = Camera.Main.ViewSize;
        bool isWide = BoardCamera.IsWide;
        m_sources.Clear();
        if (GameManager.Instance.GameBoard.OrNone() is not { GameBoardRenderer: { } view } board)
        {
            return;
        }
        UiRect canvas = Host.Parent!.Rect!;
        Vector2 edge = (canvas.FullSize / 2) - new Vector2(Air);
        CellPoint lowest = isWide ? new CellPoint(board.LogicMatrix.GetLength(0) - 1, 0) : default;
        Vector2 frame = board.Settings.SizeOfOneCell * (isWide ? new Vector2(0.7f, -0.7f) : new Vector2(-0.7f));
        Vector2 corner = TutorialMessage.WorldToCanvasPosition(canvas, view.GetCellWorldPositionInUnits(lowest) + frame);
        Vector2 low = isWide ? new Vector2(corner.X, -edge.Y) : -edge;
        Vector2 high = isWide ? edge - new Vector2(0, Beam) : new Vector2(edge.X, corner.Y);
        (Vector2 ownLow, Vector2 ownHigh) = isWide ? (BesideLow, BesideHigh) : (BelowLow, BelowHigh);
        Vector2 room = (high - low) / (ownHigh - ownLow);
        float scale = Math.Clamp(MathF.Min(room.X, room.Y), SmallestScale, 1);
        Host.Scale = new Vector3(scale);
        Host.LocalPosition = new Vector3((low + high - ((ownLow + ownHigh) * scale)) / 2, 0);
    }
}
