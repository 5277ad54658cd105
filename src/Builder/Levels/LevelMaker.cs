using System.Diagnostics;
using TavinWendle.Engine;

namespace TavinWendle.Builder.Levels;

/// <summary>
/// Makes the levels of the plan that have no file yet: lays a field for each, lets programs play it, and lays another one
/// until it is good. The same plan and the same files beside it always give the same levels.
/// </summary>
public sealed class LevelMaker
{
    private const int MostRounds = 40;
    private const int RoundsBeforeEase = 6;
    private const int FieldsAtOnce = 3;

    private readonly string m_folder;
    private readonly TextWriter m_output;
    private readonly int m_threads;
    private readonly ProvingGround m_ground;
    private readonly FieldMemory m_memory;
    private readonly FieldLayer m_layer;
    private readonly Dictionary<string, int> m_refusals = [];
    private readonly Dictionary<string, List<string>> m_reasons = [];

    public LevelMaker(string root, TextWriter output, int threads)
    {
        string plan = Path.Combine(root, "content/plan");
        m_folder = Path.Combine(root, "content/levels");
        m_output = output;
        m_threads = threads;
        m_ground = new ProvingGround(root, threads);
        Plan = PlannedLevel.ReadAll(Path.Combine(plan, "levels.tsv"));
        List<Shape> shapes = Shape.ReadAll(Path.Combine(plan, "shapes.txt"));
        m_memory = new FieldMemory(shapes);
        m_layer = new FieldLayer(shapes, Opening.ReadAll(Path.Combine(plan, "openings.txt")), m_memory);
    }

    private IReadOnlyList<PlannedLevel> Plan { get; }

    /// <param name="wanted">Lands ("2"), recipes ("recipe:07") or levels ("w2-3_1"); nothing means all.</param>
    /// <param name="anew">Also those that have a file, unless a person made it.</param>
    public void Make(string[] wanted, bool anew)
    {
        Stopwatch clock = Stopwatch.StartNew();
        List<PlannedLevel> todo = [.. Plan.Where(level => IsWanted(level, wanted) && (!File.Exists(FileOf(level)) || (anew && !IsByHand(level))))];
        foreach (PlannedLevel level in Plan.Except(todo).Where(level => File.Exists(FileOf(level))))
        {
            m_memory.Remember(level.Index, ContentFile.Parse(File.ReadAllText(FileOf(level)), level.File));
        }
        int planned = todo.Count;
        int laid = 0;
        for (int round = 0; round < MostRounds && todo.Count > 0; round++)
        {
            List<LevelDraft> drafts = LayAll(todo, round);
            laid += drafts.Count;
            Verdict[] verdicts = m_ground.Judge(drafts, static draft => draft.Plan.World, Judge);
            foreach ((LevelDraft draft, Verdict verdict) in drafts.Zip(verdicts))
            {
                Take(draft, verdict, todo);
            }
            string refused = string.Join(", ", m_refusals.OrderByDescending(static reason => reason.Value).Select(static reason => $"{reason.Key} {reason.Value}"));
            m_output.WriteLine($"round {round + 1}: {planned - todo.Count} of {planned} levels from {laid} fields, {clock.Elapsed.TotalSeconds:0} s; refused: {refused}");
        }
        todo.ForEach(level => m_output.WriteLine($"nothing good came of {level.File} (recipe {level.Recipe}): {string.Join(", ", Reasons(level).CountBy(static reason => reason).Select(static reason => $"{reason.Key} {reason.Value}"))}"));
    }

    private static Verdict Judge(LevelDraft draft)
    {
        string recipe = draft.Plan.Recipe;
        if (recipe == Recipes.Road)
        {
            return RoadProof.Judge(draft);
        }
        bool isRest = !recipe.Contains('+') && recipe != "33" && Recipes.Find(recipe).IsRest;
        return new LevelProof(draft.Plan.File, draft.Write(recipe == "37" ? 10 : LevelTrial.NoLimit, []), draft.Plan.Complexity, draft.Plan.Index).Judge(isRest, draft.Plan.Lesson.Length > 0);
    }

    private static bool IsWanted(PlannedLevel level, string[] wanted) => Recipes.IsKnown(level.Recipe) && (wanted.Length == 0
        || wanted.Contains($"{level.World}") || wanted.Contains($"recipe:{level.Recipe}") || wanted.Contains(level.Name) || wanted.Contains(level.File));

    /// <summary>One field for each level; when few are left, several, so that no core waits.</summary>
    private List<LevelDraft> LayAll(List<PlannedLevel> todo, int round)
    {
        int times = todo.Count < m_threads ? FieldsAtOnce : 1;
        List<LevelDraft> drafts = [];
        foreach (PlannedLevel level in todo)
        {
            for (int i = 0; i < times; i++)
            {
                if (m_layer.Lay(level, (round * FieldsAtOnce) + i, EaseOf(level, round)) is { } draft)
                {
                    drafts.Add(draft);
                    m_memory.Remember(level.Index, draft.Field);
                }
            }
        }
        return drafts;
    }

    /// <summary>What was too long several times asks for less, what was too short for more.</summary>
    private int EaseOf(PlannedLevel level, int round) => round < RoundsBeforeEase ? 0 : Math.Sign(Reasons(level).Sum(static reason => reason is "too long" or "too hard" or "fills up" or "slow" ? -1 : 1)) * (round / RoundsBeforeEase);

    private void Take(LevelDraft draft, Verdict verdict, List<PlannedLevel> todo)
    {
        if (!todo.Contains(draft.Plan))
        {
            return;
        }
        if (verdict.Refusal is { } reason)
        {
            m_refusals[reason] = m_refusals.GetValueOrDefault(reason) + 1;
            Reasons(draft.Plan).Add(reason);
            m_memory.Forget(draft.Plan.Index);
            return;
        }
        File.WriteAllText(FileOf(draft.Plan), draft.Write(verdict.Limit, verdict.Seeds));
        m_memory.Remember(draft.Plan.Index, draft.Field);
        todo.Remove(draft.Plan);
    }

    private List<string> Reasons(PlannedLevel level) => m_reasons.TryGetValue(level.Name, out List<string>? reasons) ? reasons : m_reasons[level.Name] = [];

    private string FileOf(PlannedLevel level) => Path.Combine(m_folder, $"{level.File}.xml");

    private bool IsByHand(PlannedLevel level) => File.ReadAllText(FileOf(level)).Contains("by=\"hand\"", StringComparison.Ordinal);
}
