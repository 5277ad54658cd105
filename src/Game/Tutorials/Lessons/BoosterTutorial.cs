namespace TavinWendle;

/// <summary>Introduces a booster that comes out of a box. The player's own ones are locked until he has used it.</summary>
public abstract class BoosterTutorial : TutorialGeneric
{
    private readonly PieceType m_booster;

    protected BoosterTutorial(string name, PieceType booster, GameBoard gameboard, GameBoardRenderer gameboardRenderer, LogicProcessor logicProcessor)
        : base(name, gameboard, gameboardRenderer, logicProcessor)
    {
        m_booster = booster;
        ChangeLockStateForInventoryItems(false);
    }

    protected bool IsBoosterNext => IsNextPiece(m_booster);

    /// <summary>The next step waits until the booster lies in the slot of the next piece.</summary>
    protected void WaitForBooster() => WaitForPiece(m_booster, () =>
    {
        // Nothing glows that a tap would miss in a moment.
        m_gameboardRenderer.ShowUseOf(null);
        if (GetStep() == 0)
        {
            SetStep(1);
        }
        NextStep();
    });

    /// <summary>
    /// What is new is explained before it can be used: a tap from before the words isn't for it, unless it was on a stone or a piece, which take nothing else.
    /// Of the cells that it is for, those glow that are open.
    /// </summary>
    /// <param name="isKnown">He has used one before.</param>
    protected Action OpenAfterWords(Action open, bool isKnown = false)
    {
        m_gameboard.LockAllCells();
        return () => Open(open, isKnown);
    }

    private void Open(Action open, bool isKnown)
    {
        bool isMeant = isKnown || EarlyTap.Waiting is TapOnCell { IsFree: false, IsMeant: true };
        if (!isMeant)
        {
            EarlyTap.Forget<TapOnCell>();
        }
        open();
        if (!isMeant && PieceFactory.Instance.GetPieceAsPiece(m_booster) is { DropTarget: PieceDropTarget.FreeCell })
        {
            // Nor is one that began before, however long the hand holds it.
            m_gameboardRenderer.Changes.Interrupt(0);
            m_gameboard.GetComponent<UserInput>()?.TapThroughWindow.AskForPause();
        }
        m_gameboardRenderer.ShowUseOf(m_respawn.GetContainedPiece());
    }

    /// <summary>The lesson had the first one. Its slot sells no other in this level.</summary>
    protected override void Complete()
    {
        GiveToolsBack();
        m_gameboard.GetInventoryItem(m_booster)?.ToggleIndicator(false);
        base.Complete();
    }
}
