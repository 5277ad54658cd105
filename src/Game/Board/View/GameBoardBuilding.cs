namespace TavinWendle;

/// <summary>A broken building beside the board. It is repaired before the player's eyes when its material is there.</summary>
public class GameBoardBuilding : Component
{
    private const float SecondsBeforeBarIsLaidOut = 1.7f;
    private const float ScaleOfBar = 0.7f;
    private const int IconsOfSpin = 5;
    private const float OrbitOfSpin = 95;
    private const int OrderOfIcons = 4;

    private GameBoardBuildingDef? m_def;
    private CurrencyType m_currencyToCollect;
    private PieceType m_pieceToBuild;
    private Mission? m_collectMission;
    private bool m_isMissionsCompleted;

    [Doc("The panel that shows how much material there is.")]
    public string ResourcePanelUid { get; set; } = "Missions/TargetResourcePrefab";

    [Doc("The repaired look.")]
    public SceneObject? Fixed { get; set; }

    [Doc("The broken look.")]
    public SceneObject? Broken { get; set; }

    [Required, Doc("The panel hangs there.")]
    public SceneObject BarPoint { get; set; } = null!;

    [Doc("The panel goes once the building is repaired.")]
    public bool HideBarOnCompleted { get; set; } = true;

    [Required, Doc("What is moved when a level has its own place for the building.")]
    public SceneObject Pivot { get; set; } = null!;

    [Doc("The state that the same building takes on the map when the level is won.")]
    public FsmState StateToSetOnWin { get; set; } = FsmState.None;

    [Doc("The sound when the repair begins.")]
    public SpinEffect2SoundWhenAnimationStarts SoundOnSpinStart { get; set; }

    [Doc("The sound when it is done.")]
    public SpinEffect2SoundWhenAnimationCompleted SoundOnSpinComplete { get; set; }

    public virtual void Init(GameBoardBuildingDef def)
    {
        m_def = def;
        SceneObject panel = ResourcesManager.Instance.Load<SceneObject>(ResourcePanelUid)!.Copy(BarPoint);
        panel.Position = BarPoint.Position;
        panel.Scale = new Vector3(ScaleOfBar);
        m_collectMission = FindMission(MissionName.Collect);
        m_currencyToCollect = EnumUtils.ParseEnum<CurrencyType>(m_collectMission.NamePart(1)!);
        m_pieceToBuild = EnumUtils.ParseEnum<PieceType>(FindMission(MissionName.Build).NamePart(1)!);
        Later(SecondsBeforeBarIsLaidOut, LayOutBar);
    }

    /// <summary>Shows the building in small pictures of a board.</summary>
    public virtual void EnablePreviewMode()
    {
    }

    protected virtual void OnToggle(bool isFixed)
    {
    }

    protected override void OnStarted()
    {
        if (GetComponent<FsmObject>() is null)
        {
            Host.Add(new FsmObject { Name = $"{StateToSetOnWin}".Split(':')[0] });
        }
        this.Hear<UpdateResourceValueVirtualEvent>(OnUpdateResourceValueVirtualEvent, ListnerPriority.Low);
        this.Hear<GameOverEvent>(OnUpdateGameOverEvent, ListnerPriority.Low);
        OnToggle(false);
    }

    private Mission FindMission(MissionName kind) =>
        m_def!.Missions.Find(mission => mission.Name?.StartsWith($"{kind}", StringComparison.Ordinal) == true)
        ?? throw new InvalidOperationException($"the building of this level has no goal of the kind {kind}");

    // A panel that was switched on anew lays itself out.
    private void LayOutBar()
    {
        BarPoint.Active = false;
        BarPoint.Active = true;
    }

    private void OnUpdateResourceValueVirtualEvent(UpdateResourceValueVirtualEvent e)
    {
        if (m_isMissionsCompleted || m_collectMission is null || e.Currency != m_currencyToCollect
            || m_collectMission.GetStatus() != MissionStatus.Success)
        {
            return;
        }
        EventDispatcher.Instance.Raise(new ResetDragSourcesEvent { IsShakeAllowed = false });
        m_isMissionsCompleted = true;
        IDisposable repair = this.HoldInput();
        SpinEffect2 spin = MakeSpin();
        Later(1, () => spin.Run(onStartCallbackExplosion: () =>
        {
            repair.Dispose();
            ShowRepaired();
        }));
    }

    private SpinEffect2 MakeSpin()
    {
        SceneObject made = ResourcesManager.Instance.Load<SceneObject>("Map/UI/SpinEffect2")!.Copy(Pivot);
        made.Add(new Canvas { Mode = CanvasMode.World, Order = OrderOfIcons });
        SpinEffect2 spin = made.GetComponent<SpinEffect2>()!;
        spin.SoundOnStart = SoundOnSpinStart;
        spin.SoundOnComplete = SoundOnSpinComplete;
        spin.UpdateSorting(Layers.Default, 1);
        spin.Items = [.. Enumerable.Repeat(m_currencyToCollect, IconsOfSpin)];
        spin.OrbitHeight = OrbitOfSpin;
        return spin;
    }

    private void ShowRepaired()
    {
        if (!this.Exists())
        {
            return;
        }
        Fixed?.Active = true;
        Broken?.Active = false;
        OnToggle(true);
        LayOutBar();
        EventDispatcher.Instance.Raise(new PieceBuildedEvent(m_pieceToBuild, null, Pivot.Position, 0));
        GameManager.Instance.MissionController.GetCurrentBuildMission()?.CurrentValue = 1;

        // Nothing flies to these goals: they show at once that they are met, or a won level would wait for them.
        EventDispatcher.Instance.Raise(new HighlightLevelTargetEvent());
        if (HideBarOnCompleted)
        {
            BarPoint.Active = false;
        }
    }

    private void OnUpdateGameOverEvent(GameOverEvent e)
    {
        if (e.Result == GameOverResult.Success)
        {
            UpdateStateForFsm();
        }
    }

    /// <summary>The building's story goes on to where this win leads.</summary>
    public void UpdateStateForFsm()
    {
        GameManager course = GameManager.Instance;
        if (StateToSetOnWin != FsmState.None && course.CurrentLevel is { } level && !LevelsController.Instance.IsStageCompleted(level.Id, course.CurrentStage)
            && GetComponent<FsmObject>() is { } story)
        {
            FsmController.Instance.SetStateForObject(story, StateToSetOnWin);
        }
    }
}
