using System.ComponentModel;
using System.Diagnostics;
using System.Text;

namespace TavinWendle.Builder;

/// <summary>Finds files and folders whose names differ only in case: Windows and Macs make one of them.</summary>
public static class NamesCheck
{
    /// <param name="files">Their paths, with slashes.</param>
    public static IEnumerable<(string Name, string Other)> FindPairs(IEnumerable<string> files) => files.SelectMany(WithFolders).Distinct()
        .GroupBy(static name => (Path.GetDirectoryName(name), Path.GetFileName(name).ToUpperInvariant()))
        .SelectMany(static same => same.Skip(1).Select(other => (same.First(), other)));

    internal static void Run(string folder, IEnumerable<string> files, BuildLog log)
    {
        foreach ((string name, string other) in FindPairs(files))
        {
            log.Add(Path.Combine(folder, other), $"\"{Path.GetFileName(other)}\" and \"{Path.GetFileName(name)}\" differ only in case: Windows and Macs make one of them");
        }
    }

    /// <summary>What belongs to the project or is to be added, but nothing that git ignores. Without a clone there is nothing.</summary>
    internal static IEnumerable<string> FilesOfClone(string root)
    {
        ProcessStartInfo question = new("git", ["-c", "safe.directory=*", "ls-files", "-z", "--cached", "--others", "--exclude-standard"])
        {
            WorkingDirectory = root, RedirectStandardOutput = true, RedirectStandardError = true, StandardOutputEncoding = Encoding.UTF8,
        };
        try
        {
            using Process git = Process.Start(question)!;
            // Until a renamed file is added, git tells its old name too.
            return [.. git.StandardOutput.ReadToEnd().Split('\0', StringSplitOptions.RemoveEmptyEntries).Where(name => File.Exists(Path.Combine(root, name)))];
        }
        catch (Win32Exception)
        {
            return [];
        }
    }

    private static IEnumerable<string> WithFolders(string file)
    {
        for (int end = file.Length; end > 0; end = file.LastIndexOf('/', end - 1))
        {
            yield return file[..end];
        }
    }
}
