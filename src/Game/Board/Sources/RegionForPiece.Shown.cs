namespace TavinWendle;

// What the animations of the board ask of a source.
public partial class RegionForPiece
{
    public bool IsTouchEnabled { get => m_isTouchEnabled; set => m_isTouchEnabled = value; }

    public virtual Vector3 GetDefaultSpritePosition() => DEFAULT_PIECE_POSITION;

    public void SetPieceSoul(PieceSoul? soul)
    {
        if (m_piece is not null)
        {
            GameBoardRenderer.AddSoulRelatedGraphics(m_piece, soul);
        }
    }
}
