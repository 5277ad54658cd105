namespace TavinWendle;

/// <summary>Introduces a booster that comes out of a box. What the player has already stays his to use.</summary>
public abstract class BoosterTutorial : TutorialGeneric
{
    private const float SecondsToThink = 8;
    private const float SecondsToDropTap = 0.1f;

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

    /// <summary>What is new is explained before it can be used: a tap from before the words isn't for it.</summary>
    protected Action OpenAfterWords(Action open) => () =>
    {
        m_gameboard.LockAllCells();
        // On a board that is closed as a whole a tap would wait for the first open cell.
        foreach (CellPoint cell in BoardCells.Of(m_gameboard.LogicMatrix))
        {
            if (m_gameboard.GetPieceAtCell(cell) != PieceType.Free)
            {
                m_gameboard.UnlockCell(cell);
            }
        }
        m_gameboard.Later(SecondsToDropTap, open);
    };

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
