namespace TavinWendle;

/// <summary>The end of a level: it waits until the player has seen the last move.</summary>
internal sealed class LevelEnding(GameBoard board)
{
    private const float SecondsBetweenChecks = 0.1f;
    private const int ChecksBeforeRefresh = 60;
    private const int MostChecks = 100;
    private const float SecondsBeforeFailure = 1.5f;

    private GameOverResult m_gameOverResult;
    private bool m_isWinHandedOver;

    public void GameOverWin()
    {
        board.LockAllCells();
        m_gameOverResult = GameOverResult.Success;
        EventDispatcher.Instance.Raise(new GameOverEvent { Result = GameOverResult.Success });

        // Whatever others have noted about the win is saved together with it.
        LifeController.Instance.UnlockLife();
        GameManager.Instance.PayWin();
        if (board.GameBoardRenderer is not { } view || (view.AnimationQueue.Count == 0 && view.CurrentlyPlaingAnimationsCount == 0))
        {
            WaitForGoalWidgets();
        }
    }

    public void GameOverFail(GameOverReason reason)
    {
        m_gameOverResult = GameOverResult.Fail;
        EventDispatcher.Instance.Raise(new GameOverEvent { Result = GameOverResult.Fail });
        Tweens.After(SecondsBeforeFailure, () => TellFailure(reason));
    }

    /// <summary>Whoever buys moves must have seen what the knight's last arrows have lit.</summary>
    private void TellFailure(GameOverReason reason)
    {
        if (GameManager.Instance.GameBoardBuilding.OrNone()?.GetComponent<BlackKnightController>() is { IsAttacking: true })
        {
            Tweens.After(SecondsBetweenChecks, () => TellFailure(reason));
            return;
        }
        EventDispatcher.Instance.Raise(new AutocollectAllResourecesEvent());
        EventDispatcher.Instance.Raise(new LevelFailedEvent { Reason = reason });
    }

    public void CompleteGameWithSuccess()
    {
        if (m_gameOverResult == GameOverResult.Success)
        {
            Tweens.After(0, () =>
            {
                if (board.Exists())
                {
                    EventDispatcher.Instance.Raise(new LevelCompletedShowBoberEvent());
                }
            });
        }
    }

    public void OnGameboardAnimationsCompletedEvent(GameboardAnimationsCompletedEvent e)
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
        int checks = 0;
        Tweens.Sequence(id)
            .Then(() =>
            {
                if (!board.Exists())
                {
                    Tweens.Kill(id);
                }
                else if ((widgets.TrueForAll(static widget => !widget.Exists() || !widget.Host.IsActive || widget.IsMissionCompletedAndAnimationFinished) && !NewEarnPopup.IsAnyPraise)
                    || ++checks > MostChecks)
                {
                    CompleteGameWithSuccess();
                    Tweens.Kill(id);
                }
                else if (checks == ChecksBeforeRefresh)
                {
                    // Whatever was to land has landed by now; a widget that missed it shows the goal as it is.
                    EventDispatcher.Instance.Raise(new HighlightLevelTargetEvent());
                }
            })
            .Delay(SecondsBetweenChecks)
            .Loops(MostChecks + 1);
    }
}
