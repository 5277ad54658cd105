using TavinWendle.Tests.Tutorials;

namespace TavinWendle.Tests.Map;

/// <summary>Somebody who has just installed the game and has a mouse, and the keys for one number.</summary>
internal sealed class NewPlayer : IDisposable
{
    private const double LongestLevel = 600;
    private const double LongestStory = 200;
    private const double SecondsToLookOn = 4;
    private const double SecondsToListen = 1;
    private const int MostDrags = 20;

    private static readonly string? s_pictures = Environment.GetEnvironmentVariable("TAVIN_PICTURES");

    private readonly TestInstallation m_disk = new();
    private readonly SoftwareDisplay m_display = new() { IsAsleep = true };
    private readonly bool m_isPatient;

    /// <param name="isPatient">Looks on until everything has landed before the next move.</param>
    public NewPlayer(bool isPatient)
    {
        m_isPatient = isPatient;
        Game = m_disk.Start();
        Mouse = new Mouse(Game);
        if (s_pictures is not null)
        {
            Screen.Display = m_display;
        }
        Screen.Resize(576, 1024);
        FirstScene.Open();
    }

    public HeadlessGame Game { get; }

    public Mouse Mouse { get; }

    /// <summary>What he does besides playing, whenever it comes over him.</summary>
    public Action? Interrupt { get; set; }

    /// <summary>The loading screen is gone.</summary>
    public static bool IsCurtainOpen => SceneTransition.Instanse is { Panel.Active: false };

    private static DialogLevelFailed? Loss =>
        DialogsController.Instance.GetLastDialog() is DialogLevelFailed { CurrentDialogState: DialogState.Displayed } loss ? loss : null;

    /// <summary>The shopkeeper sells a way on before the level counts as lost.</summary>
    private static DialogShop? Offer => DialogsController.Instance.GetLastDialog() as DialogShop is { CurrentDialogState: DialogState.Displayed } shop ? shop : null;

    private static string HeroAt => MapController.Instance!.PlayerAvatar.CurrentPosition;

    /// <summary>Tells the age, and plays.</summary>
    public void Begin()
    {
        Game.Until(static () => Scene.Find<QvnAgeGate>() is { AgeGatePanel.Active: true } && IsCurtainOpen);
        QvnAgeGate gate = Scene.Find<QvnAgeGate>()!;
        Game.Seconds(1);
        Keyboard.Type("25");
        Game.Frame();
        Mouse.Click(gate.AgeGateBtn!.GetComponent<Button>()!);
        Game.Until(() => gate.ConnectAndPlayPanel.Active);
        Game.Seconds(1);
        ClickPlay();
    }

    public void ClickPlay() => Mouse.Click(Scene.Find("ButtonPlay")!.GetComponent<Button>()!);

    /// <summary>Drags the map until the pin of the level is in view, and opens the level.</summary>
    public void OpenLevel(int level)
    {
        SceneObject pin = MapController.GetLevelButton($"{level}")!.Pin.Host;
        Vector2 middle = Screen.Size / 2;
        for (int drags = 0; Mouse.Find(pin.Position) != pin; drags++)
        {
            Assert.True(drags < MostDrags, $"the pin of level {level} stays out of reach");
            Mouse.Drag(middle, middle + Vector2.Clamp(middle - Camera.Main.ToScreen(pin.Position), -middle / 2, middle / 2));
            Game.Seconds(1);
        }
        Mouse.Click(pin.Position, pin.Path);
        Game.Until(static () => Scene.Find<DialogLoadLevel>() is { CurrentDialogState: DialogState.Displayed });
        Game.Seconds(1);
        Picture($"level{level}-dialog");
        HearOut();
        ClickPlay();
    }

    /// <summary>Plays to the end: the level leads back to the map, or it is lost and the player is asked how to go on.</summary>
    public GameOverResult Play(int number, IPlayerProgram program)
    {
        Game.Until(static () => MapController.Instance is null && Scene.Find<GameBoard>() is not null && IsCurtainOpen);
        Assert.Equal($"{number}", GameManager.Instance.CurrentLevel!.Id);
        LevelByMouse level = new(Game);
        LessonByMouse lesson = new(Game);
        double start = Clock.RealTime;
        int moves = 0;
        while (ScenesManager.Instance.CurrentScene == Scenes.Game)
        {
            Assert.True(Clock.RealTime - start < LongestLevel, $"level {number} does not end");
            Interrupt?.Invoke();
            if (Offer is { DialogType: ShopType.Crystal } shop)
            {
                // The free crystal of a lesson is taken before the shop is left.
                if (LessonByMouse.IsOn)
                {
                    lesson.Act();
                }
                else
                {
                    Mouse.Click(shop.CloseButton!);
                }
                Game.Seconds(1);
            }
            else if (Offer is { } offer)
            {
                Mouse.Click(offer.CloseButton!);
                Game.Until(static () => Loss is not null);
            }
            if (Loss is not null)
            {
                Picture($"level{number}-lost");
                return GameOverResult.Fail;
            }
            if (IsCurtainOpen && LessonByMouse.IsOn && InputController.Instance.InputEnabled)
            {
                Game.Seconds(SecondsToListen);
                Game.Until(static () => InputController.Instance.InputEnabled);
                lesson.Act();
            }
            else if (IsCurtainOpen && level.CanMove && !(m_isPatient && level.IsAnythingMoving))
            {
                LookOn(level);
                Picture($"level{number}-{++moves}");
                level.Move(program);
            }
            else
            {
                Game.Frame();
            }
        }
        return GameOverResult.Success;
    }

    public void TryAgain() => Mouse.Click(Loss!.Host.FindAll<Button>().Last());

    /// <summary>Takes what the level has paid, hears and helps whoever speaks on the map, until the hero rests at that place.</summary>
    public void WalkOn(int heroAt)
    {
        const double SecondsOfRest = 2.5;
        Game.Until(static () => MapController.Instance is not null && InputController.Instance.InputEnabled && IsCurtainOpen);
        double last = Clock.RealTime;
        int answers = 0;
        for (double start = last; Clock.RealTime - last < SecondsOfRest; Game.Frame())
        {
            Assert.True(Clock.RealTime - start < LongestStory, $"the map finds no rest; the hero is at {HeroAt}, open is {(object?)Scene.Find<DialogRebuild>()?.Title.Value ?? DialogsController.Instance.GetLastDialog()}, input is held by {string.Join(' ', InputController.Instance.InputBlockers)}");
            if (!InputController.Instance.InputEnabled)
            {
                last = Clock.RealTime;
            }
            else if (Scene.Find<DialogRebuild>() is { } bubble)
            {
                last = Clock.RealTime;
                if (bubble.IsShowAnimationCompleted)
                {
                    Picture($"at{heroAt}-{++answers}");
                    Answer(bubble);
                }
            }
            else if (DialogsController.Instance.GetLastDialog() is { } dialog)
            {
                last = Clock.RealTime;
                if (dialog.CurrentDialogState == DialogState.Displayed)
                {
                    Picture($"at{heroAt}-{++answers}");
                    Close(dialog);
                    last = Clock.RealTime;
                }
            }
        }
        Assert.Equal($"{heroAt}", HeroAt);
    }

    public void PressBack()
    {
        RunningGame.Single<InputState>().SetKey(KeyCode.Back, isDown: true);
        Game.Frame();
        RunningGame.Single<InputState>().SetKey(KeyCode.Back, isDown: false);
        Game.Frame();
    }

    public void Resize(Vector2 size)
    {
        Screen.Resize((int)size.X, (int)size.Y);
        Game.Frame();
    }

    public void Dispose()
    {
        Game.Dispose();
        m_disk.Dispose();
    }

    /// <summary>Gives what is asked for, if he has it; a click beside the answer means no. He presses nothing that is still on its way into view.</summary>
    private void Answer(DialogRebuild bubble)
    {
        Game.Seconds(0.1);
        Game.Until(static () => !MapController.Instance!.TouchCameraControl.IsAutoFocus);
        bool canPay = bubble.Def.Mode == DialogRebuildMode.Claim || CurrencyHelper.TryPay(bubble.Def.Prieces, false, true, null).Has(PaymentResult.Success);
        if (bubble.Button.Host.IsActive && canPay)
        {
            Mouse.Click(bubble.Button);
        }
        else if (bubble.Def.Mode == DialogRebuildMode.Hello)
        {
            Mouse.Click(bubble.Title);
        }
        else
        {
            float height = bubble.Back!.Rect!.FullSize.Y;
            Mouse.Click(bubble.Back.Position - new Vector3(0, height, 0), "the map below the bubble");
        }
        Game.Seconds(1);
    }

    private void Close(DialogBase dialog)
    {
        if (dialog is TextBober)
        {
            HearOut();
        }
        else if (TestMap.TaughtHouse is { } house)
        {
            Mouse.Click(house);
        }
        else
        {
            DialogsController.Instance.CloseLastDialogUsingBackKey();
        }
        Game.Seconds(1);
    }

    /// <summary>Clicks on while somebody speaks.</summary>
    private void HearOut()
    {
        while (Scene.Find<TextBober>() is { } speaker)
        {
            if (speaker is { AllowClose: true, CurrentDialogState: DialogState.Displayed })
            {
                Mouse.Click(speaker.Buble);
            }
            Game.Frame();
        }
    }

    private void LookOn(LevelByMouse level)
    {
        if (m_isPatient)
        {
            Game.Seconds(SecondsToLookOn);
            level.CheckPieces();
            LevelByMouse.CheckCounters();
        }
    }

    /// <summary>Drawn only with a folder in TAVIN_PICTURES.</summary>
    private void Picture(string name)
    {
        if (s_pictures is not null)
        {
            m_display.IsAsleep = false;
            Screen.Capture(Path.Combine(s_pictures, $"{name}.png"));
            Game.Frame();
            m_display.IsAsleep = true;
        }
    }
}
