namespace TavinWendle.Tests;

public sealed class StorageTests : IDisposable
{
    private readonly HeadlessGame m_game = new();
    private readonly string m_folder = Directory.CreateTempSubdirectory("tavin").FullName;

    public void Dispose()
    {
        m_game.Dispose();
        Directory.Delete(m_folder, recursive: true);
    }

    [Fact]
    public void Preferences_outlive_the_run_whatever_their_keys()
    {
        string[] keys = ["progress.xml", "Assets/AssetPacks/", "assets/assetpacks/", "../out", "Ключ", new string('x', 300)];
        Preferences.Use(m_folder);
        foreach (string key in keys)
        {
            Assert.True(Preferences.SetText(key, $"<{key}>\n"));
        }
        Preferences.Use(m_folder);
        Assert.All(keys, key => Assert.Equal($"<{key}>\n", Preferences.GetText(key)));
        Assert.Equal(keys.Length, Directory.GetFiles(m_folder).Length);

        Preferences.Delete("progress.xml");
        Preferences.Use(m_folder);
        Assert.False(Preferences.Has("progress.xml"));
        File.WriteAllText(Path.Combine(m_folder, "other.txt"), "stays");
        Preferences.DeleteAll();
        Assert.Equal(["other.txt"], Directory.GetFiles(m_folder).Select(Path.GetFileName));
    }

    [Fact]
    public void Without_a_folder_preferences_hold_for_the_run()
    {
        string file = Path.Combine(m_folder, "file");
        File.WriteAllText(file, "");
        Preferences.Use(Path.Combine(file, "below"));
        Assert.False(Preferences.SetInt("Lives", 5));
        Assert.Equal(5, Preferences.GetInt("Lives"));
    }

    [Fact]
    public void A_full_disk_keeps_the_old_value_until_there_is_room_again()
    {
        Preferences.Use(m_folder);
        Preferences.SetText("progress", "old");

        // Nothing can be written where a folder is.
        string blocked = Directory.GetFiles(m_folder).Single() + ".new";
        Directory.CreateDirectory(blocked);
        Assert.False(Preferences.SetText("progress", "new"));
        Assert.Equal("new", Preferences.GetText("progress"));
        Directory.Delete(blocked);
        Assert.Equal("old", File.ReadAllText(Directory.GetFiles(m_folder).Single()));

        Assert.True(Preferences.SetText("progress", "new"));
        Preferences.Use(m_folder);
        Assert.Equal("new", Preferences.GetText("progress"));
    }

    /// <summary>A folder stands in for whoever reads the saved file: some systems replace neither.</summary>
    [Fact]
    public void A_file_that_somebody_reads_for_a_moment_is_saved_all_the_same()
    {
        Preferences.Use(m_folder);
        Preferences.SetText("progress", "old");
        string file = Directory.GetFiles(m_folder).Single();
        File.Delete(file);
        Directory.CreateDirectory(file);
        Thread reader = new(() =>
        {
            Thread.Sleep(100);
            Directory.Delete(file);
        });
        reader.Start();

        Assert.True(Preferences.SetText("progress", "new"));
        reader.Join();
        Assert.Equal("new", File.ReadAllText(file));
    }

    /// <summary>Such as a backup that runs when the game starts.</summary>
    [Fact]
    public void What_somebody_keeps_to_himself_for_a_moment_is_neither_lost_nor_another_game()
    {
        Preferences.Use(m_folder);
        Preferences.SetText("account", "Tom");
        Preferences.Use(m_folder);
        string file = Directory.GetFiles(m_folder).Single();
        DataFolder.Open(m_folder).Dispose();

        HoldForAMoment(file);
        Assert.Equal("Tom", Preferences.GetText("account"));
        HoldForAMoment(Directory.GetFiles(m_folder).Single(one => one != file));
        using DataFolder data = DataFolder.Open(m_folder);
        Assert.True(data.IsWritable);

        static void HoldForAMoment(string file)
        {
            FileStream held = new(file, FileMode.Open, FileAccess.ReadWrite, FileShare.None);
            new Thread(() =>
            {
                Thread.Sleep(100);
                held.Dispose();
            }).Start();
        }
    }

    [Fact]
    public void A_folder_deleted_while_the_game_runs_is_made_again()
    {
        Preferences.Use(m_folder);
        Preferences.SetText("progress", "old");
        Directory.Delete(m_folder, recursive: true);

        Assert.True(Preferences.SetText("progress", "new"));
        Preferences.Use(m_folder);
        Assert.Equal("new", Preferences.GetText("progress"));
    }

    [Fact]
    public void A_value_that_cannot_be_read_is_kept_beside_the_new_one()
    {
        Preferences.Use(m_folder);
        Preferences.SetText("progress", "old");
        string file = Directory.GetFiles(m_folder).Single();
        Preferences.Use(m_folder);
        using (new FileStream(file, FileMode.Open, FileAccess.ReadWrite, FileShare.None))
        {
            Assert.False(Preferences.Has("progress"));
        }
        Assert.True(Preferences.SetText("progress", "new"));
        Assert.Equal("new", File.ReadAllText(file));
        Assert.Equal("old", File.ReadAllText(file + ".unreadable"));
    }

    [Fact]
    public void A_value_without_end_is_put_aside_unread()
    {
        Preferences.Use(m_folder);
        Preferences.SetText("progress", "old");
        string file = Directory.GetFiles(m_folder).Single();
        using (FileStream stream = new(file, FileMode.Open))
        {
            stream.SetLength(1L << 32);
        }
        Preferences.Use(m_folder);
        Assert.True(Preferences.IsUnreadable("progress"));
        Assert.True(Preferences.SetText("progress", "new"));
        Assert.Equal("new", File.ReadAllText(file));
    }

    [Theory]
    [InlineData("")]
    [InlineData("/")]
    [InlineData("/below/..//")]
    public void Files_lie_in_their_folder_however_it_is_written(string end)
    {
        Files.Use(m_folder + end);

        Assert.True(Files.WriteText("logs/today.txt", "hello"));

        Assert.Equal("hello", File.ReadAllText(Path.Combine(m_folder, "logs", "today.txt")));
        Assert.Null(Files.FullPath($"../{Path.GetFileName(m_folder)}2/today.txt"));
        Assert.False(Files.DeleteFolder(""));
    }

    [Fact]
    public void One_folder_serves_one_game()
    {
        using DataFolder first = DataFolder.Open(m_folder);
        using DataFolder second = DataFolder.Open(m_folder);
        Assert.True(first.IsWritable);
        Assert.True(second.IsTaken);
    }

    [Fact]
    public void Each_request_is_answered_once_in_a_later_frame()
    {
        string file = Path.Combine(m_folder, "pack");
        File.WriteAllText(file, "content");
        Request.Serve("game://", request => Answer.Ok($"{request.Fields[0].Value}!"));
        List<string> heard = [];
        Request.Post("game://hello", [new("name", "Tavin")]).Send(request => heard.Add(request.Text));
        Request.Get(new Uri(file).AbsoluteUri).Send(request => heard.Add(request.Text));
        Request.Get("no address").Send(request => heard.Add(request.IsOk ? "ok" : "failed"));
        Assert.Empty(heard);
        m_game.WaitFor(() => heard.Count == 3);
        Assert.Equal(["Tavin!", "content", "failed"], [heard[0], .. heard.Skip(1).Order()]);
    }

    /// <summary>A program opened by a double click often gets no variable.</summary>
    [Theory]
    [InlineData("fr:en", "de_DE.UTF-8", "it-IT", "fr")]
    [InlineData("", "de_DE.UTF-8", "it-IT", "de-DE")]
    [InlineData("", "C.UTF-8", "it-IT", "it-IT")]
    [InlineData("", "", "it-IT", "it-IT")]
    [InlineData("", "", "", "en-US")]
    public void The_language_is_that_of_the_variables_or_else_of_the_window(string list, string named, string known, string language)
    {
        Dictionary<string, string> variables = new() { ["LANGUAGE"] = list, ["LC_ALL"] = "", ["LANG"] = named };
        Dictionary<string, string?> before = variables.Keys.ToDictionary(static name => name, Environment.GetEnvironmentVariable);
        foreach ((string name, string value) in variables)
        {
            Environment.SetEnvironmentVariable(name, value);
        }
        try
        {
            RunningGame.Begin();
            Device.Join(readLanguage: () => known);
            Assert.Equal(language, Device.Language);
        }
        finally
        {
            foreach ((string name, string? value) in before)
            {
                Environment.SetEnvironmentVariable(name, value);
            }
        }
    }

    [Theory]
    [InlineData("https://example.org/shop", true)]
    [InlineData("file:///etc/passwd", false)]
    [InlineData("calc.exe", false)]
    public void Only_web_addresses_are_opened(string address, bool opens)
    {
        string? opened = null;
        Device.Join(open: at => opened = at);
        Assert.Equal(opens, Device.OpenAddress(address));
        Assert.Equal(opens, opened is not null);
    }
}
