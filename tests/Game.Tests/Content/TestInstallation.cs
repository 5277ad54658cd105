namespace TavinWendle.Tests;

/// <summary>A game with a data folder of its own, which can be started again and again.</summary>
public sealed class TestInstallation : IDisposable
{
    private readonly Random m_chance;
    private HeadlessGame? m_game;

    /// <param name="seed">Players of one test who meet each other need different ones.</param>
    public TestInstallation(int seed = 1) : this(Directory.CreateTempSubdirectory("tavin").FullName, seed)
    {
    }

    public TestInstallation(string folder, int seed = 1) => (Folder, m_chance) = (folder, new Random(seed));

    public string Folder { get; }

    /// <summary>Begins a new run, as after the program has ended, whatever way. It never draws the numbers of an earlier one again.</summary>
    public HeadlessGame Start()
    {
        m_game = new HeadlessGame(NextSeed());
        Files.Use(Folder);
        Preferences.Use(Path.Combine(Folder, "preferences"));
        UserManagerInitializer.Execute();
        return m_game;
    }

    /// <summary>Runs frames until something from outside the game has come.</summary>
    public void WaitFor(Func<bool> condition) => m_game!.WaitFor(condition);

    /// <summary>The disk as it is at this moment.</summary>
    public TestInstallation Copy()
    {
        TestInstallation copy = new(NextSeed());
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

    private int NextSeed() => m_chance.Next(1, 10_000);
}
