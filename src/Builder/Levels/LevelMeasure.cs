namespace TavinWendle.Builder.Levels;

/// <summary>
/// Lets programs play levels as players do, and tells where somebody is held up for long. It changes nothing: no file, no limit, no coins.
/// Riddles, whose pieces are all written down, are for those who think; no program here does.
/// </summary>
public sealed class LevelMeasure(string root, TextWriter output)
{
    private const int RowsAtRandom = 24;
    private const int PursesOfKind = 4;

    private static readonly (string Name, IPlayerProgram Program, float Most)[] s_players =
    [
        ("careful", new CarefulPlayer { Slips = (1, 12) }, 3),
        ("average", new CarelessPlayer(), 5),
        ("beginner", new BeginnerPlayer(), 10),
    ];

    private static readonly string[] s_complexities = ["easy", "medium", "hard"];
    private static readonly float[] s_fewestFirstWins = [0.6f, 0.4f, 0.25f];

    private readonly ProvingGround m_ground = new(root, Environment.ProcessorCount);

    /// <param name="wanted">Lands ("2") or levels ("w2-3_1"); nothing means all stages that the stories ask for.</param>
    public void Run(string[] wanted)
    {
        StagePlay[] stages = Choose(wanted);
        Figures[] figures = m_ground.Judge(stages, static stage => stage.Plan.World, static stage => new Figures(
            stage.Plan, Array.ConvertAll(s_players, player => stage.CountTries(player.Program)),
            stage.CountHopelessRows(s_players[0].Program), stage.WinsAtFirst(new CarelessPlayer()), stage.WinsOnAnyRow(new CarefulPlayer(), RowsAtRandom)));
        foreach (Figures one in figures)
        {
            List<string> faults = [.. s_players.Zip(one.Tries).Where(static pair => pair.Second > pair.First.Most).Select(static pair => $"{pair.First.Name} {pair.Second:0.0} tries")];
            if (one.FirstWins < s_fewestFirstWins[one.Level.Complexity - 1])
            {
                faults.Add($"{one.FirstWins:P0} of average players win at once");
            }
            if (one.HopelessRows > 0)
            {
                faults.Add($"{one.HopelessRows} rows of pieces that careful play never wins");
            }
            if (faults.Count > 0)
            {
                output.WriteLine($"{one.Level.Name}: {string.Join(", ", faults)}");
            }
        }
        output.WriteLine("land  stages  tries on average (most): careful, average, beginner  any row, careful play wins");
        foreach (IGrouping<int, Figures> land in figures.GroupBy(static one => one.Level.World))
        {
            string tries = string.Join("  ", s_players.Select((_, player) => $"{land.Average(one => one.Tries[player]):0.0} ({land.Max(one => one.Tries[player]):0.0})"));
            string wins = string.Join(", ", land.GroupBy(static one => one.Level.Complexity).OrderBy(static kind => kind.Key)
                .Select(static kind => $"{s_complexities[kind.Key - 1]} {kind.Average(static one => one.WinsOnAnyRow):P0}"));
            output.WriteLine($"{land.Key,4}  {land.Count(),6}  {tries}  {wins}");
        }
    }

    /// <summary>Tells which stages have nothing ready after their opening, and which end with gathering points.</summary>
    /// <param name="wanted">As for the tries. Levels that are named are told in any case.</param>
    public void TellPace(string[] wanted)
    {
        StagePlay[] stages = Choose(wanted);
        Pace[] paces = m_ground.Judge(stages, static stage => stage.Plan.World, static stage => Pace.Of(chance => stage.Begin(0, chance)));
        (StagePlay Stage, Pace Pace)[] all = [.. stages.Zip(paces)];
        foreach ((StagePlay stage, Pace pace) in all)
        {
            if ((pace.IsSoonSpent && !stage.IsRestless) || pace.EndsWithPoints || pace.IsSoldForCrystal || wanted.Contains(stage.Plan.Name))
            {
                output.WriteLine($"{stage.Plan.Name}: the last surprise after {pace.LastSurprise:P0} of the moves{(stage.IsRestless ? ", but something is always about" : "")}; "
                    + $"{pace.OnlyPoints:P0} of them for points alone, from {pace.PointsBefore} on; a crystal saves {pace.SavedByCrystal:P0}; {pace.Wins:P0} win at once, with {pace.MovesLeft:0.0} moves left");
            }
        }
        output.WriteLine("land  stages  soon spent  end with points  sold for a crystal  moves left");
        foreach (IGrouping<int, (StagePlay Stage, Pace Pace)> land in all.GroupBy(static one => one.Stage.Plan.World))
        {
            output.WriteLine($"{land.Key,4}  {land.Count(),6}  {land.Count(static one => one.Pace.IsSoonSpent && !one.Stage.IsRestless),10}  {land.Count(static one => one.Pace.EndsWithPoints),15}  {land.Count(static one => one.Pace.IsSoldForCrystal),18}  {land.Average(static one => one.Pace.MovesLeft),10:0.0}");
        }
    }

    /// <summary>Plays through the stories of each land and counts the coins.</summary>
    public void CountCoins()
    {
        StagePlay[][] lands = [.. PlannedLevel.ReadAll(Path.Combine(root, "content/plan/levels.tsv")).Where(static level => level.Story > 0)
            .OrderBy(static level => level.Story).GroupBy(static level => level.World).OrderBy(static land => land.Key)
            .Select(land => land.Select(level => new StagePlay(level, File.ReadAllText(Path.Combine(root, $"content/levels/{level.File}.xml")))).ToArray())];
        (StagePlay[] Land, IPlayerProgram Player, int Chance)[] players = [.. lands.SelectMany(land =>
            s_players.SelectMany(player => Enumerable.Range(0, PursesOfKind).Select(chance => (land, player.Program, chance))))];
        Purse[] purses = m_ground.Judge(players, static one => one.Land[0].Plan.World, one =>
            Purse.Fill(one.Land, one.Player, one.Chance, Purse.CoinsOfTasks(root, one.Land[0].Plan.World)));
        output.WriteLine($"Moves cost {purses[0].Price}. Coins gained in a land, purchases, and the most stages won in a row without the price of one:");
        foreach (IGrouping<(int Land, string Player), Purse> kind in purses.GroupBy(static purse => (purse.Land, purse.Player)))
        {
            output.WriteLine($"{kind.Key.Land}  {kind.Key.Player,-8}  {kind.Average(static one => one.Gain),5:0}  {kind.Average(static one => one.Bought),3:0}  {kind.Max(static one => one.LongestDrought)}");
        }
    }

    private StagePlay[] Choose(string[] wanted) => [.. PlannedLevel.ReadAll(Path.Combine(root, "content/plan/levels.tsv"))
        .Where(level => level.World > 0 && level.Recipe != Recipes.Road && (wanted.Length == 0 ? level.Story > 0 : wanted.Contains($"{level.World}") || wanted.Contains(level.Name)))
        .Select(level => new StagePlay(level, File.ReadAllText(Path.Combine(root, $"content/levels/{level.File}.xml"))))];

    private sealed record Figures(PlannedLevel Level, float[] Tries, int HopelessRows, float FirstWins, float WinsOnAnyRow);
}
