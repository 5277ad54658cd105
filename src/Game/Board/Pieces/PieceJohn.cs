namespace TavinWendle;

/// <summary>The piece of the helicopter. Back in its pool it is awake, whatever it did before.</summary>
public class PieceJohn : Piece
{
    private Helicopter? m_helicopter;
    private Animator? m_animator;

    public override Color Color
    {
        get => base.Color;
        set
        {
            KeepColor(value);
            CascadeOpacity.SetForSpriteAndUi(Host, value.A, includeInactive: true);
            Paint(value);
        }
    }

    public override void OnFastDestroy()
    {
        m_helicopter?.SetState(HelicopterState.Active);
        m_animator?.Play("Active");
        m_animator?.Advance(0);
        base.OnFastDestroy();
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        m_helicopter = GetComponent<Helicopter>();
        m_animator = Host.Find<Animator>(inactive: true);
    }
}
