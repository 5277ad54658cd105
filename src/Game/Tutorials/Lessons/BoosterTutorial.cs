namespace TavinWendle;

/// <summary>Introduces a booster that comes out of a box. What the player has already stays his to use.</summary>
public abstract class BoosterTutorial : TutorialGeneric
{
    private const float SecondsToThink = 8;

    private readonly PieceType m_booster;

    protected BoosterTutorial(string name, PieceType booster, GameBoard gameboard, GameBoardRenderer gameboardRenderer, LogicProcessor logicProcessor)
        : base(name, gameboard, gameboardRenderer, logicProcessor)
    {
        m_booster = booster;
        HintHabits.Learn($"{booster}");
    }

    protected bool IsBoosterNext => IsNextPiece(m_booster);

    /// <summary>The next step waits until the booster lies in the slot of the next piece.</summary>
    protected void WaitForBooster() => WaitForPiece(m_booster, () =>
    {
        if (GetStep() == 0)
        {
            SetStep(1);
        }
        NextStep();
    });

    /// <summary>Whoever uses the second one by himself has understood, and is told nothing more.</summary>
    protected void RemindWhoHesitates(Action explain)
    {
        int step = GetStep();
        m_gameboard.Later(SecondsToThink, () =>
        {
            if (IsWorks && GetStep() == step && IsBoosterNext && DialogsController.Instance.GetCountDialogs() == 0)
            {
                m_gameboard.LockAllCells();
                explain();
            }
        });
    }
}
