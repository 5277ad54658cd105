namespace TavinWendle;

/// <summary>Everything that a move did waits here, step by step, and is shown in this order. Within a step all begins together.</summary>
internal sealed class StepQueue(GameBoardRenderer board, StandingPieces pieces, StepAnimations steps)
{
    private const int MostRoundsOfEnding = 20;

    private readonly Dictionary<StepDef, Queue<GameBoardAnimation>> m_animationQueue = new(ReferenceEqualityComparer.Instance);

    private double m_cellsChangeUntil;
    private IDisposable? m_waitForSteps;
    private bool m_isCuttingShort;

    /// <summary>What waits to be shown.</summary>
    public Dictionary<StepDef, Queue<GameBoardAnimation>> AnimationQueue => m_animationQueue;

    /// <summary>Records that have begun and are not yet complete.</summary>
    public int CurrentlyPlaingAnimationsCount { get; private set; }

    /// <summary>Seconds until everything that freezes, melts or breaks on its cell has done so.</summary>
    public float SecondsOfCellChanges => Math.Max(0, (float)(m_cellsChangeUntil - Clock.Time));

    /// <summary>What is left of earlier steps ends in this moment: nothing of it is heard or sparkles any more.</summary>
    public bool IsHurried { get; private set; }

    /// <summary>A step has begun while an earlier one was still being shown.</summary>
    public bool IsPendingAnimations { get; private set; }

    public void AddAnimationToQueue(GameBoardAnimation anim, StepDef stepDef)
    {
        if (!m_animationQueue.TryGetValue(stepDef, out Queue<GameBoardAnimation>? queue))
        {
            m_animationQueue.Add(stepDef, queue = new Queue<GameBoardAnimation>());
        }
        queue.Enqueue(anim);
    }

    public void AnimateAll(bool allowFastForward, StepDef? stepDef)
    {
        if (m_animationQueue.Count == 0)
        {
            return;
        }
        stepDef ??= m_animationQueue.Keys.MinBy(static step => step.StepIndex)!;
        // Steps that wait are its own, unless those of the last move already do.
        bool isNextMove = allowFastForward && !stepDef.IsSubStep && (m_animationQueue.Count == 1 || m_waitForSteps is null);
        if (m_animationQueue.Count >= 2 && !stepDef.IsSubStep)
        {
            if (!BoostersUtils.IsBooster(board.CurrentGameBoard.Respawn.OrNone()?.GetContainedPieceType() ?? PieceType.None))
            {
                ToggleSources(false);
            }
            m_waitForSteps ??= board.HoldInput();
        }
        m_animationQueue.Remove(stepDef, out Queue<GameBoardAnimation>? queue);
        if (isNextMove)
        {
            // What has ended would call for the next step, and this one comes first.
            m_isCuttingShort = true;
            AnimationFastForward();
            m_isCuttingShort = false;
        }
        if (CurrentlyPlaingAnimationsCount >= 1)
        {
            IsPendingAnimations = true;
        }
        while (queue!.TryDequeue(out GameBoardAnimation? anim))
        {
            RunBoardAnimation(anim);
        }
    }

    public void RunBoardAnimation(GameBoardAnimation anim)
    {
        CurrentlyPlaingAnimationsCount++;
        if (anim is IGameBoardAnimation shown)
        {
            shown.Animate(board);
        }
        else if (!steps.TryShow(anim))
        {
            Log.Error($"Not found method for animation with type: {anim.GetType().Name}");
        }
    }

    public void ChangeCellIn(float seconds) => m_cellsChangeUntil = Math.Max(m_cellsChangeUntil, Clock.Time + seconds);

    public void Land(GameBoardAnimation record)
    {
        if (board.Exists())
        {
            board.LogicProcessor.Records.Land(record);
        }
    }

    public void AnimationCompleted(object context)
    {
        if (context is GameBoardAnimation record)
        {
            Land(record);
        }
        CurrentlyPlaingAnimationsCount--;
        if (CurrentlyPlaingAnimationsCount < 0)
        {
            Log.Error("AnimationCompleted m_currentlyPlaingAnimationsCount < 0");
            return;
        }
        if (CurrentlyPlaingAnimationsCount > 0)
        {
            return;
        }
        Log.Info($"AnimationCompleted: {Clock.Time}");
        EventDispatcher.Instance.Raise(new GameboardAnimationsCompletedEvent { AnimationsQueueCount = m_animationQueue.Count });
        if (pieces.IsAstray && m_animationQueue.Count == 0 && CurrentlyPlaingAnimationsCount == 0)
        {
            pieces.IsAstray = false;
            board.SyncLogicAndView(true);
        }
        // The message may have started the last step; from then on the player can go on.
        if (m_animationQueue.Count == 0 && m_waitForSteps is { } wait)
        {
            m_waitForSteps = null;
            ToggleSources(true);
            wait.Dispose();
        }
    }

    public void AnimationFastForward()
    {
        int killed = 0;
        IsHurried = true;
        // What ends may begin something else, which must not be left over either.
        for (int rounds = 0; rounds < MostRoundsOfEnding && Tweens.Complete(GameBoardRenderer.ANIMATION_ID, runCalls: true) is > 0 and int ended; rounds++)
        {
            killed += ended;
        }
        IsHurried = false;
        m_cellsChangeUntil = 0;
        if (killed > 0 && m_animationQueue.Count == 0)
        {
            // With further steps to be shown, the rules would be ahead of them.
            board.SyncLogicAndView(true);
        }
        pieces.DismissDummies();
        if (killed > 0)
        {
            Log.Info($"AnimationFastForward killed: {killed}");
        }
    }

    public void OnGameboardAnimationsCompletedEvent(GameboardAnimationsCompletedEvent e)
    {
        if (IsPendingAnimations || m_animationQueue.Count > 0)
        {
            IsPendingAnimations = false;
            if (!m_isCuttingShort)
            {
                AnimateAll(false, null);
            }
        }
    }

    private static void ToggleSources(bool enabled) => EventDispatcher.Instance.Raise(new ToggleRegionsForPieceEvent
    {
        Enabled = enabled,
        Animated = true,
        Sources = [PieceDragSource.Storage, PieceDragSource.Helipad, PieceDragSource.Respawn, PieceDragSource.Inventory],
    });
}
