/*
 * Shows a gift box, writes its remaining merges on a label and fires its animations. Init reads
 * the number from the GboxSoul once. After that the label changes when UpdateDurability is called,
 * not by itself.
 */
namespace TavinWendle;

/// <summary>A gift box with the number of merges that it still needs.</summary>
public sealed class GboxSoulPiece : SoulController, IPiecePreview, IDummyPiece
{
    [Required, Doc("The merges that it still needs.")]
    public Text DurabilityLabel { get; set; } = null!;

    [Required, Doc("Carries the label.")]
    public Canvas RootCanvas { get; set; } = null!;

    [Required, Doc("Has the triggers Show, Hit and Open.")]
    public Animator Animator { get; set; } = null!;

    public override void Init(Piece piece)
    {
        base.Init(piece);
        if (GetCurrentSoul<GboxSoul>() is { } box)
        {
            UpdateDurability(box);
        }
    }

    public void UpdateDurability(int durability) => DurabilityLabel.Value = $"{durability}";

    public void UpdateDurability(GboxSoul soul) => UpdateDurability(soul.Durability);

    public void PlayShowAnimation() => Animator.SetTrigger("Show");

    public void PlayHitAnimation() => Animator.SetTrigger("Hit");

    public void PlayOpenAnimation() => Animator.SetTrigger("Open");

    public void EnablePreviewMode() => RootCanvas.Host.Active = false;

    /// <summary>
    /// Goes past this class's own Init, so no soul is read and the label keeps its text.
    /// </summary>
    public void InitDummyPiece() => base.Init(GetComponent<Piece>()!);
}
