namespace TavinWendle.Builder.Levels;

/// <summary>
/// What stages of a story ask for in place of a hut. Most recipes differ by what lies in the way and would all ask for the same.
/// </summary>
internal static class RoadGoals
{
    private const string Hut = "Build_A4";
    private const string House = "Build_A5=1";

    /// <summary>Before that, nobody in Millbrook has seen a house.</summary>
    private const int FirstStageWithHouses = 62;

    private static readonly (string Small, string Large)[] s_alone =
    [
        (House, House),
        ("Score=900", "Score=1800"),
        ("DestroyPiece_A2=9", "DestroyPiece_A2=15"),
        ("DestroyPiece_A1=8 DestroyPiece_A2=4", "DestroyPiece_A1=10 DestroyPiece_A2=6"),
        ("DestroyPiece_A3=3 Build_A3=4", "DestroyPiece_A3=5 Build_A3=6"),
    ];

    /// <summary>Beside walls, ice or mud, which are goals themselves.</summary>
    private static readonly (string Small, string Large)[] s_beside =
    [
        (House, House),
        ("Build_A3=3", "Build_A3=5"),
        ("DestroyPiece_A2=6", "DestroyPiece_A2=12"),
        ("DestroyPiece_A1=8", "DestroyPiece_A1=12"),
    ];

    /// <param name="goals">What the recipe asks for.</param>
    /// <param name="turn">Each turn proposes something else.</param>
    public static string Choose(string goals, PlannedLevel plan, int turn)
    {
        if (!goals.Contains(Hut, StringComparison.Ordinal))
        {
            return goals;
        }
        string[] others = [.. goals.Split(' ').Where(static goal => goal.StartsWith("Destroy", StringComparison.Ordinal))];
        (string Small, string Large)[] choice = others.Length > 0 ? s_beside : s_alone;
        int next = plan.Story + turn;
        (string small, string large) = choice[next % choice.Length];
        if (small == House && plan.World == 1 && plan.Story < FirstStageWithHouses)
        {
            (small, large) = choice[1];
        }
        return string.Join(' ', [.. others, plan.IsLarge ? large : small]);
    }
}
