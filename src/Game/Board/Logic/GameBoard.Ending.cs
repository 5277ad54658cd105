namespace TavinWendle;

// What comes after a move: the level goes on, is won or lost, or goes on for a price.
public partial class GameBoard
{
    /// <summary>False while the level goes on.</summary>
    public bool CheckAndProcessSituationOnField() => m_gameOver.CheckAndProcessSituationOnField();

    public bool CheckSuccess() => m_gameOver.CheckSuccess();

    public bool CheckMissionFailed() => m_gameOver.CheckMissionFailed();

    public virtual bool CheckTimeBombFailed() => m_gameOver.CheckTimeBombFailed();

    public FieldSituation GetSituationOnField() => m_gameOver.GetSituationOnField();

    public void ShowRemaindersAboutRegionsIfNeeded() => m_gameOver.ShowRemaindersAboutRegionsIfNeeded();

    /// <summary>On a full board, points at the storage or at the saw.</summary>
    public void ShowRemaindersAboutRegionsIfNeeded(FieldSituation situation) => m_gameOver.ShowRemaindersAboutRegionsIfNeeded(situation);

    public void ToggleArrowForInventory(CurrencyType type, bool isEnabled) => m_gameOver.ToggleArrowForInventory(type, isEnabled);

    /// <summary>The win belongs to the player from this moment on; all that follows only shows it.</summary>
    public void GameOverWin() => m_ending.GameOverWin();

    public void GameOverFail(GameOverReason reason) => m_ending.GameOverFail(reason);

    /// <summary>Lets the win be shown, unless the player has left the level meanwhile.</summary>
    public void CompleteGameWithSuccess() => m_ending.CompleteGameWithSuccess();

    /// <summary>The bombs on cells that have run out of moves.</summary>
    public virtual Dictionary<TimeBombBuffSoul, CellPoint> GetDetonatedBombs() => m_rescue.GetDetonatedBombs();

    /// <summary>Strikes the first ready bomb with a saw.</summary>
    public virtual void DefuseBombs() => m_rescue.DefuseBombs();

    /// <summary>Makes room on a full board.</summary>
    public virtual void ClearSomePieces() => m_rescue.ClearSomePieces();
}
