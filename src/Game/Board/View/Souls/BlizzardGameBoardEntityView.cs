/*
 * Drives a blizzard's animator and its strength bar from a BlizzardMasterSoul. Create sets up
 * both, UpdateForce refreshes both after a change, and Hit and DestroyView just fire triggers.
 * Create and UpdateForce cast the soul, so another kind of soul throws.
 */
namespace TavinWendle;

/// <summary>A blizzard. The stronger it is, the wilder it looks.</summary>
public class BlizzardGameBoardEntityView : GameBoardEntityView, IPiecePreview
{
    private const float WildestLook = 4;

    [Required, Doc("Has the number BlendCoef and the triggers Damage and Destroy.")]
    public Animator Animator { get; set; } = null!;

    [Required, Doc("From here it throws ice.")]
    public SceneObject ViewRoot { get; set; } = null!;

    [Required, Doc("Its strength.")]
    public BlizzardProgressBarView CurrentDuration { get; set; } = null!;

    [Required, Doc("Carries the strength.")]
    public Canvas ViewCanvas { get; set; } = null!;

    public override void Create(PieceSoul soul)
    {
        BlizzardMasterSoul blizzard = (BlizzardMasterSoul)soul;
        ShowForce(blizzard.CurrentDurabilityLevel, blizzard);
        // Undoes EnablePreviewMode, which hides this canvas.
        ViewCanvas.Host.Active = true;
        CurrentDuration.Init(blizzard.CurrentDurabilityLevel, blizzard.MaxDurabilityLevel);
        CurrentDuration.UpdateProgress(blizzard.CurrentDurabilityLevel, blizzard.MaxDurabilityLevel);
    }

    public virtual void EnablePreviewMode() => ViewCanvas.Host.Active = false;

    public virtual void UpdateForce(int fromForce, int toForce, PieceSoul soul)
    {
        BlizzardMasterSoul blizzard = (BlizzardMasterSoul)soul;
        // The animator takes toForce but the bar reads the soul, so the soul must already hold the
        // new strength for the two to agree.
        ShowForce(toForce, blizzard);
        CurrentDuration.UpdateProgress(blizzard.CurrentDurabilityLevel, blizzard.MaxDurabilityLevel);
    }

    public virtual void Hit(int damage) => Animator.SetTrigger("Damage");

    public virtual void DestroyView() => Animator.SetTrigger("Destroy");

    /// <summary>
    /// The cast drops the fraction: 3 of 5 gives 4 * 0.6 = 2.4 and shows 2, and the full 4 needs
    /// full strength.
    /// </summary>
    private void ShowForce(int force, BlizzardMasterSoul blizzard) =>
        Animator.Set("BlendCoef", (int)(WildestLook * Math.Clamp((float)force / blizzard.MaxDurabilityLevel, 0, 1)));
}
