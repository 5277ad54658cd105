namespace TavinWendle;

public enum TournamentKnightState
{
    BeforeFightMap = 0,
    BeforeFightGameBoard = 1,
    AfterFight = 2,
}

/// <summary>A knight beside the board. He falls when his opponent has what he needs.</summary>
public sealed class GameBoardTournamentKnightController : GameBoardBuilding
{
    private TournamentKnightState m_state;

    [Required, Doc("Has a pose for each state, under its name.")]
    public Animator Animator { get; set; } = null!;

    [Doc("His pose.")]
    public TournamentKnightState State
    {
        get => m_state;
        set
        {
            m_state = value;
            if (Animator.Exists())
            {
                Animator.SetTrigger($"{value}");
            }
        }
    }

    public override void EnablePreviewMode() => Animator.Speed = 0;

    protected override void OnStarted()
    {
        base.OnStarted();
        Animator.SetTrigger($"{State}");
        Animator.Advance(0);
    }

    protected override void OnToggle(bool isFixed) =>
        State = isFixed ? TournamentKnightState.AfterFight : TournamentKnightState.BeforeFightGameBoard;
}
