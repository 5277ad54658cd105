/*
 * Shows a wall soul on its piece: Init registers the view and, if the cell has such a soul, sets
 * the bar to MaxLevel minus CurrentLevel.
 */
namespace TavinWendle;

/// <summary>A wall on its cell.</summary>
public sealed class WallBlockerSoulPiece : SoulController, IPiecePreview, IBlockerSoulPiece, IDummyPiece
{
    [Required, Doc("How much of it still stands.")]
    public BlockerStagedProgressBar DurabilityProgressBar { get; set; } = null!;

    public override void Init(Piece piece)
    {
        base.Init(piece);
        if (GetCurrentSoul<WallBlockerSoul>() is { } wall)
        {
            DurabilityProgressBar.Init(wall.MaxLevel - wall.CurrentLevel, wall.GlobalMaxLevel);
        }
    }

    public void EnablePreviewMode() { }

    public void UpdateView() { }

    /// <summary>
    /// Needs a Piece on the same object; the bar is not set.
    /// </summary>
    public void InitDummyPiece() => base.Init(GetComponent<Piece>()!);
}
