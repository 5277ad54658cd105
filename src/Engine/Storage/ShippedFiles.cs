using System.IO.Hashing;

namespace TavinWendle.Engine;

/// <summary>Plain files that came with the program, by their paths below its folder of packs.</summary>
public static class ShippedFiles
{
    /// <summary>The list of all others with their sums. The build writes it last.</summary>
    public const string Sums = "zq/sums.data";

    private static Place Where => RunningGame.Single<Place>();

    public static string Folder
    {
        get => Where.Folder;
        set => Where.Folder = value;
    }

    public static string? ReadText(string path)
    {
        string file = Path.Combine(Folder, path);
        return File.Exists(file) ? File.ReadAllText(file) : null;
    }

    public static string SumOf(ReadOnlySpan<byte> bytes) => $"{XxHash64.HashToUInt64(bytes):x16}";

    /// <summary>Throws if one of them is missing or is not what the build has written.</summary>
    public static void Check()
    {
        foreach (string line in File.ReadLines(Path.Combine(Folder, Sums)))
        {
            string[] parts = line.Split(' ', 2);
            if (parts.Length < 2 || SumOf(File.ReadAllBytes(Path.Combine(Folder, parts[1]))) != parts[0])
            {
                throw new InvalidDataException($"\"{line}\" is damaged");
            }
        }
    }

    private sealed class Place
    {
        public string Folder { get; set; } = Path.Combine(AppContext.BaseDirectory, "packs");
    }
}
