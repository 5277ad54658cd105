namespace TavinWendle.Builder.Levels;

/// <summary>All recipes. After a change here, make the levels of that recipe anew.</summary>
internal static class Recipes
{
    /// <summary>Every piece is written down; a search finds the best way.</summary>
    public const string Road = "15";

    private const int FirstLandWithoutClouds = 6;

    private const string TallPieces = "A1s:450 A2s:340 A3s:140";

    // Many recipes differ by what lies in the way, and ask for the same. No land has more than a third of them.
    private static readonly (string, string) s_tallHouse = ("Build_A4=1", "Build_A4=2");
    private static readonly (string, string) s_fineHouse = ("Build_A4=1 Score=600", "Build_A4=2 Score=1300");
    private static readonly (string, string) s_street = ("Build_A4=1 Build_A3=4", "Build_A4=2 Build_A3=7");

    private static readonly Recipe[] s_all =
    [
        new() { Id = "01", Name = "First steps", Ground = Ground.Lawn, IsRest = true, MostPieces = 4, Goals = ("Build_A2=4", "Build_A2=6"), First = Same("A1 A1 A1 A1 A1 A1 $R(56)") },
        new() { Id = "02", Name = "Meadow", Ground = Ground.Lawn, IsRest = true, Goals = ("Build_A3=3", "Build_A3=5") },
        new() { Id = "03", Name = "Village", Goals = s_fineHouse },
        new() { Id = "04", Name = "Tower", Goals = Same("Build_A5=1"), Weights = (TallPieces, TallPieces), MostPieces = 6 },
        new()
        {
            Id = "05", Name = "Castle", Ground = Ground.Wide, Goals = Same("Build_A6=1"), Standing = Same("A5 A5 A4"), MostPieces = 6,
            First = Same("$R(9) CR $R(9) CR $R(9) CR $R(9) CR $R(30)"), Weights = ("A1s:300 A2s:380 A3s:250 A4s:40", "A1s:300 A2s:380 A3s:250 A4s:40"),
        },
        new() { Id = "06", Name = "Mixed order", Goals = ("Build_A4=1 Build_A3=5", "Build_A4=2 Build_A3=8") },
        new() { Id = "07", Name = "Pocket", Ground = Ground.Pocket, Goals = ("Score=700", "Score=1400"), MostPieces = 5 },
        new() { Id = "08", Name = "Thimble", Ground = Ground.Thimble, IsRest = true, Goals = ("Build_A3=2", "Build_A3=4"), MostPieces = 3 },
        new() { Id = "09", Name = "Long hall", Ground = Ground.Hall, Goals = ("Build_A4=1 Build_A3=3", "Build_A4=2 Build_A3=6"), MostPieces = 6 },
        new() { Id = "10", Name = "Ring", Ground = Ground.Ring, Goals = s_tallHouse },
        new() { Id = "11", Name = "Two rooms", Ground = Ground.Rooms, Goals = s_tallHouse },
        new() { Id = "12", Name = "High score", Goals = ("Score=800", "Score=1500") },
        new() { Id = "13", Name = "Gold rain", IsRest = true, Goals = ("Collect_Coin=10", "Collect_Coin=14") },
        new() { Id = "14", Name = "Big merges", Goals = ("Score=1500", "Score=2200"), MostPieces = 6, First = Same(Times(5, "A1 A1 A1 A1 A1 $R(2) A2 A2 A2 A2 $R(2) A3 A3 $R(1)")) },
        new() { Id = Road, Name = "Known road", Goals = ("Build_A4=1", "Build_A4=2"), MostPieces = 6, Finish = Do(static level => level.First = RoadProof.DrawRow(level.Chance)) },
        new() { Id = "16", Name = "Spring cleaning", Ground = Ground.Lawn, IsRest = true, Goals = ("DestroyPiece_A1=8 DestroyPiece_A2=4", "DestroyPiece_A1=10 DestroyPiece_A2=6"), FilledPercent = 50, MostPieces = 8 },
        new() { Id = "17", Name = "Toll office", Ground = Ground.Pocket, IsRest = true, Goals = ("Build_B2=4", "Build_B3=1"), First = Same(Times(20, "$R(1) B1 $R(1)")), MostPieces = 4 },
        new() { Id = "18", Name = "Uninvited trolls", Goals = s_tallHouse, First = Same(s_trolls) },
        new() { Id = "19", Name = "Hopping frogs", Goals = s_tallHouse, Finish = Do(static level => Obstacles.Frogs(level, 3)) },
        new() { Id = "20", Name = "Walls", IsRest = true, Goals = ("DestroySoul_WB=2 Build_A4=1", "DestroySoul_WB=4 Build_A4=1"), Finish = Do(static level => Obstacles.Walls(level, level.Plan.IsLarge ? 4 : 2, level.Plan.Complexity > 1 ? 2 : 1)) },
        new() { Id = "21", Name = "Falling walls", Goals = s_tallHouse, First = Same(Times(10, "$R(5) E2_2")) },
        new() { Id = "22", Name = "Frozen gifts", IsRest = true, Goals = ("DestroySoul_IB=2", "DestroySoul_IB=3 Build_A4=1"), Finish = Do(static level => Obstacles.Ice(level, level.Plan.IsLarge ? 3 : 2, 2, level.Plan.World > 4 ? ["A3", "Saw", "Crystal"] : ["A3"])) },
        new() { Id = "23", Name = "Sprouts", IsRest = true, Goals = Same("Build_E4=3"), Finish = Do(static level => Obstacles.Sprouts(level, 3, level.Plan.IsLarge ? 2 : 1)) },
        new() { Id = "24", Name = "Chests", IsRest = true, Goals = ("DestroySoul_CB=1 Build_A4=1", "DestroySoul_CB=2 Build_A4=2"), Finish = Do(static level => Obstacles.Chests(level, level.Plan.IsLarge ? 2 : 1, 2, "A3")) },
        new()
        {
            Id = "25", Name = "Clouds", Goals = s_street, First = Same("$R(12) LT $R(50)"), Prepare = Do(ChaseClouds), Finish = Do(static level => Obstacles.Clouds(level, 3, 3)),
        },
        new()
        {
            Id = "26", Name = "Swamp", Goals = ("DestroySoul_SM=2 Build_A4=1", "DestroySoul_SM=3 Build_A4=1"),
            Finish = Do(static level => Obstacles.Swamps(level, level.Plan.IsLarge ? 3 : 2, 4)),
        },
        new() { Id = "27", Name = "Fog", Goals = s_tallHouse, MostPieces = 12, Finish = Do(static level => Obstacles.Fog(level, level.Plan.IsLarge ? 0.6 : 0.4)) },
        new() { Id = "28", Name = "Chained yard", Ground = Ground.Wide, Goals = ("DestroySoul_CH=1 Build_A4=1", "DestroySoul_CH=1 Build_A4=2"), Prepare = static level => Obstacles.Chains(level, 2, "Build_A3=\"2\"") },
        new() { Id = "29", Name = "Carousel", Ground = Ground.Belt, Goals = s_street, Prepare = Do(Obstacles.Belt) },
        new()
        {
            Id = "30", Name = "Time bombs", Goals = ("DestroyPiece_TimeBomb=1 Build_A4=1", "DestroyPiece_TimeBomb=2 Build_A4=2"),
            Finish = Do(static level => Obstacles.Bombs(level, level.Plan.IsLarge ? [(4, 12), (4, 14)] : [(3, 10)])),
        },
        new() { Id = "31", Name = "Gift boxes", HasGiftBoxes = true, Goals = ("Score=900", "Score=1900"), First = Same(Times(11, "$R(5) $M(G1, 2, Moves:2)")) },
        new() { Id = "32", Name = "Presents", HasGiftBoxes = true, Goals = s_fineHouse, First = Same(Times(10, "$R(6) $M(G1, 2, CR)")) },
        new() { Id = "34", Name = "Surprise boxes", Goals = s_tallHouse, First = Same(Times(21, "$R(2) BX")), Prepare = Do(static level => level.BoxWeights = FillBoxes(level.Plan.World)) },
        new() { Id = "35", Name = "Blizzard", Ground = Ground.Middle, Goals = ("DestroySoul_BL=1 Build_A4=1", "DestroySoul_BL=1 Build_A4=2"), Prepare = Do(Obstacles.Blizzard) },
        new()
        {
            Id = "36", Name = "Black knight", Ground = Ground.Wide, HasSite = true, Goals = ("Collect_SpecialBlackKnightArrow=6", "Collect_SpecialBlackKnightArrow=10"),
            Finish = static level =>
            {
                level.Boss = "<blackKnight maxCountOfPiecesToBurn=\"3\" delayBeforeAction=\"5\" buffDuration=\"5\"> <weights> <low pieces=\"A1 A2 A3\" weight=\"1\"/> </weights> </blackKnight>";
                int arrows = level.Goals[0].Count;
                // His tower falls with the last arrow.
                level.Building = $"Collect_SpecialBlackKnightArrow=\"{arrows}\" Build_BlackKnightArrow=\"1\"";
                level.Goals = [];
                return Obstacles.Cargo(level, "SpecialBlackKnightArrow", arrows + 1);
            },
        },
        new()
        {
            Id = "37", Name = "Sheriff", Ground = Ground.Wide, Goals = Same("Build_A4=2"), MostPieces = 8, First = Same("$R(150)"),
            Finish = Do(static level => level.Boss = $"<cellsKiller remainingMovesWhenHighlight=\"8\" countOfCellsToKill=\"{(level.Plan.Complexity > 2 ? 5 : 3) + level.Chance.Next(0, 4)}\" movesToAdd=\"10\"/>"),
        },
        new() { Id = "38", Name = "Booster feast", Goals = Same("Build_A5=1"), Standing = Same("A4"), First = Same(Times(8, "$R(8) CR")), MostPieces = 6 },
        new() { Id = "41", Name = "Hail", Goals = ("DestroySoul_IB=1 Build_A4=1", "DestroySoul_IB=2 Build_A4=1"), First = Same("$R(5) E3_A3 $R(15) E3_A3 $R(40)") },
        new() { Id = "42", Name = "Cloudburst", Goals = s_street, First = Same("$R(5) FA $R(8) LT $R(3) FA $R(8) FA $R(6) LT $R(35)") },
        new() { Id = "43", Name = "Muddy boots", Goals = ("DestroySoul_SM=1 Build_A4=1", "DestroySoul_SM=2 Build_A4=1"), First = Same("$R(4) SW $R(14) SW $R(45)") },
        new() { Id = "39", Name = "Double trouble", Goals = s_tallHouse, Finish = DoubleTrouble.Lay },
    ];

    private const string s_trolls = "$R(4) B1 $R(7) B1 $R(7) B1 $R(7) B1 $R(7) B1 $R(7) B1 $R(7) B1 $R(15)";

    public static Recipe Find(string id) => Array.Find(s_all, recipe => recipe.Id == id) ?? throw new ArgumentException($"there is no recipe {id}");

    /// <summary>Events and roads that are written down to the last piece are made in other ways.</summary>
    public static bool IsKnown(string recipe) => recipe.StartsWith("33", StringComparison.Ordinal) || Array.Exists(s_all, known => known.Id == recipe);

    private static (string, string) Same(string text) => (text, text);

    private static string Times(int count, string text) => string.Join(' ', Enumerable.Repeat(text, count));

    /// <summary>Each land packs other surprises: a wall, a gift in ice, a helper.</summary>
    private static string FillBoxes(int land) => "A1s:20 A2s:40 A3s:18 " + land switch
    {
        4 => "E2_2s:5 E3_A2s:5 LTs:8",
        5 => "E2_3s:5 E3_LTs:5 CRs:8",
        6 => "E3_CRs:5 E3_A4s:5 LJs:8",
        7 => "E3_LJs:5 E3_A5s:5 LTs:8",
        _ => "E2_2s:16",
    };

    /// <summary>What the last lands have learnt: with enough lightning, clouds can be driven out.</summary>
    private static void ChaseClouds(LevelDraft level)
    {
        if (level.Plan.World >= FirstLandWithoutClouds)
        {
            int clouds = level.Plan.IsLarge ? 2 : 1;
            level.Goals = [("DestroySoul_SR", clouds), ("Build_A4", 1)];
            level.First = "$R(6) LT $R(7) LT $R(8) LT $R(45)";
        }
    }

    private static Func<LevelDraft, bool> Do(Action<LevelDraft> act) => level =>
    {
        act(level);
        return true;
    };
}
