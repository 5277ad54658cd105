namespace TavinWendle;

/// <summary>Sparks behind a piece that flies.</summary>
internal sealed class PieceTrail(GameBoardRenderer board)
{
    private ParticleSystem? m_trail;

    public void AnimateTrail(Piece? piece, bool isShow)
    {
        if (board.TrailParticle is null)
        {
            return;
        }
        if (!m_trail.Exists())
        {
            m_trail = board.TrailParticle.Host.Copy().GetComponent<ParticleSystem>()!;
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
            trail.SetParent(board.EffectsContainer, keepPlace: true);
            m_trail.Stop();
        }
    }
}
