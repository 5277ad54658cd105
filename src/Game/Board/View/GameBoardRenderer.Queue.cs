namespace TavinWendle;

// What a move did, shown step by step.
public partial class GameBoardRenderer
{
    private const float SpeedOfFreeFlight = 400;

    /// <summary>What waits to be shown.</summary>
    public Dictionary<StepDef, Queue<GameBoardAnimation>> AnimationQueue => m_queue.AnimationQueue;

    /// <summary>Records that have begun and are not yet complete.</summary>
    public int CurrentlyPlaingAnimationsCount => m_queue.CurrentlyPlaingAnimationsCount;

    /// <summary>Seconds until everything that freezes, melts or breaks on its cell has done so.</summary>
    public float SecondsOfCellChanges => m_queue.SecondsOfCellChanges;

    /// <summary>What the field does by itself.</summary>
    internal FieldChanges Changes { get; }

    /// <summary>What is left of earlier steps ends in this moment: nothing of it is heard or sparkles any more.</summary>
    public bool IsHurried => m_queue.IsHurried;

    /// <summary>A step has begun while an earlier one was still being shown.</summary>
    public bool IsPendingAnimations => m_queue.IsPendingAnimations;

    public void AddAnimationToQueue(GameBoardAnimation anim, StepDef stepDef) => m_queue.AddAnimationToQueue(anim, stepDef);

    /// <summary>Shows a step; without one, the first of those that wait.</summary>
    public void AnimateAll(bool allowFastForward, StepDef? stepDef) => m_queue.AnimateAll(allowFastForward, stepDef);

    /// <summary>Shows one record at once. It tells by <see cref="AnimationCompleted"/> when it is over.</summary>
    public virtual void RunBoardAnimation(GameBoardAnimation anim) => m_queue.RunBoardAnimation(anim);

    /// <summary>A record changes a piece on its cell after so many seconds. Belts wait for it.</summary>
    public void ChangeCellIn(float seconds) => m_queue.ChangeCellIn(seconds);

    /// <summary>What the record gives has arrived. At the latest it does so when the record is complete.</summary>
    public void Land(GameBoardAnimation record) => m_queue.Land(record);

    /// <summary>Every record calls this exactly once.</summary>
    public virtual void AnimationCompleted(object context) => m_queue.AnimationCompleted(context);

    /// <summary>Brings to its end whatever still moves from earlier steps.</summary>
    public void AnimationFastForward() => m_queue.AnimationFastForward();

    public void OnGameboardAnimationsCompletedEvent(GameboardAnimationsCompletedEvent e)
    {
        m_queue.OnGameboardAnimationsCompletedEvent(e);
        // A booster may have come into the player's hand with this move, which isn't over yet for the rules.
        Later(0, () =>
        {
            if (m_userInput?.SelectedPieceDef?.Piece.OrNone() is { } inHand)
            {
                m_boosterGuide.Show(inHand);
            }
        });
    }

    /// <summary>Lets a piece pop up.</summary>
    public void PiecePunchAnimation(Piece piece, CellPoint point, float delay, float duration, Vector3 targetScale) =>
        m_steps.PiecePunchAnimation(piece, point, delay, duration, targetScale);

    /// <summary>Takes a piece off the board with a pop.</summary>
    public void RemovePieceFromBoardAnimated(CellPoint point, float delay, Action? onComplete) =>
        m_steps.RemovePieceFromBoardAnimated(point, delay, onComplete);

    /// <summary>The lightning itself, without what it does.</summary>
    public void StrikeLightning(CellPoint point) => m_steps.StrikeLightning(point);

    /// <summary>Seconds until the piece lands.</summary>
    public float CalculateFlyPieceAnimationDuration(AnimatePieceFlyEvent e) =>
        e.Delay + (Vector2.Distance(GetCellWorldPositionInUnits(e.SourcePoint), new Vector2(e.TargetPosition.X, e.TargetPosition.Y)) / SpeedOfFreeFlight);

    /// <summary>To the goal of this very kind: a level can have one for the first piece and one for the second.</summary>
    private void OnAnimateMissionDestroyPieceEvent(AnimateMissionDestroyPieceEvent e)
    {
        Mission? goal = GameManager.Instance.MissionController.GetFirstMissionByName($"{MissionName.DestroyPiece}_{e.PieceType}");
        if (goal is not null && GoalFlight.FindView(this, goal) is { } view)
        {
            new PieceFlight(this, e.SourcePoint, e.PieceType).To(
                view.TargetView!,
                e.DelayBeforeAnimate + (MatchAnimator.STEP_TIME * e.StepNumber),
                () => EventDispatcher.Instance.Raise(new HighlightLevelTargetEvent { CurrentMission = goal, MissionName = MissionName.DestroyPiece }));
        }
    }

    private void OnAnimatePieceFlyEvent(AnimatePieceFlyEvent e) =>
        new PieceFlight(this, e.SourcePoint, e.PieceType) { Speed = SpeedOfFreeFlight, SizeOnLanding = e.TargetScale }.To(e.TargetPosition, e.Delay, null);
}
