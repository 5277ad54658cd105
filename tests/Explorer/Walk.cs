using System.Globalization;

namespace TavinWendle.Exploration;

/// <summary>One game, and somebody in it who can't sit still. He does one step after the other, each told in a line.</summary>
internal sealed class Walk : IDisposable
{
    private const double LongestWay = 900;
    private const double SecondsToLand = 3;
    private const double LongestHurry = 1;

    private readonly int m_number;
    private readonly string m_folder;
    private readonly Action<string> m_tell;
    private Traveller m_traveller = null!;
    private Mouse m_mouse = null!;
    private FickleNetwork? m_network;
    private bool m_wantsEnd;
    private LastMoments m_moments = null!;

    public Walk(int number, string folder, Action<string> tell)
    {
        (m_number, m_tell) = (number, tell);
        m_folder = Path.Combine(folder, $"{number}");
        if (Directory.Exists(m_folder))
        {
            Directory.Delete(m_folder, recursive: true);
        }
        Directory.CreateDirectory(m_folder);
        Begin(new DateTime(2026, 12, 23, 9, 0, 0, DateTimeKind.Utc));
        // Everybody was asked before his first level.
        Preferences.SetBool("Publisher/Consent", true);
    }

    /// <summary>All that can be pressed: buttons, and things on the board. Those of one name are numbered.</summary>
    public static IReadOnlyDictionary<string, Component> Targets
    {
        get
        {
            // The dark beside a window closes it, as the Esc key does.
            IEnumerable<Component> controls = Scene.FindAll<Control>().Where(static one => one.CanBeUsed && Traveller.CanReach(one) && one.Host.Parent?.Name != "ShadowDialog(Clone)");
            IEnumerable<Component> areas = Scene.FindAll<TouchArea>().Where(static one =>
                Mouse.IsInView(one.Host.Position) && Mouse.Find(one.Host.Position) is null && TouchArea.At(one.Host.Position.AsVector2()) == one);
            return controls.Concat(areas).GroupBy(static one => one.Host.Path).SelectMany(static same => same.Index())
                .ToDictionary(static one => $"{one.Item.Host.Path}#{one.Index}", static one => one.Item);
        }
    }

    private HeadlessGame Game => m_traveller.Game;

    public bool CanMove => Traveller.IsOnBoard
        && (LessonByMouse.IsOn ? InputController.Instance.InputEnabled && Traveller.Dialog is null or { CurrentDialogState: DialogState.Displayed } : new LevelByMouse(Game).CanMove);

    /// <summary>A lesson comes in a level's first moves, which are never its last ones.</summary>
    public bool CanEnd => CanMove && !LessonByMouse.IsOn && !new LevelByMouse(Game).IsFloating;

    /// <summary>Answers what went wrong.</summary>
    public string? Do(string step)
    {
        string? fault = null;
        try
        {
            string[] words = step.Split(' ', 2);
            Do(words[0], words.ElementAtOrDefault(1) ?? "");
            if (m_wantsEnd)
            {
                Restart(isForced: false);
            }
            m_traveller.Errors.AddRange(Game.TakeErrors());
            fault = m_traveller.Errors.Count > 0 ? $"{m_traveller.Errors[0]}".ReplaceLineEndings(" ") : null;
        }
        catch (Exception error)
        {
            fault = error is StuckException or TimeoutException ? $"{Traveller.Place}: {error.Message}" : $"{error}".ReplaceLineEndings(" ");
            m_tell(m_traveller.Report());
            m_traveller.Picture(Path.Combine(m_folder, "stuck.png"));
        }
        m_tell($"{Clock.RealTime:0.0} {step}   -> {Traveller.Place} {fault}");
        return fault;
    }

    public void Dispose() => m_traveller.Dispose();

    private void Do(string verb, string rest)
    {
        switch (verb)
        {
            case "reach":
                LevelShortcut.OpenMapAfterStart(rest);
                Game.Until(static () => !Traveller.IsOnMap);
                PlayUntil(static () => Traveller.IsOnQuietMap);
                // What he has been given there still flies.
                Game.Seconds(SecondsToLand);
                break;
            case "own":
                string[] words = rest.Split(' ');
                // Those of the first hours would last for ever.
                LifeController.Instance.StopInifiniteLives();
                CheatSheetController.UpdateResourceCount(Enum.Parse<CurrencyType>(words[0]), (int)Number(words[1]));
                m_moments.ForgetHearts();
                break;
            case "watch":
                // So many videos he has seen today.
                for (int left = (int)Number(rest); left > 0; left--)
                {
                    AdViewController.AdUsed();
                }
                break;
            case "hand" when Habit.Find(rest) is { } habit:
                PlayerHand.Habit = habit;
                break;
            case "strain":
                Game.Strain = rest == "0" ? null : new Random((int)Number(rest));
                break;
            case "weather":
                m_network!.Change(Enum.Parse<Weather>(rest));
                break;
            case "size":
                Screen.Resize((int)Two(rest).X, (int)Two(rest).Y);
                break;
            case "wait":
                Game.Seconds(Number(rest));
                break;
            case "hurry":
                // He presses whatever comes into view, in that very moment.
                HashSet<string> known = [.. Targets.Keys];
                double end = Clock.RealTime + LongestHurry;
                do
                {
                    Game.Frame();
                }
                while (Clock.RealTime < end && known.IsSupersetOf(Targets.Keys));
                break;
            case "sleep":
                // The machine sleeps, or the window is minimised.
                Game.Run.Pause(true);
                Clock.Set(Clock.UtcNow.AddSeconds(Number(rest)));
                Game.Run.Pause(false);
                break;
            case "clock":
                // Somebody sets it, on or back.
                Clock.Set(Clock.UtcNow.AddSeconds(Number(rest)));
                break;
            case "language":
                Localizator.Instance.LoadNextLanguage();
                break;
            case "press" when Targets.GetValueOrDefault(rest) is { } target:
                m_mouse.Click(target);
                break;
            case "tap":
                m_mouse.Click(Screen.Size * Two(rest));
                break;
            case "grab" when Targets.GetValueOrDefault(rest) is { } target:
                m_mouse.Press(Camera.Main.ToScreen(target.Host.Position));
                break;
            case "carry":
                m_mouse.Carry(Screen.Size * Two(rest));
                break;
            case "drop":
                m_mouse.Release();
                break;
            case "blur":
                // Another window comes to the front. Whatever he holds, he hasn't laid it down.
                GameBoard? board = Scene.Find<GameBoard>();
                int? step = board?.CurrentStep;
                RunningGame.Single<InputState>().LetGo();
                Game.Frame();
                StuckException.Unless(Scene.Find<GameBoard>() != board || board?.CurrentStep == step, "a piece was laid because another window came to the front");
                break;
            case "esc":
                m_traveller.PressBack();
                break;
            case "move":
                Move();
                break;
            case "lose" when CanEnd && GameManager.Instance.MissionController.GetCurrentMovesLimitMission() is { } moves:
                moves.CurrentValue = 1;
                Move();
                break;
            // Nobody wins the event's endless field.
            case "win" when CanEnd && LevelsController.Instance.CurrentWorldName != nameof(Scenes.Infinite):
                GameManager.Instance.GameBoard.GameOverWin();
                break;
            case "quit" or "kill":
                Restart(isForced: verb == "kill");
                break;
            case "play":
                PlayUntil(() => CanMove);
                break;
            case "home":
                GoHome();
                break;
        }
    }

    /// <summary>In fine weather and with common sense everybody can play on, and comes home.</summary>
    private void GoHome()
    {
        m_network!.Change(Weather.Fine);
        PlayUntil(() => CanMove || Traveller.IsOnQuietMap);
        if (CanMove)
        {
            int step = Scene.Find<GameBoard>()!.CurrentStep + 2;
            PlayUntil(() => !Traveller.IsOnBoard || Scene.Find<GameBoard>()!.CurrentStep >= step);
            for (int i = 0; i < 8 && Traveller.IsOnBoard && !GameManager.Instance.IsVeryFirst && !GameManager.Instance.IsOver; i++)
            {
                if (Traveller.Dialog is DialogLevelFailed { CurrentDialogState: DialogState.Displayed } question)
                {
                    m_mouse.Click(Traveller.ButtonsOf(question.Host).First(button => button != question.GetCloseButton()));
                }
                else
                {
                    m_traveller.PressBack();
                }
                Game.Seconds(2);
            }
        }
        PlayUntil(static () => Traveller.IsOnQuietMap);
        Game.Seconds(SecondsToLand);
        if (Traveller.IsOnQuietMap)
        {
            StuckException.Unless(Scene.Find<DialogGeneric2>() is null, "a window stays that nobody can close");
            string shown = MapController.Instance!.TopPanelController.GetLabelByType(CurrencyType.Coin)!.Value;
            StuckException.Unless(shown == $"{CurrencyHelper.GetResourceAmount(CurrencyType.Coin)}", $"the map shows {shown} coins, and there are {CurrencyHelper.GetResourceAmount(CurrencyType.Coin)}");
        }
    }

    private void PlayUntil(Func<bool> isReached)
    {
        // On a busy machine every scene takes longer than anybody's patience.
        Game.Strain = null;
        double end = Clock.RealTime + LongestWay;
        m_traveller.PlayUntil(() =>
        {
            StuckException.Unless(Clock.RealTime < end, $"a way takes more than {LongestWay} s");
            return m_wantsEnd || isReached();
        });
    }

    /// <summary>A piece is laid as a lesson shows it, or as any sensible player would.</summary>
    private void Move()
    {
        if (CanMove && LessonByMouse.IsOn)
        {
            new LessonByMouse(Game).Act();
        }
        else if (CanMove)
        {
            new LevelByMouse(Game).Move(new CarefulPlayer());
        }
    }

    private void Begin(DateTime date)
    {
        m_wantsEnd = false;
        m_traveller = new Traveller(m_folder, m_folder, new Vector2(576, 1024), Temper.Keen, m_number % 7, m_tell);
        Clock.Set(date);
        Device.Join(quit: () => m_wantsEnd = true, open: static _ => { });
        Weather weather = m_network?.Weather ?? Weather.Fine;
        m_network = new FickleNetwork(new Random(m_number));
        RunningGame.SetSingle<NetworkUtils>(m_network);
        m_network.Change(weather);
        (m_mouse, m_moments) = (new Mouse(Game), new LastMoments());
        Game.Run.During(FrameStage.Drawing, _ => m_moments.Look());
    }

    /// <summary>Ends the program, by force or as a player does, and starts it again.</summary>
    private void Restart(bool isForced)
    {
        (Random? strain, Habit habit) = (Game.Strain, PlayerHand.Habit);
        if (!isForced)
        {
            Game.Run.Quit();
        }
        DateTime date = Clock.UtcNow;
        LastMoments moments = m_moments;
        moments.Look();
        m_traveller.Dispose();
        Begin(date.AddSeconds(5));
        (Game.Strain, PlayerHand.Habit) = (strain, habit);
        Game.Until(static () => Targets.Count > 0);
        moments.Compare(isForced);
    }

    private static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);

    private static Vector2 Two(string text) => text.Split(' ') is [var x, var y] ? new Vector2(Number(x), Number(y)) : throw new FormatException(text);
}
