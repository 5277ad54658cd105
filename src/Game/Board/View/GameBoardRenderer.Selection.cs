namespace TavinWendle;

// What follows the finger: the frames of the cells, a guide for crystals, and the sparks behind a piece.
public partial class GameBoardRenderer
{
    private readonly CellFrames m_frames;
    private readonly CrystalGuide m_crystalGuide;
    private ParticleSystem? m_trail;

    public SceneObject? AddSelectedCell(CellPoint point, bool hideWithoutAnimation) => m_frames.Add(point, hideWithoutAnimation);

    /// <summary>Marks the cell under the finger, if the piece may land there, and shows what it would merge.</summary>
    public void ShowSelectCell(CellPoint point, Piece? dragged) => m_frames.Show(point, dragged);

    /// <summary>Lights every cell on which the piece may land, for a moment.</summary>
    public void FlashCellsFor(Piece piece) => m_frames.FlashFor(piece);

    public void HideCellSelection() => m_frames.Hide();

    /// <summary>There is one trail of sparks. It follows the piece that was named last.</summary>
    public void AnimateTrail(Piece? piece, bool isShow)
    {
        if (TrailParticle is null)
        {
            return;
        }
        if (!m_trail.Exists())
        {
            m_trail = TrailParticle.Host.Copy().GetComponent<ParticleSystem>()!;
        }
        SceneObject trail = m_trail.Host;
        if (piece is not null && isShow)
        {
            trail.Scale = Vector3.One;
            trail.SetParent(piece.Host, keepPlace: true);
            trail.Position = piece.Host.Position;
            trail.Active = true;
            m_trail.Play();
        }
        else if (piece is null || trail.Parent == piece.Host)
        {
            trail.SetParent(EffectsContainer, keepPlace: true);
            m_trail.Stop();
        }
    }

    private void OnGameBoardHoverEnter()
    {
    }

    private void OnGameBoardHoverMove(CellPoint point, Piece? dragged) => ShowSelectCell(point, dragged);

    private void OnGameBoardHoverLeave() => HideCellSelection();
}
