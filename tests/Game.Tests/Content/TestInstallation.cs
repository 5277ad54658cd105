namespace TavinWendle.Tests;

/// <summary>A game with a data folder of its own, which can be started again and again.</summary>
public sealed class TestInstallation : IDisposable
{
    private HeadlessGame? m_game;

    public TestInstallation() : this(Directory.CreateTempSubdirectory("tavin").FullName)
    {
    }

    public TestInstallation(string folder) => Folder = folder;

    public string Folder { get; }

    /// <summary>Begins a new run, as after the program has ended, whatever way.</summary>
    public HeadlessGame Start()
    {
        m_game = new HeadlessGame();
        Files.Use(Folder);
        Preferences.Use(Path.Combine(Folder, "preferences"));
        UserManagerInitializer.Execute();
        return m_game;
    }

    /// <summary>Runs frames until something from outside the game has come.</summary>
    public void WaitFor(Func<bool> condition)
    {
        for (int left = 10_000; !condition(); left--)
        {
            Assert.True(left > 0, "nothing came of it");
            Thread.Sleep(1);
            m_game!.Frame(0.001);
        }
    }

    /// <summary>The disk as it is at this moment.</summary>
    public TestInstallation Copy()
    {
        TestInstallation copy = new();
        foreach (string file in Directory.GetFiles(Folder, "*", SearchOption.AllDirectories))
        {
            string to = Path.Combine(copy.Folder, Path.GetRelativePath(Folder, file));
            Directory.CreateDirectory(Path.GetDirectoryName(to)!);
            File.Copy(file, to);
        }
        return copy;
    }

    public void Dispose()
    {
        m_game?.Dispose();
        Directory.Delete(Folder, recursive: true);
    }
}
