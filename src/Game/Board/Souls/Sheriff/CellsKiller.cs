namespace TavinWendle;

/// <summary>
/// The sheriff. Shortly before the moves run out he marks cells; when they are gone he offers more for coins,
/// or bombs the marked cells away and lets the game go on.
/// </summary>
public class CellsKiller : Component
{
    private const float SecondsOfAiming = 2;
    private const float SecondsBeforeOffer = 1;
    private const float SecondsBeforeAttack = 1;
    private const float SecondsBeforeBombs = 0.5f;

    private List<CellPoint> m_pointsToKill = [];
    private CellsKillerDef m_def = new();
    private ICellsKillerView? m_view;
    private int m_lastProcessedMove = -1;
    private bool m_isMarked;
    private FieldSituation? m_pendingFieldSituation;
    private Mission? m_movesLimitMission;
    private InputLocks? m_locks;

    public int AttacksCount { get; private set; }

    public int RemainingMovesWhenHighlight => m_def.RemainingMovesWhenHighlight;

    private InputLocks Locks => m_locks ??= new InputLocks(this);

    private static GameBoard Board => GameManager.Instance.GameBoard;

    private Mission MovesLimit => m_movesLimitMission ??= GameManager.Instance.MissionController.GetFirstMissionByName(MissionName.MovesLimit)!;

    /// <summary>So many moves, and he strikes.</summary>
    public int MovesLeft => MovesLimit.CurrentValue - MovesLimit.TargetValue;

    public void Init(CellsKillerDef def, ICellsKillerView? view)
    {
        m_def = def;
        m_view = view;
    }

    /// <summary>The board calls it after each move with which the level goes on.</summary>
    public void NextStep(FieldSituation situation)
    {
        if (IsTimeToAction())
        {
            HoldPlay();
        }

        if (GameManager.Instance.GameBoardRenderer is { CurrentlyPlaingAnimationsCount: not 0 })
        {
            m_pendingFieldSituation = situation;
        }
        else
        {
            Process(situation);
        }
    }

    public void SelectCells(bool resetOldSelection)
    {
        if (resetOldSelection)
        {
            m_pointsToKill.Clear();
        }

        if (m_pointsToKill.Count == 0)
        {
            m_pointsToKill = CellsToKill.Choose(Board.GetLogicMatrixClone(), m_def);
        }
    }

    /// <summary>Shows developers the chosen cells: their ground is red.</summary>
    public void DebugHighlight()
    {
        SelectCells(false);
        foreach (CellBack ground in Scene.FindAll<CellBack>().Where(ground => m_pointsToKill.Contains(ground.CellPoint)))
        {
            Tint(ground, new Color(1, 0, 0));
            GameManager.Instance.GameBoardRenderer?.RemoveFilledCell(ground.CellPoint, animated: false);
        }
    }

    public static void DebugClearHighlight() => Scene.FindAll<CellBack>().ToList().ForEach(static ground => Tint(ground, Color.White));

    /// <summary>The next attack takes one cell fewer, and the game goes on with free moves.</summary>
    public void UpdateParamsForNextAttack()
    {
        EventDispatcher.Instance.Raise(new MovesPurchasedEvent { Amount = m_def.MovesToAdd });
        m_pointsToKill = [];
        m_def.CountOfCellsToKill = Math.Max(1, m_def.CountOfCellsToKill - 1);
    }

    protected override void OnStarted() => this.Hear<GameboardAnimationsCompletedEvent>(OnGameboardAnimationsCompletedEvent, ListnerPriority.Low);

    private void OnGameboardAnimationsCompletedEvent(GameboardAnimationsCompletedEvent e)
    {
        if (m_pendingFieldSituation is { } situation)
        {
            Locks.GiveBack();
            Process(situation);
        }
    }

    private static void Tint(CellBack ground, Color color) => ground.Host.FindAll<SpriteRenderer>().ToList().ForEach(part => part.Color = color);

    private bool IsTimeToAction() => (MovesLeft == 0 || MovesLeft == RemainingMovesWhenHighlight) && MovesLimit.CurrentValue != m_lastProcessedMove;

    private void Process(FieldSituation situation)
    {
        Locks.GiveBack();
        m_pendingFieldSituation = null;
        if (MovesLimit.CurrentValue == m_lastProcessedMove)
        {
            return;
        }

        m_lastProcessedMove = MovesLimit.CurrentValue;
        if (MovesLeft == RemainingMovesWhenHighlight)
        {
            HoldInputWhileHeAims();
        }

        if (MovesLeft == RemainingMovesWhenHighlight + 1 && m_view is not null)
        {
            m_view.IsLock = false;
        }

        if (MovesLeft <= RemainingMovesWhenHighlight)
        {
            Highlight();
        }

        m_view?.SetPosition((float)MovesLeft / RemainingMovesWhenHighlight);
        bool isPlayPossible = (situation & (FieldSituation.FreeCellsWithoutFog | FieldSituation.CanUseStorage | FieldSituation.CanUseSaw)) != 0;
        if (MovesLeft <= 0 && isPlayPossible)
        {
            ShowUpcell();
        }
    }

    private void HoldInputWhileHeAims()
    {
        if (m_view is null)
        {
            return;
        }

        Locks.Take();
        Tweens.After(SecondsOfAiming, () =>
        {
            Locks.GiveBack();
        });
    }

    private void Highlight()
    {
        SelectCells(false);
        if (m_isMarked)
        {
            m_view?.DrawAttentionToTargets();
            return;
        }

        m_isMarked = true;
        if (m_view is null)
        {
            ReleasePlay();
            return;
        }

        AnalyticsEvents.SendCustomEvent("sheriff_create_target");
        m_view.MarkTargets(m_pointsToKill, () =>
        {
            string warning = Translate("sheriff.bober.warning").Replace("{0}", $"{RemainingMovesWhenHighlight}");
            m_view.SetMessage(warning, isLock: false);
            m_view.StartAngerShine();
            ReleasePlay();
        });
    }

    private void ShowUpcell()
    {
        if (m_view is null)
        {
            Kill();
            return;
        }

        HoldPlay();
        Tweens.After(SecondsBeforeOffer, () =>
        {
            Locks.GiveBack();
            m_view.ShowDialog(m_def.MovesToAdd, OnDeclined, OnBought);
        });
    }

    /// <summary>The chosen cells stay: at the next warning he marks them again.</summary>
    private void OnBought()
    {
        m_isMarked = false;
        m_view!.HideTargets();
        m_view.SetMessage(Translate("sheriff.bober.anger"), isLock: true);
        m_view.SetPosition(1);
        EventDispatcher.Instance.Raise(new MovesPurchasedEvent { Amount = m_def.MovesToAdd });
        ShowPanel();
    }

    private void OnDeclined()
    {
        m_view!.SetPosition(1);
        Tweens.After(SecondsBeforeAttack, () =>
        {
            Kill();
            m_view.AddBtnGiveUp();
        });
    }

    private void Kill()
    {
        AttacksCount++;
        List<CellPoint> cells = m_pointsToKill;
        m_isMarked = false;
        if (m_view is null)
        {
            UpdateParamsForNextAttack();
            cells.ForEach(Board.RemoveCellFromField);
            ReleasePlay();
            CheckBoardAfter(cells);
            return;
        }

        Locks.Take();
        AnalyticsEvents.SendCustomEvent("sheriff_attack");
        Tweens.After(SecondsBeforeBombs, () =>
        {
            m_view.Bomb(cells, Board.RemoveCellFromField, () =>
            {
                ReleasePlay();
                CheckBoardAfter(cells);
            });
            UpdateParamsForNextAttack();
        });
    }

    private static void CheckBoardAfter(List<CellPoint> cells)
    {
        if (cells.Count > 0)
        {
            Board.CheckAndProcessSituationOnField();
        }
    }

    private void HoldPlay()
    {
        Locks.Take();
        EventDispatcher.Instance.Raise(new ToggleBottomPanelEvent { Enabled = false });
    }

    private void ReleasePlay()
    {
        Locks.GiveBack();
        ShowPanel();
    }

    private static void ShowPanel()
    {
        EventDispatcher.Instance.Raise(new ToggleBottomPanelEvent { Enabled = true });
        Board.ShowRemaindersAboutRegionsIfNeeded();
    }
}
