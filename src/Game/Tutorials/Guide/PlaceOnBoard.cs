namespace TavinWendle;

/// <summary>
/// A place in the world that goes along with the board, or with a source of pieces, when the window gets another size.
/// </summary>
public readonly struct PlaceOnBoard
{
    private const float HalfAPanel = 120;

    private readonly SceneObject? m_anchor;
    private readonly Vector2 m_way;

    /// <param name="isCountedInCells">Then it stays with the board, however far beside it.</param>
    public PlaceOnBoard(Vector2 place, bool isCountedInCells = false)
    {
        SceneObject? board = GameManager.Instance.GameBoard.OrNone()?.Host;
        m_anchor = !isCountedInCells && Scene.FindTagged("PanelRespGame") is { } panel && IsAtSources(place, panel) ? FindNearest(panel, place) : board;
        m_way = place - PositionOf(m_anchor);
    }

    public Vector2 Now => PositionOf(m_anchor) + m_way;

    /// <summary>The sources stand below the board, or on both sides of it.</summary>
    private static bool IsAtSources(Vector2 place, SceneObject panel) => BoardCamera.IsWide
        ? GameManager.Instance.GameBoard.OrNone() is { Settings: var board } && MathF.Abs(place.X - (Camera.Main.ViewSize.X / 2)) > (board.FieldWidth + 1) * board.SizeOfOneCell.X / 2
        : place.Y < panel.Position.Y + HalfAPanel;

    /// <summary>The next piece may float away from its place.</summary>
    private static SceneObject FindNearest(SceneObject panel, Vector2 place) =>
        panel.FindAll<RegionForPiece>(inactive: true).Select(static source => source is Respawn ? source.Host.Parent! : source.Host)
            .MinBy(source => Vector2.DistanceSquared(PositionOf(source), place)) ?? panel;

    private static Vector2 PositionOf(SceneObject? thing) => thing.Exists() ? new Vector2(thing.Position.X, thing.Position.Y) : default;
}
