namespace TavinWendle;

/// <summary>
/// A place in the world that goes along with the board, or with the panel below it, when the window gets another size.
/// </summary>
public readonly struct PlaceOnBoard
{
    private const float HalfAPanel = 120;

    private readonly SceneObject? m_anchor;
    private readonly Vector2 m_way;

    public PlaceOnBoard(Vector2 place)
    {
        SceneObject? panel = Scene.FindTagged("PanelRespGame");
        m_anchor = panel is not null && place.Y < panel.Position.Y + HalfAPanel ? panel : GameManager.Instance.GameBoard.OrNone()?.Host;
        m_way = place - PositionOf(m_anchor);
    }

    public Vector2 Now => PositionOf(m_anchor) + m_way;

    private static Vector2 PositionOf(SceneObject? thing) => thing.Exists() ? new Vector2(thing.Position.X, thing.Position.Y) : default;
}
