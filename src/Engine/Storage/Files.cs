namespace TavinWendle.Engine;

/// <summary>
/// The game's own files, by their paths below the data folder: updates, logs, downloads. No path leads out of it.
/// Without a folder there are no files, and nothing is written.
/// </summary>
public static class Files
{
    private const string Unfinished = ".part";
    private const long MostBytes = 32 << 20;
    private const int MillisecondsOfPatience = 1000;
    private const int MillisecondsBetweenTries = 10;

    // Not allowed on one system or another; a colon names a disk or a hidden stream.
    private static readonly char[] s_forbidden = ['\0', ':', '*', '?', '"', '<', '>', '|'];

    private static Place Where => RunningGame.Single<Place>();

    /// <summary>Keeps all files in this folder from now on.</summary>
    public static void Use(string folder) => Where.Folder = Path.GetFullPath(folder).TrimEnd(Path.DirectorySeparatorChar) + Path.DirectorySeparatorChar;

    /// <summary>How much the disk of the data folder can still take.</summary>
    public static long FreeBytes => Where.Folder is { } folder ? new DriveInfo(folder).AvailableFreeSpace : 0;

    /// <summary>The whole path, or nothing if there is no data folder or the path doesn't lead to something in it.</summary>
    public static string? FullPath(string path)
    {
        if (Where.Folder is not { } folder)
        {
            return null;
        }
        string full = Path.GetFullPath(Path.Combine(folder, path.Replace('\\', '/')));
        return full.Length > folder.Length && full.StartsWith(folder, StringComparison.Ordinal) ? full : null;
    }

    public static bool Exists(string path) => FullPath(path) is { } full && File.Exists(full);

    public static bool HasFolder(string path) => FullPath(path) is { } full && Directory.Exists(full);

    /// <summary>Nothing if there is no such file. One that can't be read is an <see cref="IOException"/>, whatever the reason.</summary>
    public static string? ReadText(string path)
    {
        try
        {
            return Exists(path) ? ReadWhole(FullPath(path)!) : null;
        }
        catch (UnauthorizedAccessException error)
        {
            throw new IOException(error.Message, error);
        }
    }

    /// <summary>Refuses what has grown beyond all the game ever writes, instead of waiting for its end.</summary>
    internal static string ReadWhole(string file, bool waits = true) => new FileInfo(file).Length is var length && length > MostBytes
        ? throw new IOException($"{length} bytes are more than the game ever writes") : TakeTurns(() => File.ReadAllText(file), file, waits);

    /// <summary>Makes the folder and those above it, where they are missing.</summary>
    public static void MakeFolder(string path)
    {
        if (FullPath(path) is { } full)
        {
            Directory.CreateDirectory(full);
        }
    }

    /// <summary>Writes the file and makes its folders. False if there is no data folder.</summary>
    public static bool WriteText(string path, string text, bool append = false)
    {
        if (FullPath(path) is not { } full)
        {
            return false;
        }
        Directory.CreateDirectory(Path.GetDirectoryName(full)!);
        if (append)
        {
            File.AppendAllText(full, text);
        }
        else
        {
            File.WriteAllText(full, text);
        }
        return true;
    }

    /// <summary>Writes the whole file or leaves the old one, whatever happens meanwhile. False if there is no data folder.</summary>
    public static bool WriteBytes(string path, ReadOnlySpan<byte> bytes)
    {
        if (FullPath(path) is not { } full)
        {
            return false;
        }
        WriteWhole(full, bytes, full + Unfinished);
        return true;
    }

    /// <summary>The same for any file, which has the other name until all of it is written.</summary>
    internal static void WriteWhole(string file, ReadOnlySpan<byte> bytes, string unfinished)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        try
        {
            File.WriteAllBytes(unfinished, bytes);
            Replace(file, by: unfinished);
        }
        catch
        {
            // A full disk gets its room back.
            File.Delete(unfinished);
            throw;
        }
    }

    public static byte[] ReadBytes(string path) => File.ReadAllBytes(FullPath(path)!);

    /// <summary>Replaces the other file, again as a whole.</summary>
    public static void Copy(string from, string to) => WriteBytes(to, ReadBytes(from));

    /// <summary>Replaces the other file. Needs no room on the disk.</summary>
    public static void Move(string from, string to) => Replace(FullPath(to)!, by: FullPath(from)!);

    internal static void Replace(string file, string by, bool waits = true) => TakeTurns(() => File.Move(by, file, overwrite: true), by, waits);

    /// <summary>
    /// Scanners and backups read each file for a moment. Meanwhile Windows neither moves nor replaces it, and some let nobody else
    /// read. So what fails is tried again for a second, as long as the file is there.
    /// </summary>
    internal static T TakeTurns<T>(Func<T> use, string file, bool waits = true)
    {
        long end = Environment.TickCount64 + (waits ? MillisecondsOfPatience : 0);
        while (true)
        {
            try
            {
                return use();
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException && File.Exists(file) && Environment.TickCount64 < end)
            {
                Thread.Sleep(MillisecondsBetweenTries);
            }
        }
    }

    internal static void TakeTurns(Action use, string file, bool waits = true) => TakeTurns(
        () =>
        {
            use();
            return true;
        }, file, waits);

    /// <summary>
    /// Keeps the file from everybody else who asks for it so, until the result is disposed or the program ends, however it does.
    /// Nothing if another program has it.
    /// </summary>
    internal static FileStream? Hold(string file)
    {
        try
        {
            return TakeTurns(() => new FileStream(file, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None), file);
        }
        catch (IOException) when (File.Exists(file) && CanWriteBeside(file))
        {
            return null;
        }
    }

    // On a disk that is closed for writing, nobody can hold a file either. Others may ask at the same moment.
    private static bool CanWriteBeside(string file)
    {
        try
        {
            using FileStream probe = new($"{file}.{Environment.ProcessId}.{Environment.CurrentManagedThreadId}", FileMode.Create, FileAccess.Write, FileShare.None, bufferSize: 1, FileOptions.DeleteOnClose);
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }

    /// <summary>The path of something in a folder by a name that others have chosen; nothing if the name leads out of the folder.</summary>
    public static string? PathIn(string folder, string name)
    {
        name = name.Replace('\\', '/');
        string[] parts = name.Split('/');
        bool isInside = Array.TrueForAll(parts, static part => part.Length > 0 && part is not ("." or "..") && part.IndexOfAny(s_forbidden) < 0);
        return isInside ? $"{folder}/{name}" : null;
    }

    /// <summary>The files of a folder that match, such as "*.log", by name.</summary>
    public static IReadOnlyList<string> Names(string folder, string pattern) =>
        HasFolder(folder) ? [.. Directory.GetFiles(FullPath(folder)!, pattern).Select(file => Path.GetFileName(file)).Order(StringComparer.Ordinal)] : [];

    /// <summary>The same with the folders below it: paths as seen from the folder.</summary>
    public static IReadOnlyList<string> AllNames(string folder, string pattern) => HasFolder(folder)
        ? [.. Directory.GetFiles(FullPath(folder)!, pattern, SearchOption.AllDirectories)
            .Select(file => Path.GetRelativePath(FullPath(folder)!, file).Replace('\\', '/')).Order(StringComparer.Ordinal)]
        : [];

    public static void Delete(string path)
    {
        if (Exists(path))
        {
            File.Delete(FullPath(path)!);
        }
    }

    /// <summary>Deletes a folder with all it holds. False if there is none.</summary>
    public static bool DeleteFolder(string path)
    {
        if (!HasFolder(path))
        {
            return false;
        }
        Directory.Delete(FullPath(path)!, recursive: true);
        return true;
    }

    private sealed class Place
    {
        /// <summary>With one slash at its end, whether its name was given with one or not.</summary>
        public string? Folder { get; set; }
    }
}
