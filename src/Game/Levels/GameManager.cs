using Config;

namespace TavinWendle;

/// <summary>The course of one level: which it is, its goals, its board, and what the player has done in it.</summary>
public partial class GameManager
{
    private readonly List<CurrencyType> m_usedBoosters = [];
    private GameOverResult m_result;
    private int m_locks;

    public GameManager()
    {
        LeakWatcher.Watch(this);
        CurrentStats.SetValue(LevelStatsFields.SCORE, 0, false);
        Subscribe();
        if (ScenesManager.Instance.CurrentScene == Scenes.Game)
        {
            ReadLevelFromScene();
        }
    }

    public static GameManager Instance => RunningGame.Single<GameManager>();

    /// <summary>Counts of the level under the names of <see cref="LevelStatsFields"/>.</summary>
    public Container CurrentStats { get; } = new();

    public MissionController MissionController { get; } = new(new MissionBehaviourBuilder());

    /// <summary>The goals of things on the board.</summary>
    public MissionController GameBoardMissionController { get; } = new(new GameBoardMissionBehaviourBuilder());

    public LevelData? CurrentLevel { get; set; }
    public int CurrentStage { get; set; }

    /// <summary>Moves made. Putting down a floating piece is none.</summary>
    public int Moves { get; private set; }
    public bool IsShopOpened { get; set; }

    /// <summary>Won or lost, and nothing was bought to go on.</summary>
    public bool IsOver => m_result != GameOverResult.Unknown;
    public GameBoard GameBoard { get; set; } = null!;

    /// <summary>There is none while the rules run alone.</summary>
    public GameBoardRenderer GameBoardRenderer { get; set; } = null!;
    public GameBoardBuilding? GameBoardBuilding { get; set; }
    public bool IsAbandonLevel { get; set; }
    public bool IsRestartLevel { get; set; }

    /// <summary>The stage was won before.</summary>
    public bool IsReplay { get; set; }

    /// <summary>The first level of all, which nobody leaves before he has won it.</summary>
    public bool IsVeryFirst => this is { CurrentLevel.Id: "1", CurrentStage: 1, IsReplay: false };
    public int ExtraMovesPurchasesCount { get; set; }
    public bool IsUsedAnyBoosters => m_usedBoosters.Count > 0;
    public TutorialController? TutorialController => GameBoard.OrNone()?.GetComponent<TutorialController>();

    /// <summary>The next level begins a new course.</summary>
    public static void Reset()
    {
        if (RunningGame.HasSingle<GameManager>())
        {
            Instance.Destroy();
            RunningGame.ForgetSingle<GameManager>();
        }
    }

    public void LockTouch()
    {
        m_locks++;
        InputController.Instance.ToggleInput(false, this);
    }

    public void SetUsedBooster(CurrencyType type)
    {
        if (!IsUsedBooster(type))
        {
            m_usedBoosters.Add(type);
        }
    }

    public bool IsUsedBooster(CurrencyType type) => m_usedBoosters.Contains(type);
}
