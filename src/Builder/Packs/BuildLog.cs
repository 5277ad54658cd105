/*
 * Collects content faults from a build and prints them sorted, one per line, with file and line
 * number. Missing things named in the plan file are kept apart: they are reported as a count and
 * do not make the build fail.
 */
using TavinWendle.Engine;

namespace TavinWendle.Builder;

/// <summary>Gathers all faults and prints them so that editors lead to the place.</summary>
internal sealed class BuildLog(string root, TextWriter messages)
{
    private readonly HashSet<ContentFault> m_faults = [];

    /// <summary>Things that are still to be made: that they are missing surprises nobody.</summary>
    private readonly string[] m_toCome = ReadPlan(Path.Combine(root, "content", "plan", "to-come.txt"));

    public int Count => m_faults.Count;

    public bool HasErrors => m_faults.Any(fault => !IsToCome(fault));

    public void Add(ContentFault fault)
    {
        // A HashSet cannot take writes from several threads at once, so adding goes through this
        // lock.
        lock (m_faults)
        {
            m_faults.Add(fault);
        }
    }

    public void Add(string file, string text) => Add(new ContentFault(new ContentPlace(file, 1), text));

    /// <returns>Whether there are errors.</returns>
    public bool Print()
    {
        // Sorting comes first because a lookup keeps the order within each group; a group without
        // faults is simply empty.
        ILookup<bool, ContentFault> faults = m_faults.OrderBy(static fault => fault.Place.File, StringComparer.Ordinal).ThenBy(static fault => fault.Place.Line).ToLookup(IsToCome);
        if (faults[true].Any())
        {
            messages.WriteLine($"{faults[true].Count()} things of the plan are still to come");
        }
        foreach (ContentFault fault in faults[false])
        {
            string file = Path.IsPathRooted(fault.Place.File) ? Path.GetRelativePath(root, fault.Place.File) : fault.Place.File;
            messages.WriteLine($"{file}({Math.Max(1, fault.Place.Line)}): error CONTENT: {fault.Text}");
        }
        return faults[false].Any();
    }

    private static string[] ReadPlan(string file) =>
        File.Exists(file) ? [.. File.ReadLines(file).Where(static line => line.Length > 0 && line[0] != '#')] : [];

    /// <summary>
    /// The quotes belong to the match, so a listed oak does not excuse a missing "oak2".
    /// </summary>
    private bool IsToCome(ContentFault fault) =>
        fault.IsMissingThing && Array.Exists(m_toCome, name => fault.Text.Contains($"\"{name}\"", StringComparison.Ordinal));
}
