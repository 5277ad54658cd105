using System.Globalization;
using System.Text.RegularExpressions;
using TavinWendle.Engine;

namespace TavinWendle.Builder.Levels;

/// <summary>
/// Lets programs play level files, shows how they fare, and writes the fitting limit of moves and kind seeds into the files.
/// A limit that a person has set stays; left out, it is filled in.
/// </summary>
internal sealed partial class LevelBalance(string root, TextWriter output)
{
    private readonly List<PlannedLevel> m_plan = PlannedLevel.ReadAll(Path.Combine(root, "content/plan/levels.tsv"));

    /// <param name="keepsLimits">Only the seeds are chosen anew.</param>
    public void Fit(string[] files, bool keepsLimits)
    {
        ProvingGround ground = new(root, Environment.ProcessorCount);
        string[] lines = ground.Judge(files, static file => new LevelDefComparable(Path.GetFileNameWithoutExtension(file)).World, file => Fit(file, keepsLimits));
        Array.ForEach(lines, output.WriteLine);
    }

    private string Fit(string file, bool keepsLimit)
    {
        string name = Path.GetFileNameWithoutExtension(file);
        string source = File.ReadAllText(file);
        int complexity = Number(Complexity(), source);
        PlannedLevel? plan = m_plan.Find(level => level.File == name);
        if (source.Contains("<specialevent>", StringComparison.Ordinal))
        {
            return $"{name}: an event has no limit";
        }
        if (plan?.Recipe == Recipes.Road)
        {
            return Describe(name, RoadProof.Confirm(name, source, Number(Houses(), source), MovesOfLevel.Find(source)!.Value));
        }
        bool isLesson = plan?.Lesson.Length > 0;
        int? limit = keepsLimit || source.Contains("by=\"hand\"", StringComparison.Ordinal) ? MovesOfLevel.Find(source) : null;
        string open = MovesOfLevel.Set(source, plan?.Recipe == "37" ? LevelProof.MovesOfSheriff : LevelTrial.NoLimit);
        Verdict verdict = new LevelProof(name, open, complexity, plan?.Index ?? m_plan.Count).Fit(limit, isLesson);
        if (verdict.Seeds.Count > 0)
        {
            string fitted = MovesOfLevel.Set(open, verdict.Limit);
            File.WriteAllText(file, Sequence().Replace(Seeds().Replace(fitted, ""), $"<dropSequence seeds=\"{string.Join(' ', verdict.Seeds)}\""));
        }
        return Describe(name, verdict);
    }

    private static string Describe(string name, Verdict verdict) => $"{name}: {verdict.Numbers}{(verdict.Refusal is { } reason ? $" -- {reason}" : "")}";

    private static int Number(Regex pattern, string source) => int.Parse(pattern.Match(source).Groups[1].Value, CultureInfo.InvariantCulture);

    [GeneratedRegex("Build_A4=\"(\\d+)\"")]
    private static partial Regex Houses();

    [GeneratedRegex("complexity=\"([1-3])\"")]
    private static partial Regex Complexity();

    [GeneratedRegex(" seeds=\"[^\"]*\"")]
    private static partial Regex Seeds();

    [GeneratedRegex("<dropSequence")]
    private static partial Regex Sequence();
}
