namespace TavinWendle;

/// <summary>A gift box: a blue one with the number of merges that open it, or a red one that opens after the next move.</summary>
public sealed class GboxSoulPiece : SoulController, IPiecePreview, IDummyPiece
{
    [Required, Doc("The merges that it still needs.")]
    public Text DurabilityLabel { get; set; } = null!;

    [Required, Doc("Carries the label.")]
    public Canvas RootCanvas { get; set; } = null!;

    [Required, Doc("Has the triggers Show, Hit and Open.")]
    public Animator Animator { get; set; } = null!;

    [Required, Doc("The look of a box that counts merges.")]
    public SceneObject Counting { get; set; } = null!;

    [Required, Doc("The look of a box that only waits for the next move.")]
    public SceneObject Ready { get; set; } = null!;

    public override void Init(Piece piece)
    {
        base.Init(piece);
        if (GetCurrentSoul<GboxSoul>() is { } box)
        {
            UpdateDurability(box);
        }
    }

    /// <summary>One that waits at zero until a floating piece has landed looks like any other that opens with the next move.</summary>
    public void UpdateDurability(int durability)
    {
        Ready.Active = durability == 0;
        Counting.Active = !Ready.Active;
        DurabilityLabel.Value = Counting.Active ? $"{durability}" : "";
    }

    public void UpdateDurability(GboxSoul soul) => UpdateDurability(soul.Durability);

    public void PlayShowAnimation() => Animator.SetTrigger("Show");

    public void PlayHitAnimation() => Animator.SetTrigger("Hit");

    public void PlayOpenAnimation() => Animator.SetTrigger("Open");

    public void EnablePreviewMode() => RootCanvas.Host.Active = false;

    public void InitDummyPiece() => base.Init(GetComponent<Piece>()!);
}
