namespace TavinWendle;

/// <summary>Introduces a booster that comes out of a box. What the player has already stays his to use.</summary>
public abstract class BoosterTutorial : TutorialGeneric
{
    private readonly PieceType m_booster;

    protected BoosterTutorial(string name, PieceType booster, GameBoard gameboard, GameBoardRenderer gameboardRenderer, LogicProcessor logicProcessor)
        : base(name, gameboard, gameboardRenderer, logicProcessor) => m_booster = booster;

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
}
