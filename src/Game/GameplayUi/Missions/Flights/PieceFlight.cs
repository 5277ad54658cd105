namespace TavinWendle;

/// <summary>
/// A copy of a piece that leaves its cell and shrinks on its way to a goal. It belongs to no move: the player may go on
/// while it is in the air.
/// </summary>
internal sealed class PieceFlight
{
    private const float DepthInFront = -30;
    private const float DepthOfLanding = -3;
    private const int Order = 15;

    private readonly GameBoardRenderer m_board;
    private readonly Piece m_copy;

    public PieceFlight(GameBoardRenderer board, CellPoint cell, PieceType type)
    {
        m_board = board;
        m_copy = board.AddDummyPieceToBoard(cell, type, respectFastForward: false, 0);
        m_copy.SetSortingOrder(Order);
        m_copy.SetSortingLayer(Layers.Default);
    }

    /// <summary>Units a second.</summary>
    public float Speed { get; init; } = 1200;

    public Vector3 SizeOnLanding { get; init; } = new(0.65f);

    /// <summary>Sparks show the place while the copy still waits there unseen.</summary>
    public bool SparksBeforeStart { get; init; } = true;

    /// <summary>Begins somewhere else than at the cell.</summary>
    public PieceFlight From(Vector3? place)
    {
        if (place is { } at)
        {
            m_copy.Host.Position = at with { Z = m_copy.Host.Position.Z };
        }
        return this;
    }

    /// <summary>Shows an icon in place of the piece.</summary>
    public PieceFlight Showing(string icon)
    {
        m_copy.GetComponent<SpriteLoader>()!.TexturePath = icon;
        return this;
    }

    /// <summary>The middle of the piece lands on that of the icon.</summary>
    public void To(SceneObject icon, float wait, Action? landed) =>
        To(icon.Position - ((Piece.ToMiddle + m_copy.GameBoardPositionOffset) * SizeOnLanding), wait, landed);

    public void To(Vector3 target, float wait, Action? landed)
    {
        SceneObject copy = m_copy.Host;
        Vector3 start = copy.Position;
        float seconds = Vector2.Distance(new Vector2(start.X, start.Y), new Vector2(target.X, target.Y)) / Speed;
        target += m_copy.GameBoardPositionOffset * SizeOnLanding;
        copy.Position = start with { Z = DepthInFront };
        m_copy.Color = new Color(0, 0, 0, 0);
        if (SparksBeforeStart)
        {
            m_board.AnimateTrail(m_copy, true);
        }
        Tweens.After(wait, () => Fly(target with { Z = DepthOfLanding }, seconds, landed));
    }

    private void Fly(Vector3 target, float seconds, Action? landed)
    {
        if (!m_copy.Exists())
        {
            return;
        }
        m_copy.Color = Color.White;
        if (!SparksBeforeStart)
        {
            m_board.AnimateTrail(m_copy, true);
        }
        Tweens.Sequence()
            .Then(m_copy.Host.MoveTo(target, seconds).Ease(Ease.InOutQuad))
            .With(m_copy.Host.ScaleTo(SizeOnLanding, seconds))
            .OnEnd(() => Land(landed));
    }

    private void Land(Action? landed)
    {
        if (m_copy.Exists())
        {
            m_board.AnimateTrail(m_copy, false);
            PieceFactory.Instance.FastDestroy(m_copy);
            landed?.Invoke();
        }
    }
}
