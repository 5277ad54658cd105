/*
 * Answers whatever the game puts before the player, with one overload of Answer each for device
 * panels, windows and bubbles, and HearOut for speakers. Act and AnswerInLevel bring the windows,
 * GoOn the open bubble. The choice comes from the temper and from Meet, which counts earlier
 * meetings, so the same question can get another answer next time. True tells PlayUntil that
 * something was done and renews its patience; false lets a frame pass before the next try.
 */
namespace TavinWendle.Journey;

// What he says to windows, speakers and bubbles.
public sealed partial class Traveller
{
    /// <summary>
    /// One count per key for as long as the traveller lives: a panel's type, a window's type and
    /// title, or a bubble's owner and words.
    /// </summary>
    private readonly Dictionary<string, int> m_met = [];
    private string m_lastWords = "";
    private int m_timesHeard;
    private bool m_hasRefused;

    private static bool CanPay(DialogRebuild bubble) =>
        bubble.Def.Mode == DialogRebuildMode.Claim || CurrencyHelper.TryPay(bubble.Def.Prieces, false, true, null).Has(PaymentResult.Success);

    private bool Answer(DevicePanel panel)
    {
        Pause();
        if (panel is StorePanel)
        {
            // Nothing that he has not earned.
            PressBack();
            return true;
        }
        List<Button> buttons = ButtonsOf(panel.Host);
        // Each meeting moves on by one button: with three buttons he presses 0, 1, 2 and then 0
        // again. The check of Count comes first, since a remainder by zero would throw.
        return buttons.Count > 0 && Press(buttons[Meet(panel.GetType().Name) % buttons.Count]);
    }

    private bool Answer(DialogBase dialog)
    {
        // While the first house is taught, only its button takes taps, so it goes before any
        // window, even one that is not yet fully displayed.
        if (TaughtHouse is { } house && CanReach(house))
        {
            return Press(house);
        }
        if (dialog.CurrentDialogState != DialogState.Displayed || (m_temper.OnlyPlays && dialog is PassingDialog))
        {
            return false;
        }
        if (dialog is TextBober speaker)
        {
            return speaker.AllowClose && HearOut(speaker);
        }
        Pause();
        // Wary says no at the first meeting of a title and falls through to the answers below; at
        // the second one he presses play.
        if (dialog is DialogLoadLevel start && m_temper.SaysYes(Meet($"{start.Title?.GetComponent<IText>()?.Value}")))
        {
            return Press(Scene.Find("ButtonPlay")!.GetComponent<Button>()!);
        }
        if (dialog is DialogMiniMap list)
        {
            return Travel(list);
        }
        Button? close = (dialog as DialogGeneric2)?.GetCloseButton();
        List<Button> others = ButtonsOf(dialog.Host);
        // The cross goes to index 0, because Choose and the refusals below take 0 as closing.
        List<Button> answers = close is not null && others.Remove(close) ? [close, .. others] : others;
        if (answers.Count == 0)
        {
            return false;
        }
        // The title is part of the key, so windows of one type are counted apart. Of three answers
        // Wary takes 0, 1, 2 in turn, the others 2, 0, 1. Meet counts only when the temper
        // chooses, not for leaving, coins or help.
        string name = $"{dialog.GetType().Name} {(dialog as DialogGeneric2)?.Title?.GetComponent<IText>()?.Value}";
        // He buys nothing with money that he has not earned.
        int choice = IsAboutLeaving(dialog) || dialog is DialogShop { DialogType: ShopType.Coin } ? 0 : IsAboutHelp(dialog) ? (WantsHelp(dialog) ? FindYes(answers) : 0) : m_temper.Choose(answers.Count, Meet(name));
        Tell($"{name}: {choice + 1} of {answers.Count}, {answers[choice].Host.Name}");
        return Press(answers[choice]);
    }

    private bool Answer(DialogRebuild bubble)
    {
        if (!bubble.IsShowAnimationCompleted || !Rests(bubble))
        {
            return false;
        }
        Listen(bubble.Title.Value);
        LookAtWords(bubble);
        bool isQuestion = bubble.Def.Mode is DialogRebuildMode.Rebuild or DialogRebuildMode.Create;
        int met = isQuestion ? Meet($"{bubble.Def.Owner?.Name} {bubble.Title.Value}") : 0;
        bool says = !isQuestion || (CanPay(bubble) && m_temper.SaysYes(met));
        // LookAround reads this: after a no the view may stay elsewhere, and the hero's face is
        // not missed.
        m_hasRefused = !says;
        Tell($"{bubble.Def.Mode} \"{bubble.Title.Value.ReplaceLineEndings(" ")}\": {(says ? "yes" : "no")}");
        if (says && bubble.Button.Host.IsActive)
        {
            return Press(bubble.Button);
        }
        // Without an active button a yes is a tap on the words, and a no is a tap on the map
        // beside the bubble.
        if ((says ? FindPlaceOn(bubble.Title, bubble) : null) is { } words)
        {
            m_mouse.Click(words);
        }
        else
        {
            if (says && m_temper.SecondsToRead > 0)
            {
                Remark($"nobody can read \"{bubble.Title.Value.ReplaceLineEndings(" ")}\"");
            }
            m_mouse.Click(FindPlaceOn(null, bubble) ?? Screen.Size / 2);
        }
        Pause();
        return true;
    }

    /// <summary>Where a tap meets these words, or the map beside the bubble, and nothing that lies above.</summary>
    private static Vector2? FindPlaceOn(Text? words, DialogRebuild bubble)
    {
        const int Steps = 12;
        Rect view = new(0, 0, Screen.Size.X, Screen.Size.Y);
        Rect board = PixelsOf(bubble.Back?.Rect ?? bubble.Title.Rect);
        Rect area = words is null ? view : PixelsOf(words.Rect);
        // Columns go from the middle outwards: 6, 5, 7, 4, 8 and on to 1 and 11. Steps 0 and 12
        // are left out, as they lie on the edge.
        foreach (int across in Enumerable.Range(1, Steps - 1).OrderBy(static step => Math.Abs(step - (Steps / 2))))
        {
            for (int up = 1; up < Steps; up++)
            {
                // In an area that begins at 100 and is 240 wide, step 6 of 12 gives 100 + 240 * 6
                // / 12 = 220.
                Vector2 place = new Vector2(area.X, area.Y) + (area.Size * new Vector2(across, up) / Steps);
                // While it is open, the bubble hears taps anywhere on the map.
                if (view.Contains(place) && (words is not null || !board.Contains(place)) && Pointing.At(place)?.Host is var hit
                    && (hit is null || hit.FindParent<DialogRebuild>() == bubble))
                {
                    return place;
                }
            }
        }
        return null;
    }

    private static Rect PixelsOf(UiRect thing)
    {
        Corners corners = thing.WorldCorners();
        return Rect.Between(Camera.Main.ToScreen(corners.BottomLeft), Camera.Main.ToScreen(corners.TopRight));
    }

    /// <summary>The list of lands: on to the farthest one, which may lie further up or down.</summary>
    private bool Travel(DialogMiniMap list)
    {
        if (list.Host.FindAll<MiniMapItem>().LastOrDefault(static one => one.Button.IsActive) is not { } next)
        {
            return false;
        }
        Tell($"the list of lands: to {next.MapName.Value}");
        if (Press(next.Button.GetComponent<Button>() ?? next.Button.Find<Button>()!))
        {
            return true;
        }
        // The item can't be pressed where it is, so the wheel turns by 1 or -1 towards its side of
        // the list, and the next pass tries again.
        m_mouse.TurnWheel(Screen.Size / 2, MathF.Sign(next.Host.Position.Y - list.Host.Position.Y));
        Pause();
        return true;
    }

    /// <summary>He didn't mean to.</summary>
    private bool IsAboutLeaving(DialogBase dialog) => dialog is DialogExit || (dialog is DialogLevelFailed && !GameManager.Instance.IsOver && !m_hasGivenUp);

    /// <summary>The button that says so, or else the first after the cross.</summary>
    private static int FindYes(List<Button> answers)
    {
        int yes = answers.FindIndex(static one => one.Host.FindAll<Text>().Any(static text => text.Value == Translation.Translate("common.btn.ok")));
        // Without such a button it is index 1, or 0 if there is only one answer. The caller has
        // made sure that the list isn't empty.
        return yes >= 0 ? yes : Math.Min(1, answers.Count - 1);
    }

    private bool HearOut(TextBober speaker)
    {
        Listen(speaker.TextBubble.Value);
        Tell($"hears \"{speaker.TextBubble.Value.ReplaceLineEndings(" ")}\"");
        m_mouse.Click(speaker.Buble);
        Pause();
        return true;
    }

    /// <summary>Nobody listens to the same words for ever.</summary>
    private void Listen(string words)
    {
        const int LongestSpeech = 20;
        // The first hearing counts as 0, so the 21st in a row throws; other words in between start
        // the count again.
        m_timesHeard = words == m_lastWords ? m_timesHeard + 1 : 0;
        m_lastWords = words;
        StuckException.Unless(m_timesHeard < LongestSpeech, $"\"{words}\" never ends");
    }

    /// <summary>How often he has met this before.</summary>
    private int Meet(string what)
    {
        int before = m_met.GetValueOrDefault(what);
        m_met[what] = before + 1;
        return before;
    }
}
