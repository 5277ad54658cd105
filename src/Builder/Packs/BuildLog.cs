using TavinWendle.Engine;

namespace TavinWendle.Builder;

/// <summary>Gathers all faults and prints them so that editors lead to the place.</summary>
internal sealed class BuildLog(string root, TextWriter messages)
{
    private readonly HashSet<ContentFault> m_faults = [];

    /// <summary>Things that are still to be made: that they are missing surprises nobody.</summary>
    public IReadOnlyList<string> ToCome { get; init; } = [];

    public bool HasErrors => m_faults.Any(static fault => !fault.IsMissingThing);

    public void Add(ContentFault fault)
    {
        lock (m_faults)
        {
            m_faults.Add(fault);
        }
    }

    public void Add(string file, string text) => Add(new ContentFault(new ContentPlace(file, 1), text));

    /// <param name="isStrict">Missing pictures, sounds and words count as errors too.</param>
    /// <returns>Whether there are errors.</returns>
    public bool Print(bool isStrict)
    {
        ContentFault[] faults = [.. m_faults.OrderBy(static fault => fault.Place.File, StringComparer.Ordinal).ThenBy(static fault => fault.Place.Line)];
        if (isStrict)
        {
            ContentFault[] known = Array.FindAll(faults, IsToCome);
            faults = [.. faults.Except(known)];
            if (known.Length > 0)
            {
                messages.WriteLine($"{known.Length} things of the plan are still to come");
            }
        }
        foreach (ContentFault fault in faults.Where(fault => isStrict || !fault.IsMissingThing))
        {
            string file = Path.IsPathRooted(fault.Place.File) ? Path.GetRelativePath(root, fault.Place.File) : fault.Place.File;
            messages.WriteLine($"{file}({Math.Max(1, fault.Place.Line)}): error CONTENT: {fault.Text}");
        }
        int missing = faults.Count(static fault => fault.IsMissingThing);
        if (missing > 0 && !isStrict)
        {
            messages.WriteLine($"{missing} pictures, sounds or texts are missing and show as such; \"check\" lists them");
        }
        return isStrict ? faults.Length > 0 : HasErrors;
    }

    private bool IsToCome(ContentFault fault) =>
        fault.IsMissingThing && ToCome.Any(name => fault.Text.Contains($"\"{name}\"", StringComparison.Ordinal));
}
