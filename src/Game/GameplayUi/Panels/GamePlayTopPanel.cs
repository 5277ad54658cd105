/*
 * Fills the panel above the board with widgets for the level's goals and adjusts its widths. Init
 * turns each mission into a view and then sizes the panel. CreateMissionView chooses by the kind
 * of goal: some switch on what is already there, others copy a template, remember it by kind and
 * register it with the board's renderer. The number of widgets in the row decides on the
 * delimiters and on the room for the coins. The GameManager needs its missions, board and renderer
 * before Init is called.
 */
using Tarnwick.Core;

namespace TavinWendle;

/// <summary>The panel above the board: the moves, one widget for each goal, and the coins.</summary>
public partial class GamePlayTopPanel : Component
{
    /// <summary>
    /// Keyed by kind, so KillMissionView can find a widget again. The energy view is in here too,
    /// though it is not in the row; the moves and the chests are not.
    /// </summary>
    private readonly Dictionary<MissionName, SceneObject> m_missionsViews = [];
    /// <summary>
    /// Counts what was put into the row, the chests included. The moves and the energy stand
    /// elsewhere and do not count.
    /// </summary>
    private int m_missionsOnPanelCount;

    [Required, Doc("The row into which the widgets of the goals are put.")]
    public SceneObject HostForMission { get; set; } = null!;

    [Required, Doc("The widget of the moves.")]
    public SceneObject TargetMovesLimit { get; set; } = null!;

    [Doc("Keeps the goals in the middle where the sheriff's fuse counts the moves.")]
    public SceneObject? Counterweight { get; set; }

    [Doc("Catches what falls; off while the coins of a win rain.")]
    public SceneObject? Collider { get; set; }

    [Required, Doc("Its width decides on that of the panel.")]
    public UiRect PanelParent { get; set; } = null!;

    [Required, Doc("Holds everything.")]
    public UiRect PanelWithItems { get; set; } = null!;

    [Doc("Stands left of a single goal.")]
    public SceneObject? DelimiterLeft { get; set; }

    [Doc("Stands right of a single goal.")]
    public SceneObject? DelimiterRight { get; set; }

    [Doc("The panel is never narrower.")]
    public float MinPanelW { get; set; }

    [Doc("The panel is never wider.")]
    public float MaxPanelW { get; set; } = 640;

    [Doc("Added to the width of the parent.")]
    public float PannelPadding { get; set; }

    [Required, Doc("The place of the coins.")]
    public LayoutItem CoinLayout { get; set; } = null!;

    [Doc("Its width beside several goals.")]
    public float MinCoinW { get; set; }

    [Doc("Its width beside a single goal.")]
    public float MaxCoinW { get; set; }

    private static MissionController Missions => GameManager.Instance.MissionController;

    public void Init()
    {
        CreateMissionsViews(null);
        UpdatePanelWidth();
    }

    /// <summary>Makes a widget for each goal, the score first. Without a list, for all goals of the level.</summary>
    public void CreateMissionsViews(List<Mission>? missions)
    {
        // Copied into a new list, because the score is moved below and the list that was passed in
        // must keep its order.
        missions = [.. missions ?? Missions.GetAllMissionsWithFilter(null)];
        // Taken out and put in front: collect, score becomes score, collect. If a given list lacks
        // the score, Remove does nothing and the score is added all the same.
        if (Missions.GetCurrentScoreMission() is { } score)
        {
            missions.Remove(score);
            missions.Insert(0, score);
        }
        missions.ForEach(CreateMissionView);
    }

    /// <summary>The goals of an event level.</summary>
    public TargetUiObjectChests CreateChests()
    {
        SceneObject chests = ResourcesManager.Instance.Load<SceneObject>("Missions/TargetChests")!.Copy(HostForMission);
        chests.Active = true;
        // Chests take up room like any widget, so they are counted and the row is fitted again.
        // They are not entered by kind, so KillMissionView cannot remove them.
        m_missionsOnPanelCount++;
        FitToGoals();
        return chests.GetComponent<TargetUiObjectChests>()!;
    }

    public void KillMissionView(MissionName kind)
    {
        // Looks up and forgets the widget in one step, so a second call, or a kind that has no
        // widget, does nothing.
        if (m_missionsViews.Remove(kind, out SceneObject? view))
        {
            view.Destroy();
        }
    }

    /// <summary>The template that shows a kind of goal above the board; nothing for those that are shown elsewhere.</summary>
    internal static string? CardOf(MissionName kind) => kind switch
    {
        MissionName.None or MissionName.MovesLimit or MissionName.Collect or MissionName.Destroy or MissionName.InfiniteGameEnergy or MissionName.SpecialEvent => null,
        MissionName.Build => "Missions/TargetPiecePrefab",
        _ => $"Missions/Target{kind}Prefab",
    };

    /// <summary>What a building beside the board waits for hangs over the building.</summary>
    internal static bool IsShownByBuilding(Mission mission) =>
        mission.MissionType == MissionName.Collect && GameManager.Instance.GameBoard?.Level.LevelConfig.GameBoardBuildingDef is not null;

    protected override void OnCreated() =>
        this.Hear<WinSceneCoinsEmmitStartEvent>(OnWinSceneCoinsEmmitStart);

    private void CreateMissionView(Mission mission)
    {
        switch (mission.MissionType)
        {
            case MissionName.MovesLimit:
                // This widget is already in the panel, so it is only switched on or off; nothing
                // is copied or counted.
                TargetMovesLimit.Active = mission.TargetAction != MissionTargetAction.None;
                // Shown only on boards that have a sheriff.
                Counterweight?.Active = GameManager.Instance.GameBoard.CellsKiller is not null;
                break;
            case MissionName.InfiniteGameEnergy:
                AddEnergyView(mission);
                break;
            case MissionName.Collect:
                // Where a building shows the goal, no widget is made here.
                if (!IsShownByBuilding(mission))
                {
                    AddItemToMissionHost("Missions/TargetCollectPrefab", mission);
                }
                break;
            default:
                // A kind without a card may pass only if its mission is tagged as hidden.
                // Otherwise this throws, so a new kind of goal cannot go missing unnoticed: it
                // needs a card, a case above or the tag.
                if (CardOf(mission.MissionType) is { } card)
                {
                    AddItemToMissionHost(card, mission);
                }
                else if (!mission.IsHasTag(MissionTag.Hide))
                {
                    throw new ArgumentOutOfRangeException(nameof(mission), mission.Name, "there is no widget for this goal");
                }
                break;
        }
    }

    private void AddItemToMissionHost(string template, Mission mission)
    {
        SceneObject widget = ResourcesManager.Instance.Load<SceneObject>(template)!.Copy(HostForMission);
        // Given before the widget is switched on, so it already knows its goal when it becomes
        // active. Templates without this component are put in as they are.
        widget.GetComponent<TargetUIObject>()?.SetCurrentMission(mission);
        widget.Active = true;
        m_missionsViews[mission.MissionType] = widget;
        m_missionsOnPanelCount++;
        FitToGoals();
        Register(widget, mission);
    }

    /// <summary>
    /// Hangs on the panel itself at a fixed place instead of in the row. It is therefore left out
    /// of the count and changes neither the delimiters nor the width of the coins.
    /// </summary>
    private void AddEnergyView(Mission mission)
    {
        SceneObject view = ResourcesManager.Instance.Load<SceneObject>("Missions/TargetInfiniteGameEnergyPrefab")!.Copy(Host);
        view.Active = true;
        view.Rect!.AnchoredPosition = new Vector2(36.6f, -36.6f);
        (view.Scale, view.Rotation) = (Vector3.One, Vector3.Zero);
        m_missionsViews[mission.MissionType] = view;
        Register(view, mission);
    }

    private static void Register(SceneObject widget, Mission mission)
    {
        // Searches switched-off children as well. A widget without a MissionView is simply not
        // registered.
        if (widget.Find<MissionView>(inactive: true) is { } view)
        {
            GameManager.Instance.GameBoardRenderer.MissionsGameBoardRenderer.RegisterMissionView(mission, view);
        }
    }

    private void FitToGoals()
    {
        // None or one widget keeps both delimiters and gives the coins MaxCoinW; from the second
        // on the delimiters go and the coins shrink to MinCoinW.
        bool isCrowded = m_missionsOnPanelCount > 1;
        DelimiterLeft?.Active = !isCrowded;
        DelimiterRight?.Active = !isCrowded;
        CoinLayout.Preferred = CoinLayout.Preferred with { X = isCrowded ? MinCoinW : MaxCoinW };
    }

    private void UpdatePanelWidth()
    {
        // With a parent of 700, no padding and the preset maximum of 640, the panel becomes 640
        // wide. MinPanelW must not exceed MaxPanelW, or Clamp throws.
        float width = Math.Clamp(PanelParent.FullSize.X + PannelPadding, MinPanelW, MaxPanelW);
        PanelWithItems.FullSize = PanelWithItems.FullSize with { X = width };
        // Needed here too, since a level that puts no widget into the row has not been fitted yet.
        FitToGoals();
    }

    private void OnWinSceneCoinsEmmitStart(WinSceneCoinsEmmitStartEvent e) => Collider?.Active = false;
}
