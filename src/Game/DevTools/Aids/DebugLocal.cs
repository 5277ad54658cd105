namespace TavinWendle;

/// <summary>A plain text file for whoever searches a fault.</summary>
public sealed class DebugLocal
{
    public const string FILE_NAME = "log.txt";

    public DebugLocal() => clearStringToFile();

    public static DebugLocal I => RunningGame.Single<DebugLocal>();

    /// <summary>Keeps nothing.</summary>
    public static void Log(string message)
    {
    }

    public void clearStringToFile() => Files.WriteText(FILE_NAME, "");

    public void writeStringToFile(string str) => Files.WriteText(FILE_NAME, $"{Clock.LocalNow}: {str}\n", append: true);

    public string? pathForDocumentsFile(string filename) => Files.FullPath(filename);
}
