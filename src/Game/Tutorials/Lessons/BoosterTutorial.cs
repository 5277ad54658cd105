namespace TavinWendle;

/// <summary>
/// Introduces a booster that comes out of a box: the slots of the boosters are locked until the player has used it.
/// </summary>
public abstract class BoosterTutorial : TutorialGeneric
{
    private readonly PieceType m_booster;
    private readonly CurrencyType m_slot;

    protected BoosterTutorial(
        string name, PieceType booster, CurrencyType slot, GameBoard gameboard, GameBoardRenderer gameboardRenderer, LogicProcessor logicProcessor)
        : base(name, gameboard, gameboardRenderer, logicProcessor)
    {
        m_booster = booster;
        m_slot = slot;
        ChangeLockStateForInventoryItems(false);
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

    /// <summary>What the player owns is his to use from now on.</summary>
    protected void FinishLesson()
    {
        ChangeLockStateForInventoryItems(true);
        ChangeStateForInventoryItems(true);
        m_gameboard.GetInventoryItem(m_slot)?.ToggleIndicator(false);
        Complete();
    }
}
