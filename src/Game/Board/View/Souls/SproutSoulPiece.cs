/*
 * Shows a sprout soul on its piece: Init registers the view, reads the soul from the board and
 * sets the growth bar and which of the two pictures is active.
 */
namespace TavinWendle;

/// <summary>A sprout that becomes a plant.</summary>
public sealed class SproutSoulPiece : SoulController, IPiecePreview, IBlockerSoulPiece, IDummyPiece
{
    [Required, Doc("How far it has grown.")]
    public BlockerStagedProgressBar DurabilityProgressBar { get; set; } = null!;

    [Required, Doc("The plant.")]
    public SceneObject GrowedView { get; set; } = null!;

    [Required, Doc("The sprout.")]
    public SceneObject StagesView { get; set; } = null!;

    public override void Init(Piece piece)
    {
        base.Init(piece);
        if (GetCurrentSoul<SproutSoul>() is not { } sprout)
        {
            Log.Error("SproutSoulPiece: Init: currentSoul == null");
            return;
        }
        // The bar fills as CurrentLevel falls: a MaxLevel of 3 with a CurrentLevel of 1 gives 2.
        DurabilityProgressBar.Init(sprout.MaxLevel - sprout.CurrentLevel, sprout.GlobalMaxLevel);
        ShowGrown(sprout.IsGrown);
    }

    public void ShowGrown(bool isGrown)
    {
        GrowedView.Active = isGrown;
        StagesView.Active = !isGrown;
    }

    public void EnablePreviewMode() { }

    public void UpdateView() { }

    /// <summary>
    /// Registers only; no soul is looked up, so bar and pictures stay untouched.
    /// </summary>
    public void InitDummyPiece() => base.Init(GetComponent<Piece>()!);
}
