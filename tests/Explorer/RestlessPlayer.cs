using System.Text.RegularExpressions;

namespace TavinWendle.Exploration;

/// <summary>Presses what he sees, most of all what he hasn't pressed yet, and changes his mind in the middle of everything.</summary>
internal sealed partial class RestlessPlayer(int number)
{
    /// <summary>Every so often somebody does nothing else than open the game.</summary>
    private const int WalksForOneOfStarts = 50;
    private const int Starts = 20;

    /// <summary>From this walk on he is rough, too. Those before it do what they have always done.</summary>
    private const int FirstRough = 100_000;

    private readonly Random m_chance = new(number);
    private readonly Dictionary<string, int> m_pressed = [];
    private bool m_hasMoved;

    /// <summary>He loses whatever he plays, and tries again.</summary>
    private bool m_isUnlucky;

    private static string? PlayButton => Walk.Targets.Keys.FirstOrDefault(static path => path.Contains("ButtonPlay", StringComparison.Ordinal));

    /// <param name="hand">His usual one, if it is nothing.</param>
    public WalkRecord Explore(string folder, Habit? hand)
    {
        List<string> steps = [];
        string? fault = null;
        using Walk walk = new(number, folder, static _ => { });
        IEnumerable<string> way = number % WalksForOneOfStarts == 0 ? StartAgainAndAgain(walk) : Stroll(walk);
        way = hand is null ? way : way.Prepend($"hand {hand.Name}");
        // What he does next depends on where the last step has led him.
        foreach (string step in way.TakeWhile(_ => fault is null))
        {
            steps.Add(step);
            fault = walk.Do(step);
        }
        return new WalkRecord(number, steps, fault);
    }

    /// <summary>He presses PLAY before the game is quite ready, and then the first thing that he sees.</summary>
    private IEnumerable<string> StartAgainAndAgain(Walk walk)
    {
        yield return $"reach {AnyLevel()}";
        for (int i = 0; i < Starts; i++)
        {
            yield return Any("kill", "quit");
            yield return "hurry";
            yield return FormattableString.Invariant($"wait {m_chance.NextDouble() / 2:0.##}");
            yield return $"press {PlayButton}";
            yield return "hurry";
            yield return Choose(walk);
            yield return "wait 1";
            yield return "home";
        }
    }

    private IEnumerable<string> Stroll(Walk walk)
    {
        string[] levels = [AnyLevel(), AnyLevel(), AnyLevel()];
        foreach (string level in levels)
        {
            m_isUnlucky = m_chance.Next(3) == 0;
            yield return $"reach {level}";
            yield return AnySize();
            yield return $"own Life {(m_isUnlucky ? 1 : m_chance.Next(4))}";
            yield return $"own Coin {Any(0, 45, 70, 3000)}";
            yield return $"watch {Any(0, AdViewController.MAX)}";
            if (m_chance.Next(4) > 0)
            {
                yield return "play";
            }
            foreach (string step in Wander(walk, m_chance.Next(8, 30), isHasty: m_chance.Next(3) == 0))
            {
                yield return step;
            }
            if (m_chance.Next(2) == 0)
            {
                yield return "wait 2";
                yield return Any("kill", "quit");
                foreach (string step in Wander(walk, m_chance.Next(10), isHasty: true))
                {
                    yield return step;
                }
            }
        }
    }

    /// <summary>Does this and that, and comes home.</summary>
    private IEnumerable<string> Wander(Walk walk, int deeds, bool isHasty)
    {
        if (m_chance.Next(3) == 0)
        {
            yield return $"strain {m_chance.Next(1, 100)}";
        }
        if (m_chance.Next(3) == 0)
        {
            yield return AnyWeather();
        }
        for (; deeds > 0; deeds--)
        {
            foreach (string deed in number >= FirstRough && m_chance.Next(3) == 0 ? BeRough(walk) : [Choose(walk)])
            {
                m_hasMoved = deed == "move";
                yield return deed;
            }
            yield return isHasty ? "hurry" : FormattableString.Invariant($"wait {Pause():0.##}");
        }
        yield return "home";
    }

    /// <summary>Half of them have a lesson.</summary>
    private string AnyLevel()
    {
        string[] lessons = [.. TutorialController.Tutorials.Keys.Skip(1)];
        int land = m_chance.Next(1, MapUtils.GetMapsCount() + 1);
        int level = m_chance.Next(2, 40);
        return m_chance.Next(2) == 0 ? Any(lessons) : land == 1 ? $"{level}" : $"w{land}-{level}";
    }

    private string AnySize() => Any("size 576 1024", "size 576 1024", "size 1366 768", "size 480 960", "size 1024 768");

    private string AnyWeather() => $"weather {Any(Enum.GetValues<Weather>())}";

    /// <summary>What nobody expects of a player, and what can happen to his computer.</summary>
    private string[] BeRough(Walk walk)
    {
        string deed = Choose(walk);
        string thing = AnyTarget() ?? "";
        string surprise = Any(AnySize(), "blur", "language", "esc", $"clock {Any(-90000, -3700, -30, 30, 90000, 700000)}");
        return Any<string[]>(
            [surprise],
            [$"grab {thing}", $"carry {AnyPlace()}", "drop"],
            [$"grab {thing}", $"carry {AnyPlace()}", surprise, $"carry {AnyPlace()}", "drop"],
            [deed, FormattableString.Invariant($"wait {m_chance.Next(1, 80) * HeadlessGame.FrameLength:0.###}"), Any("kill", "quit"), "hurry"]);
    }

    /// <summary>It may lie beside the window.</summary>
    private string AnyPlace() => FormattableString.Invariant($"{(m_chance.NextSingle() * 1.4) - 0.2:0.##} {(m_chance.NextSingle() * 1.4) - 0.2:0.##}");

    private string Choose(Walk walk)
    {
        if (m_hasMoved && m_chance.Next(4) == 0)
        {
            return "esc";
        }
        string place = Traveller.Place;
        // After a move he soon wants something else.
        switch (m_hasMoved && m_chance.Next(3) == 0 ? 100 : m_chance.Next(100))
        {
            case < 40 when place == nameof(Scenes.Main) && PlayButton is { } start:
                return $"press {start}";
            case < 25 when place is nameof(ShopType.Life) or nameof(DialogMerryBand) && LifeController.Instance.CurrentLivesCount == 0:
                // Who asks for a heart may get one by waiting.
                return $"sleep {LifeController.Instance.LivesRestoreTime + 5}";
            case < 4 when walk.CanEnd:
                return Any("lose", "win");
            case < 50 when m_isUnlucky && walk.CanEnd:
                return "lose";
            case < 45 when walk.CanMove:
                return "move";
            case < 10:
                return "esc";
            case < 15:
                return FormattableString.Invariant($"tap {m_chance.NextSingle():0.##} {m_chance.NextSingle():0.##}");
            case < 20:
                return $"sleep {Any(30, 605, 7300, 90000)}";
            case < 22:
                return AnyWeather();
            case < 25:
                return Any("kill", "quit");
            case var often when Traveller.IsOnQuietMap && often < (m_isUnlucky ? 70 : 40):
                return "play";
        }
        return AnyTarget() is { } chosen ? $"press {chosen}" : "wait 0.1";
    }

    /// <summary>Most likely one that he hasn't touched yet.</summary>
    private string? AnyTarget()
    {
        string place = Traveller.Place;
        if (Walk.Targets.Keys.MinBy(path => m_pressed.GetValueOrDefault(KindOf(path)) + (m_chance.NextDouble() * 2)) is { } chosen)
        {
            m_pressed[KindOf(chosen)] = m_pressed.GetValueOrDefault(KindOf(chosen)) + 1;
            return chosen;
        }
        return null;

        // A window's buttons are new in each window, those of the board and the map only after a move.
        string KindOf(string path) => $"{(path.StartsWith("Canvas", StringComparison.Ordinal) ? place : m_hasMoved)} {Digits().Replace(path, "")}";
    }

    private double Pause() => m_chance.Next(20) switch
    {
        0 => 10 + m_chance.NextDouble() * 20,
        _ => m_chance.NextDouble() * 2,
    };

    private T Any<T>(params T[] some) => some[m_chance.Next(some.Length)];

    [GeneratedRegex(@"[\d-]+(?=.*#)")]
    private static partial Regex Digits();
}
