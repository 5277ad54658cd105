/*
 * Runs the knight's attacks and the damage to his tower from board events. A made move goes
 * through Check; when an attack is due, PrepareAction takes the input lock and IsReady waits for
 * the end of the board's animations. Then Action picks random pieces, Shoot sends an arrow to
 * each, FireAt sets it alight, and CompleteAction gives the lock back. Apart from this, a dropped
 * arrow bonus marks a hit, which Hit counts and shows once the item arrives. Init must come first,
 * as it sets the rules and the view.
 */
namespace TavinWendle;

/// <summary>
/// The black knight. Every few moves he sets low pieces on fire. What the player collects damages his tower;
/// once the goal is met he shoots no more.
/// </summary>
public class BlackKnightController : Component
{
    private const float SecondsPerShot = 1.3f;
    private const float SecondsAfterShots = 1;

    private static readonly PieceType[] s_supportedPieceTypes = [PieceType.A1, PieceType.A2, PieceType.A3];

    private BlackKnightDef m_def = new();
    /// <summary>
    /// Starts at -1 so that any other value of the moves mission counts as a move on the first
    /// Check.
    /// </summary>
    private int m_lastMoveAmount = -1;
    private int m_lastCollected;
    private bool m_isPendingHit;
    private bool m_isPaused;
    private InputLocks? m_locks;

    public int HitCount { get; set; }

    /// <summary>An attack waits until the board rests.</summary>
    public bool IsReady { get; set; }

    /// <summary>From the move that provokes an attack until its last arrow has hit.</summary>
    public bool IsAttacking { get; private set; }

    /// <summary>The counted moves until the next attack.</summary>
    public int TimeToAction { get; private set; } = -1;

    public IBlackKnightView? View { get; private set; }

    private InputLocks Locks => m_locks ??= new InputLocks(this);

    private static GameBoard Board => GameManager.Instance.GameBoard;

    private static MissionController Missions => GameManager.Instance.MissionController;

    public virtual void Init(BlackKnightDef def, IBlackKnightView? view)
    {
        m_def = def;
        View = view;
    }

    public virtual void Pause(bool isPaused) => m_isPaused = isPaused;

    /// <summary>Counts the move. True when it is time to shoot.</summary>
    public virtual bool Check()
    {
        // An attack leaves the count at -1, so the next call reloads it. With a delay of 2,
        // counted moves give 1, 0, -1: he shoots on each third one.
        if (TimeToAction < 0)
        {
            TimeToAction = m_def.delayBeforeAction;
        }

        if (Missions.GetFirstMissionByName(MissionName.Collect)?.GetStatus() == MissionStatus.Success)
        {
            return false;
        }

        // A second call for the same move takes nothing off, because the mission's value is
        // unchanged. The value is stored during a pause too, so that moves made then are not
        // counted afterwards.
        if (Missions.GetFirstMissionByName(MissionName.MovesLimit) is { } movesLimit && movesLimit.CurrentValue != m_lastMoveAmount)
        {
            m_lastMoveAmount = movesLimit.CurrentValue;
            if (!m_isPaused)
            {
                TimeToAction--;
            }
        }

        return TimeToAction < 0;
    }

    /// <summary>
    /// Takes the lock that CompleteAction gives back. Action and Shoot therefore end in
    /// CompleteAction even with no targets or no view.
    /// </summary>
    public virtual void PrepareAction(bool isSkipSpawnPiece)
    {
        IsAttacking = true;
        Locks.Take();
        EventDispatcher.Instance.Raise(new ToggleBottomPanelEvent { Enabled = false });
    }

    public virtual void CompleteAction(bool isSkipSpawnPiece)
    {
        IsAttacking = false;
        Locks.GiveBack();
        EventDispatcher.Instance.Raise(new ToggleBottomPanelEvent { Enabled = true });
        Board.ShowRemaindersAboutRegionsIfNeeded();
    }

    public virtual void Action()
    {
        List<(PieceType Type, CellPoint Cell)> targets = GetTargetPieceType();
        if (targets.Count == 0)
        {
            CompleteAction(true);
            return;
        }

        EventDispatcher.Instance.Raise(new ToggleBottomPanelEvent { Enabled = false });
        // Shuffling before Take gives a random choice of distinct cells; with fewer targets than
        // the limit all of them burn.
        Shoot([.. targets.Shuffle(RandomUtils.Rand).Take(m_def.maxCountOfPiecesToBurn).Select(target => target.Cell)], isSkipSpawnPiece: true);
    }

    /// <summary>
    /// Prepares by itself, as no counted move has done so, and shoots at the given cells without
    /// asking what lies on them.
    /// </summary>
    public virtual void ShootTo(List<CellPoint> targetCellPoints)
    {
        PrepareAction(false);
        Shoot(targetCellPoints, isSkipSpawnPiece: false);
    }

    /// <summary>
    /// The fire is a soul added to the piece, with its duration handed over in a config container
    /// built on the spot. GetCurrentPieces passes over cells that have such a soul.
    /// </summary>
    public virtual void FireAt(CellPoint targetCellPoint)
    {
        Config.Container def = new();
        def.SetValue("targetDuration", m_def.buffDuration);
        FireBuffSoul fire = new();
        fire.Init(def, new GameBoardEntity());
        Board.GameBoardRenderer?.Changes.ShowNow(targetCellPoint);
        Board.AddSoulToPiece(targetCellPoint, fire, true);
    }

    /// <summary>The pieces that do not burn yet, by type in the order in which the types are met.</summary>
    public virtual Dictionary<PieceType, List<CellPoint>> GetCurrentPieces()
    {
        Dictionary<PieceType, List<CellPoint>> pieces = [];
        PieceType[,] matrix = Board.GetLogicMatrixClone();
        foreach (CellPoint cell in BoardCells.Of(matrix))
        {
            PieceType type = matrix[cell.x, cell.y];
            if (!s_supportedPieceTypes.Contains(type) || Board.GetSoulForCellPoint(cell)?.IsHasType<FireBuffSoul>() == true)
            {
                continue;
            }

            if (!pieces.TryGetValue(type, out List<CellPoint>? cells))
            {
                pieces[type] = cells = [];
            }

            cells.Add(cell);
        }

        return pieces;
    }

    public virtual List<(PieceType Type, CellPoint Cell)> GetTargetPieceType() =>
        [.. GetCurrentPieces().SelectMany(entry => entry.Value.Select(cell => (entry.Key, cell)))];

    protected override void OnEnabled()
    {
        this.HearWhileOn<GameboardAnimationsCompletedEvent>(OnAnimationsCompleted, ListnerPriority.Low);
        this.HearWhileOn<GameBoardRendererInitEvent>(OnRendererInit);
        this.HearWhileOn<MoveMadeEvent>(OnMoveMade);
        this.HearWhileOn<BonusesDroppedEvent>(OnBonusesDropped, ListnerPriority.Low);
        this.HearWhileOn<PieceBuildedEvent>(OnPieceBuilded);
        this.HearWhileOn<HighlightLevelTargetEvent>(OnItemArrived);
        this.HearWhileOn<DialogChangedStateEvent>(OnDialogChangedState);
    }

    private void OnRendererInit(GameBoardRendererInitEvent e)
    {
        // A preview does not set the rules or the view. Otherwise the level config must hold a
        // BlackKnightDef, as the ! checks nothing at run time.
        if (!e.CurrentGameBoardRenderer.CurrentGameBoard.IsPreviewMode)
        {
            Init(Board.Level.LevelConfig!.BlackKnightDef!, GetComponent<IBlackKnightView>());
        }
    }

    /// <summary>A dialog that opens during an attack must take taps.</summary>
    private void OnDialogChangedState(DialogChangedStateEvent e)
    {
        if (e.Self is DialogGeneric2 { CurrentDialogState: DialogState.Displayed })
        {
            Locks.GiveBack();
        }
    }

    private void OnMoveMade(MoveMadeEvent e)
    {
        if (!e.LevitationStarted && Check())
        {
            PrepareAction(true);
            IsReady = true;
        }

        if (IsReady)
        {
            EventDispatcher.Instance.Raise(new ToggleBottomPanelEvent { Enabled = false, IsAnimate = false });
        }
    }

    private void OnAnimationsCompleted(GameboardAnimationsCompletedEvent e)
    {
        if (IsReady)
        {
            // Cleared before Action, so that a later completion event does not start the same
            // attack again.
            IsReady = false;
            Action();
        }
    }

    /// <summary>Without a view all arrows hit at once.</summary>
    private void Shoot(List<CellPoint> cells, bool isSkipSpawnPiece)
    {
        if (View is null)
        {
            cells.ForEach(FireAt);
            CompleteAction(isSkipSpawnPiece);
            return;
        }

        // Drops what is left of an earlier volley, so that two do not overlap. Three cells are
        // then hit after 1.3, 2.6 and 3.9 seconds, and the attack ends at 4.9.
        Tweens.Kill(this);
        View.Shoot(cells.Count);
        Sequence shots = Tweens.Sequence(this);
        foreach (CellPoint cell in cells)
        {
            shots.Delay(SecondsPerShot).Then(() => FireAt(cell));
        }

        shots.Delay(SecondsAfterShots).Then(() => CompleteAction(isSkipSpawnPiece));
    }

    /// <summary>
    /// Looks only at the first bonus, which must be an arrow carried as cargo: with a coin before
    /// it there is no hit. The |= keeps an earlier mark until the item arrives.
    /// </summary>
    private void OnBonusesDropped(BonusesDroppedEvent e) =>
        m_isPendingHit |= e.Bonuses is [{ CurrencyType: CurrencyType.SpecialBlackKnightArrow, Cargo: true }, ..];

    private void OnItemArrived(HighlightLevelTargetEvent e)
    {
        if (m_isPendingHit && e.MissionName == MissionName.Collect)
        {
            View?.Damage();
            m_isPendingHit = false;
            Hit();
        }
    }

    private void Hit()
    {
        HitCount++;
        View?.GetAngry();
        Mission collect = Missions.GetCurrentCollectMission()!;
        int total = collect.InitialCurrentValue;
        int current = collect.CurrentValue;

        // A total of 10 gives 1, 5 and 10; an odd total is halved downwards. Going from 4 to 5
        // shows stages 1 and 2 and plays the sound, because 5 is newly reached; at 6 both are
        // shown again in silence.
        int[] stages = [1, total / 2, total];
        bool isStageReached = false;
        for (int i = 0; i < stages.Length; i++)
        {
            if (current >= stages[i])
            {
                View?.ShowStage(i + 1);
                isStageReached |= m_lastCollected < stages[i];
            }
        }

        if (isStageReached)
        {
            GameSoundManager.PlayBombExplosionEffect();
        }

        m_lastCollected = current;
    }

    private void OnPieceBuilded(PieceBuildedEvent e)
    {
        if (e.PieceType == PieceType.BlackKnightArrow)
        {
            View?.Ruin();
        }
    }
}
