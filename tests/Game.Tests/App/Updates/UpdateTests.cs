/*
 * Takes client updates all the way from the server's list to the installed files. PutUp and List
 * lay archives and the list on a loopback server, Begin starts a game on the test installation and
 * installs what is pending, and Fetch asks the server and waits for the download to end. Archives
 * and list have to be up before Fetch, and a second Begin on the same installation plays the next
 * start. Whether an update has arrived is read from InstantMovesCount, from the names under
 * Updates and from the ids kept in UserManager.
 */
using System.IO.Compression;
using Config;

namespace TavinWendle.Tests;

public sealed class UpdateTests : IDisposable
{
    private readonly LoopbackServer m_server = new();
    private readonly TestInstallation m_installation = new();

    public void Dispose()
    {
        m_installation.Dispose();
        m_server.Dispose();
    }

    [Fact]
    public void An_update_is_fetched_now_and_installed_at_the_next_start()
    {
        PutUp("7", ("GameData.xml", Balance(11)), ("notes/about.xml", "<a/>"), ("notes/tasks.json", "[{}]"), ("notes/more.txt", "\n[{}]"));
        PutUp("9", ("GameData.xml", Balance(22)));
        List("7", "9");

        Begin();
        Fetch();
        Assert.True(UpdatesManager.Instance.IsPendingUpdate);
        // Fetching alone must not touch the running game. The new number may show after the next
        // Begin and no earlier.
        Assert.NotEqual(22, GameData.Instanse.InstantMovesCount);
        // The pending ids are kept with the user's data, so they must be saved before the next
        // start can find them.
        UserManager.ForceSave();

        Begin();
        // Both updates bring GameData, and 9 is listed after 7, so its 22 wins over 11.
        Assert.Equal(22, GameData.Instanse.InstantMovesCount);
        // GameData is the one entry that leaves a file, under the ending .bytes. The three entries
        // under notes leave none.
        Assert.Equal(["GameData.bytes"], Files.AllNames("Updates", "*"));
        Assert.False(Files.HasFolder("UpdatesTempDir"));

        // The empty list brings nothing new. It is fetched to see that the request names both
        // installed ids.
        List();
        Fetch();
        Assert.Equal("POST v2/client-update/get-updates-list installed_ids=7,9", m_server.Asked[^1]);
    }

    /// <summary>The update's id, what its archive holds, and what happens to the archive on the way.</summary>
    public static TheoryData<string, string, string> BadUpdates => new()
    {
        { "../1", "GameData.xml", "" },
        { "..\\1", "GameData.xml", "" },
        { "1", "../../outside.xml", "" },
        { "1", "..\\outside.xml", "" },
        { "1", "/tmp/outside.xml", "" },
        { "1", "C:/outside.xml", "" },
        { "1", "GameData.xml", "lost" },
        { "1", "GameData.xml", "cut" },
        { "1", "GameData.xml", "changed" },
        { "1", "GameData.xml", "no text" },
        { "1", "GameData.xml", "endless" },
    };

    [Theory]
    [MemberData(nameof(BadUpdates))]
    public void A_bad_update_leaves_no_trace(string id, string entry, string fault)
    {
        // Two faults lie in the text itself: XML that breaks off, and a good document followed by
        // 20 << 20 = 20,971,520 spaces.
        byte[] archive = Zip((entry, fault switch
        {
            "no text" => "<GameData",
            "endless" => Balance(33) + new string(' ', 20 << 20),
            _ => Balance(33),
        }));
        // The end record of a zip takes 22 bytes, so cutting 30 removes it. Byte 60 lies behind
        // the 30 bytes of the entry's header and the 12 of its name, so one bit of the content
        // changes and the checksum no longer fits.
        m_server.Put("1.zip", fault switch
        {
            "cut" => archive[..^30],
            "changed" => [.. archive.Select(static (one, at) => at == 60 ? (byte)(one ^ 1) : one)],
            _ => archive,
        });
        // For "lost" the list names an archive that was not put on the server.
        ListFiles((id, fault == "lost" ? "nowhere.zip" : "1.zip"));
        Begin();
        int moves = GameData.Instanse.InstantMovesCount;
        // Noted beforehand, so that something of this name which already lay beside the
        // installation does not count as a trace.
        string[] before = Directory.GetFileSystemEntries(Path.GetDirectoryName(m_installation.Folder)!, "*outside*");

        Fetch();

        Assert.False(UpdatesManager.Instance.IsPendingUpdate);
        Assert.Equal([], Files.AllNames(".", "*.zip"));
        Assert.False(Files.HasFolder("UpdatesTempDir"));
        Assert.Equal(before, Directory.GetFileSystemEntries(Path.GetDirectoryName(m_installation.Folder)!, "*outside*"));
        // Saved and started once more, because an id wrongly kept as pending would be installed
        // here and change the number.
        UserManager.ForceSave();
        Begin();
        Assert.Equal(moves, GameData.Instanse.InstantMovesCount);
    }

    [Fact]
    public void An_installation_that_is_cut_off_anywhere_is_finished_at_the_next_start()
    {
        PutUp("1", ("GameData.xml", Balance(11)));
        PutUp("2", ("GameData.xml", Balance(22)), ("MainConfig.xml", "<config/>"));
        InstallFirstAndFetchSecond();
        // Every copy made below must already know that update 1 is installed and update 2 is
        // pending.
        UserManager.ForceSave();

        // Each step of the installation writes to the log, and the power may go at any of them.
        List<TestInstallation> disks = [];
        Action<LogEntry> cut = _ => disks.Add(m_installation.Copy());
        Log.Written += cut;
        UpdatesManager.Instance.ApplyPendingUpdate();
        Log.Written -= cut;

        // At least three copies, so that the loop really meets the installation at different
        // stages.
        Assert.True(disks.Count > 2);
        foreach (TestInstallation disk in disks)
        {
            using (disk)
            {
                // Begin checks the integrity and then installs what is pending. Wherever the copy
                // was cut off, that has to lead to the same files, ids and number.
                Begin(disk);
                Assert.Equal(22, GameData.Instanse.InstantMovesCount);
                Assert.Equal("1,2", UserManager.Instance.GetValue(UMFields.APPLIED_UPDATE_IDS));
                Assert.Equal(["GameData.bytes", "MainConfig.bytes"], Files.AllNames("Updates", "*"));
            }
        }
    }

    [Fact]
    public void An_installation_that_fails_changes_nothing()
    {
        PutUp("1", ("GameData.xml", Balance(11)));
        PutUp("2", ("GameData.xml", Balance(22)), ("Added.xml", "<a/>"), ("MainConfig.xml", "<a/>"));
        InstallFirstAndFetchSecond();

        // No file can be written where a folder is.
        Directory.CreateDirectory(Path.Combine(m_installation.Folder, "Updates", "MainConfig.bytes"));
        UpdatesManager.Instance.ApplyPendingUpdate();

        // MainConfig is the last entry, so the others may have been written before it fails.
        // Update 1's GameData must be in force again and Added must be gone.
        Assert.Equal(11, GameData.Instanse.InstantMovesCount);
        Assert.Equal(["GameData.bytes"], Files.Names("Updates", "*"));
        Assert.Equal("1", UserManager.Instance.GetValue(UMFields.APPLIED_UPDATE_IDS));
        // The failed update is no longer pending either, so the next start does not try it again.
        Assert.Equal("", UserManager.Instance.GetValue(UMFields.PENDING_UPDATE_IDS));
    }

    [Fact]
    public void Nobody_asks_again_before_the_time_has_come()
    {
        using HeadlessGame game = Begin();
        List();
        // In seconds, and exactly the hour by which the clock is put forward below. The second
        // Fetch falls inside it and sends nothing.
        ConfigsCache.Instance.GetConfigData("MainConfig").SetValue("UpdatesSettings/ClientUpdatesCheckTime", 3600);
        Fetch();
        Fetch();
        Assert.Single(m_server.Asked);
        Clock.Set(Clock.UtcNow.AddHours(1));
        Fetch();
        Assert.Equal(2, m_server.Asked.Count);
    }

    /// <summary>
    /// Without an argument it starts on the shared installation, which keeps its files from one
    /// call to the next. The host loses its last slash because one is put between host and
    /// protocol. Integrity is checked before the pending update is applied, so that a half-done
    /// installation is dealt with first.
    /// </summary>
    private HeadlessGame Begin(TestInstallation? installation = null)
    {
        HeadlessGame game = (installation ?? m_installation).Start();
        NetworkUtils.Instance.Init(new BackendSettings { Host = m_server.Address.TrimEnd('/'), Protocol = "v2" });
        UpdatesManager.Instance.CheckIntegrity();
        UpdatesManager.Instance.ApplyPendingUpdate();
        return game;
    }

    /// <summary>
    /// Leaves update 1 installed and update 2 fetched but pending. The second List replaces the
    /// first, as both are put at the same address.
    /// </summary>
    private void InstallFirstAndFetchSecond()
    {
        List("1");
        Begin();
        Fetch();
        UpdatesManager.Instance.ApplyPendingUpdate();
        List("2");
        Fetch();
    }

    private void Fetch()
    {
        UpdatesManager.Instance.CheckAndDownloadUpdates();
        // Either state ends the wait: Idle if there is nothing to install, ReadyToApply if there
        // is.
        m_installation.WaitFor(static () => UpdatesManager.Instance.State is ClientUpdateState.Idle or ClientUpdateState.ReadyToApply);
    }

    private void PutUp(string id, params (string, string)[] files) => m_server.Put($"{id}.zip", Zip(files));

    private void List(params string[] ids) => ListFiles([.. ids.Select(static id => (id, $"{id}.zip"))]);

    private void ListFiles(params (string Id, string File)[] updates) => m_server.Put("v2/client-update/get-updates-list", Json.Write(new
    {
        result = new { message = new { updates = updates.Select(update => new { id = update.Id, url = m_server.Address + update.File }) } },
    }));

    private static string Balance(int moves) => $"<GameData><InstantMovesCount>{moves}</InstantMovesCount></GameData>";

    private static byte[] Zip(params (string Name, string Text)[] files)
    {
        using MemoryStream bytes = new();
        // The archive writes its directory when it is disposed, so the bytes may be taken only
        // after this block.
        using (ZipArchive archive = new(bytes, ZipArchiveMode.Create))
        {
            // An archive that is being created allows one open entry at a time. The writer closes
            // its entry at the end of each round.
            foreach ((string name, string text) in files)
            {
                using StreamWriter writer = new(archive.CreateEntry(name, CompressionLevel.NoCompression).Open());
                writer.Write(text);
            }
        }
        return bytes.ToArray();
    }
}
