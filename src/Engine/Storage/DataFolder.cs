namespace TavinWendle.Engine;

/// <summary>Where everything lies that the game writes: preferences, updates, logs, downloads.</summary>
public sealed class DataFolder : IDisposable
{
    private FileStream? m_lock;

    private DataFolder(string path) => Path = path;

    public string Path { get; }

    /// <summary>False if nothing can be written there: the game then keeps all in memory.</summary>
    public bool IsWritable { get; private init; }

    /// <summary>Another copy of the game uses the same folder.</summary>
    public bool IsTaken { get; private init; }

    /// <summary>The folder that this system gives to a program of that name.</summary>
    public static string Usual(string program)
    {
        string? root = OperatingSystem.IsWindows() ? Environment.GetEnvironmentVariable("LOCALAPPDATA")
            : OperatingSystem.IsMacOS() ? System.IO.Path.Combine(Home, "Library", "Application Support")
            : Environment.GetEnvironmentVariable("XDG_DATA_HOME") is { Length: > 0 } data ? data
            : System.IO.Path.Combine(Home, ".local", "share");
        return System.IO.Path.Combine(root ?? Home, program);
    }

    public static DataFolder Open(string path)
    {
        try
        {
            if (!Directory.Exists(path))
            {
                Directory.CreateDirectory(path);
                CloseToOthers(path);
            }
            FileStream? held = Files.Hold(System.IO.Path.Combine(path, "running.lock"));
            return new DataFolder(path) { IsWritable = held is not null, IsTaken = held is null, m_lock = held };
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or NotSupportedException or ArgumentException)
        {
            return new DataFolder(path);
        }
    }

    public void Dispose()
    {
        m_lock?.Dispose();
        m_lock = null;
    }

    // Some preferences hold a token, so nobody but their owner may look in.
    private static void CloseToOthers(string path)
    {
        if (OperatingSystem.IsWindows())
        {
            return;
        }
        try
        {
            File.SetUnixFileMode(path, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
        }
        catch (UnauthorizedAccessException error)
        {
            // Memory sticks know no such rights, but can be written.
            Log.Warning($"others may read the data folder: {error.Message}");
        }
    }

    private static string Home => Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);
}
