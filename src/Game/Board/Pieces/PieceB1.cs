/*
 * Keeps the troll's look in step with his state: a new colour also sets the opacity of his sprites
 * and UI, and OnFastDestroy puts the animator back to waiting before the base does its part.
 */
namespace TavinWendle;

/// <summary>The toll troll, who walks over the board.</summary>
public sealed class PieceB1 : Piece
{
    private Animator? m_animator;

    public override Color Color
    {
        get => base.Color;
        set
        {
            KeepColor(value);
            CascadeOpacity.SetForSpriteAndUi(Host, value.A, includeInactive: false);
            Paint(value);
        }
    }

    /// <summary>The troll stands and waits, whatever he did before.</summary>
    public void ResetAnimationToWaitingState()
    {
        if (m_animator is not null)
        {
            // A trigger still pending would otherwise pull the animator out of Waiting right after
            // Play.
            m_animator.ResetTrigger("Walk");
            m_animator.ResetTrigger("Idle");
            m_animator.Play("Waiting");
        }
    }

    public override void OnFastDestroy()
    {
        ResetAnimationToWaitingState();
        base.OnFastDestroy();
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        m_animator = GetComponent<Animator>();
    }
}
