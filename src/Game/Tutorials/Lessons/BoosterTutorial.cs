namespace TavinWendle;

/// <summary>Introduces a booster that comes out of a box. What the player has already stays his to use.</summary>
public abstract class BoosterTutorial : TutorialGeneric
{
    private const float SecondsToThink = 8;
    private const float SecondsOfMove = 0.5f;

    private readonly PieceType m_booster;
    private bool m_isReminder;

    protected BoosterTutorial(string name, PieceType booster, GameBoard gameboard, GameBoardRenderer gameboardRenderer, LogicProcessor logicProcessor)
        : base(name, gameboard, gameboardRenderer, logicProcessor)
    {
        m_booster = booster;
        HintHabits.Learn($"{booster}");
    }

    protected bool IsBoosterNext => IsNextPiece(m_booster);

    /// <summary>While the booster waits for its use, a piece that was already under way when it came is no answer to the lesson.</summary>
    protected override void OnMoveMadeEvent(MoveMadeEvent e)
    {
        if (GetStep() == 0 || !IsBoosterNext || e.PlacedPieceType == m_booster)
        {
            base.OnMoveMadeEvent(e);
        }
    }

    /// <summary>The next step waits until the booster lies in the slot of the next piece.</summary>
    protected void WaitForBooster() => WaitForPiece(m_booster, () =>
    {
        if (GetStep() == 0)
        {
            SetStep(1);
        }
        NextStep();
    });

    /// <summary>What is new is explained before it can be used: a tap from before the words isn't for it. Whoever is only reminded meant it. Of the cells that it is for, those glow that are open.</summary>
    protected Action OpenAfterWords(Action open) => () =>
    {
        if (!m_isReminder)
        {
            m_gameboard.GetComponent<UserInput>()?.ForgetTap();
        }
        open();
        m_gameboardRenderer.ShowUseOf(m_respawn.GetContainedPiece());
    };

    /// <summary>Whoever uses the second one by himself has understood, and is told nothing more.</summary>
    protected void RemindWhoHesitates(Action explain)
    {
        int step = GetStep();
        LookAfter(SecondsToThink);

        void LookAfter(float seconds) => m_gameboard.Later(seconds, () =>
        {
            if (!IsWorks || GetStep() != step || !IsBoosterNext || DialogsController.Instance.GetCountDialogs() > 0)
            {
                return;
            }
            if (!InputController.Instance.InputEnabled || Input.Touches.Count > 0)
            {
                // His hand moves already.
                LookAfter(SecondsOfMove);
                return;
            }
            m_isReminder = true;
            m_gameboard.LockAllCells();
            explain();
        });
    }
}
