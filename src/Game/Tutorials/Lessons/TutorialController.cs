namespace TavinWendle;

/// <summary>Begins the lesson of a level when its board stands, and keeps it until the board goes.</summary>
public sealed class TutorialController : Component
{
    private GameBoard? m_gameboard;
    private GameBoardRenderer m_gameboardRenderer = null!;
    private LogicProcessor m_logicProcessor = null!;
    private TutorialGeneric? m_currentTutorial;

    /// <summary>The lessons by the level that begins with them.</summary>
    public static IReadOnlyDictionary<string, Type> Tutorials { get; } = new Dictionary<string, Type>
    {
        ["1"] = typeof(TutorialFirstMatch),
        ["2"] = typeof(TutorialLevitation),
        ["3"] = typeof(TutorialTap),
        ["5"] = typeof(TutorialCrystal),
        ["6"] = typeof(TutorialBuyBooster),
        ["7"] = typeof(TutorialLightning),
        ["9"] = typeof(TutorialStorage2),
        ["12"] = typeof(TutorialCloud),
        ["13"] = typeof(TutorialJohn),
        ["14"] = typeof(TutorialBuilding),
        ["15"] = typeof(TutorialPioneer),
        ["17"] = typeof(TutorialSwarm),
        ["21"] = typeof(TutorialWallBlocker),
        ["23"] = typeof(TutorialUpgradeBooster),
        ["27"] = typeof(TutorialCarousel),
        ["34"] = typeof(TutorialCloneBooster),
        ["w2-7"] = typeof(TutorialBlackKnight),
        ["w2-15"] = typeof(TutorialTimeBomb),
        ["w3-14"] = typeof(TutorialIceBlocker),
        ["w4-12"] = typeof(TutorialSwamp),
        ["w5-2"] = typeof(TutorialChains),
        ["w5-10"] = typeof(TutorialSprout),
        ["w7-4"] = typeof(TutorialBlizzard),
    };

    public TutorialGeneric? GetCurrentTutorial() => m_currentTutorial;

    /// <summary>The lesson that the level has, whether or not it runs.</summary>
    public Type? GetTutorialForLevel() =>
        GameManager.Instance.CurrentLevel is { } level ? Tutorials.GetValueOrDefault(level.Id) : null;

    /// <summary>
    /// The lesson with which the level begins this time. Only its first stage has the board for it, and once that is won it isn't
    /// taught again.
    /// </summary>
    public Type? GetLessonToGive() => GameManager.Instance is { CurrentStage: 1, IsReplay: false } ? GetTutorialForLevel() : null;

    /// <summary>Nothing is sold while a lesson goes on.</summary>
    public bool IsLockShop()
    {
        if (GameManager.Instance.CurrentStage > 1 || m_currentTutorial is not { } lesson)
        {
            return false;
        }
        return IsCheckSpecialSituation(out bool value) ? value : lesson.IsWorks;
    }

    /// <summary>The lesson on buying decides by itself when the shop is closed.</summary>
    public bool IsCheckSpecialSituation(out bool value)
    {
        value = m_currentTutorial is TutorialBuyBooster { IsActive: true };
        return m_currentTutorial is TutorialBuyBooster;
    }

    /// <summary>Explains the storage, unless the level had a lesson of its own.</summary>
    public void RunStorageTutorial(bool shortVersion)
    {
        if (m_gameboard is null)
        {
            FindBoard();
        }
        if (m_currentTutorial is not null)
        {
            return;
        }
        if (ScenesManager.Instance.GetCurrentMapScene() == Scenes.MapEngland)
        {
            Begin(new TutorialStorage(shortVersion, m_gameboard!, m_gameboardRenderer, m_logicProcessor));
        }
        else
        {
            Config.UserManager.Instance.SetValue(UMFields.TUTORIAL_STORAGE_STATE, 1);
        }
    }

    protected override void OnStarted() => this.Hear<TutorialInitEvent>(OnSpawnPiecesAnimationEnd);

    protected override void OnDestroyed()
    {
        m_currentTutorial?.CutShort();
        m_currentTutorial = null;
    }

    private void OnSpawnPiecesAnimationEnd(TutorialInitEvent e) => Init();

    private void Init()
    {
        FindBoard();
        ActivateTutorial();
    }

    private void FindBoard()
    {
        m_gameboard = GetComponent<GameBoard>()!;
        m_gameboardRenderer = GetComponent<GameBoardRenderer>()!;
        m_logicProcessor = m_gameboard.LogicProcessor;
    }

    private void ActivateTutorial()
    {
        if (GetLessonToGive() is { } lesson)
        {
            Begin((TutorialGeneric)Activator.CreateInstance(lesson, m_gameboard, m_gameboardRenderer, m_logicProcessor)!);
        }
    }

    private void Begin(TutorialGeneric lesson)
    {
        m_currentTutorial = lesson;
        Host.Add<ClosedCells>().Lesson = lesson;
    }
}
