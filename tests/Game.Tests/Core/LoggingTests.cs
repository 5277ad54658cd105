namespace TavinWendle.Tests;

public sealed class LoggingTests : IDisposable
{
    private readonly HeadlessGame m_game = new();
    private readonly string m_folder = Directory.CreateTempSubdirectory().FullName;

    public LoggingTests() => Files.Use(m_folder);

    public void Dispose()
    {
        Directory.Delete(m_folder, recursive: true);
        m_game.Dispose();
    }

    [Fact]
    public void The_logs_of_two_runs_are_kept()
    {
        foreach (string day in (string[])["01", "02", "03"])
        {
            Files.WriteText($"GameLogs/Plinth_2019-03-{day}_10-20-30.log", day);
        }
        Log.Info("too early");
        LogForwarder forwarder = LogForwarder.Instance;
        Log.Info("hello");
        Log.Warning("look out", "Map");
        forwarder.Destroy();
        Log.Info("too late");
        IReadOnlyList<string> files = LogForwarder.GetLogFiles();
        Assert.Equal("GameLogs/Plinth_2019-03-03_10-20-30.log", files[0]);
        Assert.Equal("GameLogs/Plinth_2024-05-14_09-00-00.log", files[1]);
        Assert.Equal("[Log] hello\n[Warning] look out\nMap\n", Files.ReadText(files[1]));
        Assert.Equal(2, files.Count);
    }

    [Fact]
    public void A_fault_that_repeats_does_not_fill_the_disk_and_the_log_says_where_it_ends()
    {
        const int Million = 1_000_000;
        LogForwarder forwarder = LogForwarder.Instance;
        for (int i = 0; i < 20; i++)
        {
            Log.Error(new string('x', Million));
        }
        forwarder.Destroy();

        string log = Files.ReadText(LogForwarder.GetLogFiles()[^1])!;
        Assert.InRange(log.Length, 5 * Million, 10 * Million);
        Assert.EndsWith("\nThis log is full: nothing more is written until the game starts again.\n", log);
    }

    [Fact]
    public void The_game_goes_on_where_no_log_can_be_written()
    {
        Files.WriteText("GameLogs", "a file where the folder should be");
        LogForwarder forwarder = LogForwarder.Instance;
        Log.Info("hello");
        Assert.Empty(LogForwarder.GetLogFiles());
        forwarder.Destroy();
    }

    [Theory]
    [InlineData("../outside.txt")]
    [InlineData("Updates/../../outside.txt")]
    [InlineData("..\\outside.txt")]
    [InlineData("/tmp/outside.txt")]
    public void No_file_is_written_outside_of_the_data_folder(string path)
    {
        Assert.False(Files.WriteText(path, "x"));
        Assert.False(Files.Exists(path));
    }
}
