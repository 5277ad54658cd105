namespace TavinWendle.Exploration;

/// <summary>The steps of a walk, and what went wrong at its end.</summary>
internal sealed record WalkRecord(int Number, IReadOnlyList<string> Steps, string? Fault = null)
{
    private const string Mark = "# ";

    public static WalkRecord Read(string file)
    {
        string[] lines = File.ReadAllLines(file);
        return new WalkRecord(int.Parse(lines[0]), [.. lines[1..].Where(static line => !line.StartsWith(Mark, StringComparison.Ordinal))],
            Array.Find(lines, static line => line.StartsWith(Mark, StringComparison.Ordinal))?[Mark.Length..]);
    }

    public void Write(string file) => File.WriteAllLines(file, [$"{Number}", .. Steps, $"{Mark}{Fault}"]);

    /// <summary>Answers what went wrong.</summary>
    public string? Repeat(string folder, Action<string> tell)
    {
        using Walk walk = new(Number, folder, tell);
        return Steps.Select(walk.Do).FirstOrDefault(static fault => fault is not null);
    }

    /// <summary>Without whatever isn't needed for the same fault.</summary>
    public WalkRecord Shorten(string folder)
    {
        WalkRecord shortest = this;
        for (int size = (Steps.Count + 1) / 2; size >= 1; size /= 2)
        {
            for (int at = 0; at < shortest.Steps.Count;)
            {
                WalkRecord shorter = this with { Steps = [.. shortest.Steps.Take(at), .. shortest.Steps.Skip(at + size)] };
                string? fault = shorter.Repeat(folder, static _ => { });
                if (fault is not null && KindOf(fault) == KindOf(Fault!))
                {
                    shortest = shorter with { Fault = fault };
                    Console.WriteLine($"{shortest.Steps.Count} steps: {fault}");
                }
                else
                {
                    at += size;
                }
            }
        }
        return shortest;
    }

    /// <summary>Numbers aside, the same fault has the same words.</summary>
    private static string KindOf(string fault) => string.Concat(fault.Where(static sign => !char.IsDigit(sign)));
}
