using System.Reflection;

namespace TavinWendle.Tests.Map;

/// <summary>
/// A map on a player's disk, from which another game can start at any moment, as if this one had been ended by force. All
/// its stories have come to their end.
/// </summary>
internal sealed class TestMap : IDisposable
{
    private static readonly string? s_pictures = Environment.GetEnvironmentVariable("TAVIN_PICTURES");

    private readonly TestInstallation m_disk;
    private readonly SoftwareDisplay m_display = new() { IsAsleep = true };

    private readonly Scenes m_map;
    private readonly string m_telling;

    public TestMap(TestInstallation? disk = null, Scenes map = Scenes.MapEngland, string telling = "")
    {
        (m_map, m_telling) = (map, telling);
        m_disk = disk ?? new TestInstallation();
        Start();
    }

    public HeadlessGame Game { get; private set; } = null!;

    public static MapController Map => MapController.Instance!;

    public static DialogRebuild? Bubble => Scene.Find<DialogRebuild>();

    /// <summary>The only thing that can be tapped while the first house is explained.</summary>
    public static Button? TaughtHouse =>
        InputController.Instance.InputEnabled && StoryVerbs.IsIn(FsmStateWorld1BuildingsTutorial.WaitForRebuild) ? Scene.Find<World1BuildingsTutorial>()!.TouchBlock.Find<Button>() : null;

    public static int Stones => CurrencyHelper.GetResourceAmount(CurrencyType.SpecialStone);

    /// <summary>What the counter over the map shows.</summary>
    public static string ShownStones => Map.TopPanelController.LblStone!.Value;

    /// <summary>Somebody begins to speak there, or else where the hero stands.</summary>
    public static void Speak(Vector3? place = null)
    {
        MapDialogDefText words = new SceneObject("tree") { Position = place ?? Map.PlayerAvatar.Host.Position }.Add<MapDialogDefText>();
        words.Text = "story.sailor.taken";
        words.Show();
    }

    /// <summary>Books play and win as the board does, and comes back to the map.</summary>
    public void Win(string level, int stage = 1)
    {
        if (stage == 1 && !LevelsController.Instance.GetLevelById(level)!.IsSide)
        {
            Config.UserManager.Instance.SetValue(UMFields.CURRENT_MAP_AVATAR_POSITION(), level);
        }
        List<Price> rewards = LevelsController.Instance.GetActualRewardsForLevel(level, stage) ?? [];
        rewards.ForEach(static reward => CurrencyHelper.AddResource(reward.Currency, reward.Amount, "test", true));
        LevelsController.Instance.SetStageCompleted(level, stage, 0);
        if (rewards.Count > 0)
        {
            Config.UserManager.Instance.SetValue(UMFields.PENDING_CLAIM_LEVEL, $"{level}@{stage}");
            Config.UserManager.Instance.SetValue(UMFields.PENDING_CLAIM_REWARD, ListPriceJsonHelper.Serialize(rewards));
        }
        Config.UserManager.ForceSave();
        Open(new()
        {
            [GlobalParams.ReturnToMapDef] = new ReturnToMapDef { LevelId = level, Stage = stage, IsCompleted = true, Rewards = rewards },
        });
    }

    /// <summary>Leaves the map for a level, and waits until it can be played.</summary>
    public void Play(string level, int stage = 1)
    {
        ScenesManager.Instance.LoadScene(Scenes.Game, new() { [GlobalParams.Level] = level, [GlobalParams.Stage] = $"{stage}" });
        Game.Until(static () => Scene.Find<GameBoard>() is not null && InputController.Instance.InputEnabled);
    }

    /// <summary>What a game finds that starts after this one was ended by force just now.</summary>
    public TestInstallation Disk() => m_disk.Copy();

    /// <summary>Opens the map and waits until the loading screen is gone.</summary>
    public void Open(Dictionary<GlobalParams, object>? parameters = null)
    {
        ScenesManager.Instance.SceneParams = parameters;
        MapShortcut.Open(m_map, m_telling);
        bool isOpen = false;
        EventDispatcher.Instance.AddListener<SceneTransitionEndedEvent>(OnEnded);
        Game.Until(() => isOpen);
        EventDispatcher.Instance.RemoveListener<SceneTransitionEndedEvent>(OnEnded);

        void OnEnded(SceneTransitionEndedEvent e) => isOpen = e.State == SceneTransitionState.Hided;
    }

    public void Click(Component target) => new Mouse(Game).Click(target);

    /// <summary>Takes what a level has paid.</summary>
    public void Claim()
    {
        Game.Until(static () => Bubble is { Def.Mode: DialogRebuildMode.Claim, IsShowAnimationCompleted: true });
        Click(Bubble!.Button);
    }

    /// <summary>Takes what waits, and lets the road come to its end.</summary>
    public void FinishRoad()
    {
        Game.Seconds(1);
        if (Map.IsClaimOpen)
        {
            Claim();
        }
        Game.Seconds(9);
    }

    /// <summary>Drawn only with a folder in TAVIN_PICTURES.</summary>
    public void Picture(string name)
    {
        if (s_pictures is not null)
        {
            m_display.IsAsleep = false;
            Screen.Capture(Path.Combine(s_pictures, $"{name}.png"));
            Game.Frame();
            m_display.IsAsleep = true;
        }
    }

    public void Dispose()
    {
        Game.Dispose();
        m_disk.Dispose();
    }

    private void Start()
    {
        Game = m_disk.Start();
        if (s_pictures is not null)
        {
            Screen.Display = m_display;
        }
        Screen.Resize(576, 1024);
        InstalledPacks.OpenAll(s_pictures is null ? "hd" : "fhd");
        ResourceTables.Load();
        TaskService.Instance.SetManager(TaskManager.CreateAndInit());
        Library.Current.Template("LoadingScreen")!.Copy();
        LetStoriesRest();
        Open();
    }

    private static void LetStoriesRest()
    {
        foreach (Type story in typeof(FsmState).Assembly.GetTypes().Where(static type => type.GetCustomAttribute<FsmStateWorldAttribute>() is not null))
        {
            // After his voyage the hero would stay on board.
            bool isVoyage = story == typeof(FsmStateSailor) || story == typeof(FsmStateSailor1);
            Enum last = isVoyage ? Enum.GetValues(story).Cast<Enum>().First() : Enum.GetValues(story).Cast<Enum>().Last();
            if (FsmController.Instance.GetStateForNotLoadedObject(last) == FsmState.STATE_NONE_STRING)
            {
                FsmController.Instance.SetStateForNotLoadedObject(last);
            }
        }
    }
}
