using TavinWendle.Engine;

namespace TavinWendle.Builder;

/// <summary>What builds leave to the game and to each other. Whoever else reads such a file for a moment, as scanners and backups do, is waited for.</summary>
internal static class MadeFiles
{
    public static byte[] Read(string path) => Files.TakeTurns(() => File.ReadAllBytes(path), path);

    /// <summary>Nobody ever sees half a file, also when two builds write the same one.</summary>
    public static void Write(string path, byte[] bytes) =>
        Change(path, () => Files.WriteWhole(path, bytes, $"{path}.{Environment.ProcessId}.{Environment.CurrentManagedThreadId}.part"));

    public static void Delete(string path) => Change(path, () => Files.TakeTurns(() => File.Delete(path), path));

    private static void Change(string path, Action change)
    {
        try
        {
            change();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            string name = Path.GetFileName(path);
            throw new IOException(IsHeld(path) ? $"another program has {name} open: close the game, then build again" : $"{name} can't be changed: {error.Message}", error);
        }
    }

    /// <summary>Only Windows leaves a file as it is until nobody reads it any more.</summary>
    private static bool IsHeld(string path)
    {
        if (!OperatingSystem.IsWindows() || !File.Exists(path))
        {
            return false;
        }
        try
        {
            using FileStream alone = new(path, FileMode.Open, FileAccess.Read, FileShare.None);
            return false;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return error is IOException;
        }
    }
}
