namespace TavinWendle;

// The end of a level: it waits until the player has seen the last move.
public partial class GameBoard
{
    private const float SecondsBetweenChecks = 0.25f;
    private const int MaxChecks = 999999;
    private const float SecondsBeforeFailure = 1.5f;

    private GameOverResult m_gameOverResult;
    private bool m_isWinHandedOver;

    public void GameOverWin()
    {
        LockAllCells();
        m_gameOverResult = GameOverResult.Success;
        EventDispatcher.Instance.Raise(new GameOverEvent { Result = GameOverResult.Success });
        if (GameBoardRenderer is not { } view || (view.AnimationQueue.Count == 0 && view.CurrentlyPlaingAnimationsCount == 0))
        {
            WaitForGoalWidgets();
        }
    }

    public void GameOverFail(GameOverReason reason)
    {
        m_gameOverResult = GameOverResult.Fail;
        EventDispatcher.Instance.Raise(new GameOverEvent { Result = GameOverResult.Fail });
        Tweens.Sequence()
            .Delay(SecondsBeforeFailure)
            .Then(() => EventDispatcher.Instance.Raise(new AutocollectAllResourecesEvent()))
            .OnEnd(() => EventDispatcher.Instance.Raise(new LevelFailedEvent { Reason = reason }));
    }

    /// <summary>Gives back the life that the level has taken, and lets the win be shown.</summary>
    public void CompleteGameWithSuccess()
    {
        if (m_gameOverResult != GameOverResult.Success)
        {
            return;
        }
        Tweens.After(0, () =>
        {
            LifeController.Instance.UnlockLife();
            EventDispatcher.Instance.Raise(new LevelCompletedShowBoberEvent());
        });
    }

    private void OnGameboardAnimationsCompletedEvent(GameboardAnimationsCompletedEvent e)
    {
        if (e.AnimationsQueueCount == 0 && m_gameOverResult == GameOverResult.Success)
        {
            WaitForGoalWidgets();
        }
    }

    /// <summary>A win is handed over once, however often the board comes to rest.</summary>
    private void WaitForGoalWidgets()
    {
        if (m_isWinHandedOver)
        {
            return;
        }
        m_isWinHandedOver = true;
        List<TargetUIObject> widgets = [.. Scene.FindAll<TargetUIObject>().Where(static widget => widget.MissionName != MissionName.MovesLimit)];
        string id = UniqueAnimationId.Get();
        Tweens.Sequence(id)
            .Then(() =>
            {
                if (widgets.TrueForAll(static widget => !widget.Exists() || widget.IsMissionCompletedAndAnimationFinished))
                {
                    CompleteGameWithSuccess();
                    Tweens.Kill(id);
                }
            })
            .Delay(SecondsBetweenChecks)
            .Loops(MaxChecks);
    }
}
