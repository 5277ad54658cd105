using System.Runtime.InteropServices;
using System.Text;
using System.Text.RegularExpressions;
using Config;
using TavinWendle.Builder;

namespace TavinWendle.Tests;

public sealed class ContentBuildTests : IDisposable
{
    private const string Square = """
        <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 20 10" data-anchor="10 8" data-slice="3 2 3 2" data-line="0" data-grey="" data-ids="Pieces/a1">
          <rect width="20" height="10" fill="#ff0000"/>
        </svg>
        """;

    private readonly string m_root = Directory.CreateTempSubdirectory("content").FullName;
    private readonly StringWriter m_messages = new() { NewLine = "\n" };
    private readonly ContentBuild m_build;

    public ContentBuildTests()
    {
        m_build = new ContentBuild(m_root, m_messages, cache: Path.Combine(m_root, "cache"));
        Write("game/art/Pieces/A1.svg", Square);
        Write("game/art/Pieces/A2.svg", Square.Replace("data-ids=\"Pieces/a1\"", "").Replace("#ff0000", "#00ff00"));
        Write("game/Game.xml", """<scene> <use t="Tile" name="first"/> </scene>""");
        Write("game/Tile.xml", """<sprite sprite="Pieces/A1" tag="tile"/>""");
        Write("texts/en-US/dialogs.txt", "dialog.exit.title = Leave?\\nReally?\n# a note\ncommon.ok = OK\n");
        Write("texts/fr-FR/dialogs.txt", "common.ok = D'accord\n");
    }

    private string Packs => Path.Combine(m_root, "artifacts", "packs");

    public void Dispose() => Directory.Delete(m_root, recursive: true);

    [Fact]
    public void Only_what_changed_is_made_again()
    {
        Assert.True(Run());
        Assert.Equal(2, m_build.Made.Sprites);
        Assert.True(Run());
        Assert.Equal((0, 0), m_build.Made);

        Write("game/art/Pieces/A2.svg", Square.Replace("data-ids=\"Pieces/a1\"", "").Replace("#ff0000", "#0000ff"));
        Assert.True(Run());
        Assert.Equal((1, 1), m_build.Made);

        Write("texts/en-US/dialogs.txt", "common.ok = Fine\n");
        Assert.True(Run());
        Assert.Equal((1, 0), m_build.Made);
    }

    /// <summary>Else a change of it would leave old pictures and sounds.</summary>
    [Fact]
    public void Whatever_is_made_is_kept_under_the_source_that_made_it() =>
        Assert.Distinct(new[] { "Art/", "Sound/", "Packs/", "Packs/Sheets/" }.Select(OwnSource.HashOf));

    /// <summary>A folder of packs can be copied while another build changes it.</summary>
    [Fact]
    public void A_pack_that_is_older_than_the_list_of_packs_is_made_again()
    {
        string words = Path.Combine(Packs, "res");
        Assert.True(Run());
        byte[] old = File.ReadAllBytes(words);
        Write("texts/en-US/dialogs.txt", "common.ok = Fine\n");
        Assert.True(Run());
        byte[] made = File.ReadAllBytes(words);
        File.WriteAllBytes(words, old);
        File.Delete(Path.Combine(Packs, "stamp.txt"));

        Assert.True(Run());

        Assert.Equal((1, 0), m_build.Made);
        Assert.Equal(made, File.ReadAllBytes(words));
    }

    /// <summary>Windows replaces no file that is open. Elsewhere the game reads on in the old one.</summary>
    [Fact]
    public void Who_builds_beside_an_open_game_gets_new_packs_or_is_told_to_close_it()
    {
        string words = Path.Combine(Packs, "res");
        Assert.True(Run());
        byte[] old = File.ReadAllBytes(words);
        using (FileStream game = File.OpenRead(words))
        {
            Write("texts/en-US/dialogs.txt", "common.ok = Fine\n");

            Assert.Equal(!OperatingSystem.IsWindows(), Run());

            Assert.Equal(OperatingSystem.IsWindows(), m_messages.ToString().Contains("another program has res open: close the game", StringComparison.Ordinal));
            byte[] read = new byte[old.Length];
            game.ReadExactly(read);
            Assert.Equal(old, read);
        }

        Assert.True(Run(), m_messages.ToString());

        Assert.NotEqual(old, File.ReadAllBytes(words));
    }

    /// <summary>Only Windows minds it.</summary>
    [Fact]
    public void A_scanner_that_reads_each_new_file_for_a_moment_stops_no_build()
    {
        using FileSystemWatcher scanner = new(m_root) { IncludeSubdirectories = true };
        scanner.Created += static (_, made) =>
        {
            try
            {
                using FileStream file = new(made.FullPath, FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
                Thread.Sleep(30);
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                // A folder, or gone already.
            }
        };
        scanner.EnableRaisingEvents = true;

        Assert.True(Run(), m_messages.ToString());
    }

    /// <summary>Whoever publishes the game meanwhile would publish it without them.</summary>
    [Fact]
    public void Other_builds_take_the_packs_before_until_new_ones_are_ready()
    {
        Assert.True(Run());
        Write("game/Panel.xml", "<node>\n <spite/>\n</node>");

        Assert.False(Run());

        Assert.True(File.Exists(Path.Combine(Packs, "stamp.txt")));
    }

    [Theory]
    [InlineData("levels/Level_1_1.xml~")]
    [InlineData("texts/en-US/dialogs.txt.bak")]
    [InlineData("game/#Tile.xml#")]
    [InlineData("game/.#Tile.xml")]
    [InlineData("tables/Thumbs.db")]
    public void What_editors_and_systems_leave_beside_a_file_is_no_content(string file)
    {
        Write(file, "common.ok = Fine\n");

        Assert.True(Run(), m_messages.ToString());
    }

    [Theory]
    [InlineData("utf-8")]
    [InlineData("utf-16")]
    public void A_file_with_a_mark_for_its_encoding_is_read_by_the_game_too(string encoding)
    {
        string file = Path.Combine(m_root, "content", "game", "Tile.xml");
        File.WriteAllText(file, File.ReadAllText(file), Encoding.GetEncoding(encoding));
        Assert.True(Run(), m_messages.ToString());
        using HeadlessGame game = new();

        Assert.NotNull(Pack.Open(Path.Combine(Packs, "common")).Find("Tile"));
    }

    [Fact]
    public async Task Of_two_builds_at_once_the_second_finds_all_made()
    {
        ContentBuild second = new(m_root, TextWriter.Null, cache: Path.Combine(m_root, "cache"));

        bool[] ends = await Task.WhenAll(Task.Run(Run), Task.Run(second.Run));

        Assert.Equal([true, true], ends);
        Assert.Equal(2, m_build.Made.Sprites + second.Made.Sprites);
    }

    [Fact]
    public void A_disk_that_refuses_a_pack_is_told()
    {
        Directory.CreateDirectory(Path.Combine(Packs, "res"));

        Assert.False(Run());

        Assert.Contains("error CONTENT: res can't be changed: ", m_messages.ToString());
    }

    [Fact]
    public void The_game_finds_everything_in_the_packs()
    {
        Assert.True(Run(), m_messages.ToString());
        using HeadlessGame game = new();
        SoftwareDisplay display = new();
        Screen.Display = display;

        PackLoad load = PackCache.Current.Load(Path.Combine(Packs, "graphicscommon.fhd"), "");
        game.Until(() => load.IsDone);
        Pack.Open(Path.Combine(Packs, "scenecommon"));
        Pack.Open(Path.Combine(Packs, "common"));
        Pack.Open(Path.Combine(Packs, "res"));
        Scene.Source = new ContentScenes(Library.Current);
        Scene.Load("Game");
        game.Until(static () => Scene.Name == "Game");

        Sprite sprite = Scene.FindTagged("tile")!.GetComponent<SpriteRenderer>()!.Sprite!;
        Assert.Equal(new Vector2(20, 10), sprite.Size);
        Assert.True(Vector2.Distance(new Vector2(0.5f, 0.2f), sprite.Pivot) < 0.001f);
        Assert.Equal(new Borders(3, 2, 3, 2), sprite.Borders);
        Assert.Equal(new Vector2(40, 20), sprite.Source.Size);
        Assert.NotNull(sprite.Grey);
        Assert.Equal(sprite.Source, Library.Current.Sprite("Pieces/a1").Source);
        Assert.Equal("Leave?\\nReally?", ConfigsCache.Instance.GetConfigData("en-US").GetValue<string>("dialog.exit.title"));
        Assert.Equal("D'accord", ConfigsCache.Instance.GetConfigData("fr-FR").GetValue<string>("common.ok"));
        Assert.Equal("Leave?\\nReally?", ConfigsCache.Instance.GetConfigData("fr-FR").GetValue<string>("dialog.exit.title"));
    }

    /// <summary>In colours, in grey, and the one beside it on the sheet.</summary>
    [Fact]
    public void Machines_with_little_memory_see_the_same_pictures()
    {
        Assert.True(Run(), m_messages.ToString());

        byte[] seen = Look("graphicscommon.fhd");

        Assert.Equal([0xff0000ff, 0xff4c4c4c, 0xff00ff00], MemoryMarshal.Cast<byte, uint>(seen).ToArray().Distinct().Where(static colour => colour != 0xff000000));
        Assert.Equal(seen, Look("graphicscommon.hd"));

        byte[] Look(string name)
        {
            using HeadlessGame game = new();
            Screen.Display = new SoftwareDisplay();
            Screen.Resize(32, 64);
            Camera.Main.Size = 32;
            Pack pack = Pack.Open(Path.Combine(Packs, name));
            Sprite first = pack.Sprite("Pieces/A1")!;
            foreach ((Sprite sprite, float y) in new[] { (first, 20f), (first.Grey!, 0f), (pack.Sprite("Pieces/A2")!, -20f) })
            {
                new SceneObject("picture") { LocalPosition = new Vector3(0, y, 0) }.Add(new SpriteRenderer { Sprite = sprite });
            }
            game.Frame();
            return Screen.Display.Read(null);
        }
    }

    /// <summary>A tower would hide the piece above it; an acorn, and whatever stands on no cell, keeps its size.</summary>
    [Theory]
    [InlineData("0 0 128 160", 5, 119)]
    [InlineData("0 0 128 160", 60, 78)]
    [InlineData("0 0 130 160", 5, 133)]
    public void A_piece_stays_below_the_next_row(string canvas, int top, float height)
    {
        Write("game/art/Pieces/A2.svg", $"""
            <svg xmlns="http://www.w3.org/2000/svg" viewBox="{canvas}" data-anchor="64 138" data-line="0"><rect x="40" y="{top}" width="40" height="{138 - top}" fill="#ff0000"/></svg>
            """);
        Assert.True(Run(), m_messages.ToString());
        using HeadlessGame game = new();
        PackLoad load = PackCache.Current.Load(Path.Combine(Packs, "graphicscommon.fhd"), "");
        game.Until(() => load.IsDone);

        float zoom = Library.Current.Sprite("Pieces/A2").Size.Y / 160;

        Assert.Equal(height, (138 - top) * zoom, 0.5f);
    }

    [Fact]
    public void Settings_and_levels_get_their_types()
    {
        WritePieces();
        Write("tables/MainConfig.xml", """<config CdnUrl="http://x/"> <SyncSettings MinDelayBeetweenUploads="60"/> </config>""");
        Write("levels/Level_1_1.xml", """
            <level complexity="1" isUseGbox="true">
              <missions MovesLimit="9" Score="100"/> <fantomHint moves="5"> <missions Score="80"/> </fantomHint>
              <reward Coin="5"/>
              <field> <cells>
                  00 00 00 00
                  00 00 00 00
                  00 00 00 00
                  00 00 00 00
              </cells> <building targetOffset="1 2"> <missions Build_A3="1" Collect_Wood="2"/> </building> <soul_3-0 type="PieceSoul" keysCount="2"/> <soul_0-0 type="PieceWithCargoSoul" cargo="Wood:2"/> </field>
              <dropSequence first="A1 A1 $R(30, A2x:0.5)"/>
            </level>
            """);
        Assert.True(RunWithoutPictures(), m_messages.ToString());
        using HeadlessGame game = new();
        Pack.Open(Path.Combine(Packs, "res"));

        Container level = ConfigsCache.Instance.GetConfigData("Level_1_1");

        Assert.Equal(1, level.GetValue<int>("complexity"));
        Assert.True(level.GetValue<bool>("isUseGbox"));
        Assert.Equal(80, level.GetValue<int>("fantomHint/missions/Score"));
        Assert.Equal(5, level.GetValue<int>("reward/Coin"));
        Assert.Equal(new Vector2(1, 2), level.GetValue<Vector2>("field/building/targetOffset"));
        Assert.Equal(2, level.GetValue<int>("field/soul_3-0/keysCount"));
        Assert.Equal("A1 A1 $R(30, A2x:0.5)", level.GetValue<string>("dropSequence/first"));
        Assert.Equal(60, ConfigsCache.Instance.GetConfigData("MainConfig").GetValue<int>("SyncSettings/MinDelayBeetweenUploads"));
    }

    [Fact]
    public void A_level_as_a_person_writes_it_can_be_played()
    {
        WritePieces();
        Write("levels/Level_1_1.xml", """
            <level complexity="1">
              <field> <cells>
                  00 -- -- -- --
                  -- 00 00 00 --
                  00 00 00 00 00
                  A1 00 00 00 00
              </cells> </field>
              <missions MovesLimit="20" Build_A2="3"/> <reward Coin="5"/>
              <dropSequence first="A1 A1 $R(30, A2x:0.5)"/>
            </level>
            """);
        Assert.True(RunWithoutPictures(), m_messages.ToString());
        using HeadlessGame game = new();
        ShippedFiles.Folder = Packs;
        Pack.Open(Path.Combine(Packs, "res"));

        LevelMedaData listed = Assert.Single(LevelsMeta.LoadLevelMetaDataForWorldFromCache(1));
        Price[] rewards = [new(CurrencyType.Coin, 5), new(CurrencyType.Coin, 20)];
        Assert.Equal(("Level_1_1", 1), (listed.LevelName, listed.Complexity));
        Assert.Equal(rewards, listed.Rewards);
        LevelConfig level = LevelConfig.Load("Level_1_1");

        Assert.Equal(5, level.CellPositions[0].Width);
        Assert.Equal(PieceType.A1, level.Fields[0][0, 0]);
        Assert.Equal(PieceType.Wall, level.Fields[0][4, 2]);
        Assert.Equal(rewards, level.Rewards);
        Mission moves = GameManager.Instance!.MissionController.GetFirstMissionByName("MovesLimit")!;
        Mission build = GameManager.Instance.MissionController.GetFirstMissionByName("Build_A2")!;
        Assert.Equal((20, 0, MissionTargetAction.Fail), (moves.CurrentValue, moves.TargetValue, moves.TargetAction));
        Assert.Equal((0, 3, MissionTargetAction.Success), (build.CurrentValue, build.TargetValue, build.TargetAction));
    }

    [Fact]
    public void All_faults_are_told_at_once_and_nothing_is_made()
    {
        Write("game/Panel.xml", "<node>\n <spite/>\n <use t=\"Tyle\"/>\n</node>");
        Write("main/Start.xml", "<node> <use t=\"Tile\"/> </node>");
        Write("levels/Level_1_1.xml", "<level complexiti=\"1\">\n <feild/>\n</level>");
        Write("game/more/tile.xml", "<node/>");
        Write("game/Broken.xml", "<node>\n</nod>");

        Assert.False(Run());

        string[] lines = ReadMessages();
        Assert.Contains("content/game/Panel.xml(2): error CONTENT: there is no element \"spite\"; did you mean \"sprite\"?", lines);
        Assert.Contains("content/game/Panel.xml(3): error CONTENT: there is no template \"Tyle\"; did you mean \"Tile\"?", lines);
        Assert.Contains(lines, static line => line.StartsWith("content/main/Start.xml(1): error CONTENT: there is no template \"Tile\"", StringComparison.Ordinal));
        Assert.Contains(lines, static line => line.StartsWith("content/levels/Level_1_1.xml(1): error CONTENT: nothing reads \"complexiti\"; did you mean \"complexity\"?", StringComparison.Ordinal));
        Assert.Contains("content/levels/Level_1_1.xml(2): error CONTENT: nothing reads <feild> here; did you mean \"field\"?", lines);
        Assert.Contains(lines, static line => line.StartsWith("content/game/more/tile.xml(1): error CONTENT: the name \"tile\" is taken by game/Tile.xml", StringComparison.Ordinal));
        Assert.Contains(lines, static line => line.StartsWith("content/game/Broken.xml(2): error CONTENT:", StringComparison.Ordinal));
        Assert.False(File.Exists(Path.Combine(Packs, "res")));
    }

    [Theory]
    [InlineData("game/Tile.xml", "<node>\n <sprite sprite=\"Pieces/A11\"/>\n</node>", "2): error CONTENT: there is no picture \"Pieces/A11\"; did you mean \"Pieces/A1\"?")]
    [InlineData("game/art/Pieces/A2.svg", "<svg xmlns=\"http://www.w3.org/2000/svg\" viewBox=\"0 0 20 10\">\n <rect width=\"9\" height=\"9\" fill=\"url(#wod)\"/>\n</svg>", "2): error CONTENT: the kit has no fill \"wod\"; did you mean \"wood\"?")]
    [InlineData("game/art/Pieces/A2.svg", "<svg xmlns=\"http://www.w3.org/2000/svg\" viewBox=\"0 0 20 10\">\n <rect widht=\"9\" height=\"9\"/>\n</svg>", "2): error CONTENT: <rect> has no \"widht\"; did you mean \"width\"?")]
    [InlineData("game/art/Pieces/A2.svg", "<svg xmlns=\"http://www.w3.org/2000/svg\" viewBox=\"0 0 20 10\">\n <image href=\"photo.png\"/>\n</svg>", "2): error CONTENT: the picture only links \"photo.png\"")]
    [InlineData("game/sounds/snore.xml", "<sound>\n <noise note=\"120 700\" lenght=\"1\"/>\n</sound>", "2): error CONTENT: <noise> has no \"lenght\"; did you mean \"length\"?")]
    [InlineData("game/sounds/snore.xml", "<sound>\n <noise note=\"120 700\"/>\n <tone voice=\"throat\" note=\"300\" mouth=\"x\"/>\n</sound>", "3): error CONTENT: a throat cannot say \"x\"")]
    [InlineData("game/sounds/jig.xml", "<music order=\"a b\">\n <part name=\"a\"> <tone>C4 . . . . . . .</tone> </part>\n <part name=\"b\">\n <tone voice=\"lut\">C4 . . . . . . .</tone> </part>\n</music>", "4): error CONTENT: there is no instrument \"lut\"")]
    [InlineData("game/Tile.xml", "<node>\n <yse t=\"Panel\"/>\n</node>", "2): error CONTENT: there is no element \"yse\"; did you mean \"use\"?")]
    [InlineData("tables/CommonTasks.json", "[\n {\"$type\": \"ComboTask, TavinWendle\", \"Uid\": \"Combo5\", \"Rewrad\": []}\n]", "2): error CONTENT: no task has \"Rewrad\"; did you mean \"Reward\"?")]
    [InlineData("texts/en-US/dialogs (1).txt", "common.ok = Fine", "1): error CONTENT: nothing can be named with a blank; if this is a copy, keep it outside of the content")]
    [InlineData("texts/en-US/dialogs-old.txt", "common.no = No\ncommon.ok = OK\ndialog.exit.title = Leave?", "2): error CONTENT: the key \"common.ok\" is taken by texts/en-US/dialogs.txt (and 1 more like it)")]
    [InlineData("texts/en-US/more.txt", "common.no = No\n\ncommon.no = No", "3): error CONTENT: the key \"common.no\" is taken by line 1")]
    [InlineData("texts/en-US/more.txt", "common.no = No\ncommon.cafe = Caf\uFFFD", "2): error CONTENT: a letter in this line can't be read: save the file as UTF-8")]
    [InlineData("levels/Level_1_1b.xml", "<level/>", "1): error CONTENT: no world has a level \"Level_1_1b\"; did you mean \"Level_1_1\"?")]
    [InlineData("levels/Level_1_1.xml.txt", "<level/>", "1): error CONTENT: nothing reads this file: here a name ends with .xml")]
    public void One_mistake_is_told_once_with_its_line(string file, string text, string told)
    {
        Write(file, text);

        Assert.False(Run());

        Assert.StartsWith($"content/{file}({told}", Assert.Single(ReadMessages(), static line => line.Contains("error", StringComparison.Ordinal)));
    }

    [Theory]
    [InlineData("00 00 00\n00 00 00 00\n00 00 00", "", "4): error CONTENT: this row has 4 cells, the others 3")]
    [InlineData("00 00\n00 00 00\n00 00 00", "", "3): error CONTENT: this row has 2 cells, the others 3")]
    [InlineData("00 00 00\n00\t00 00 00\n\n00 00 00", "", "4): error CONTENT: this row has 4 cells, the others 3")]
    [InlineData("00 00 00\n00 00 00\n00 00 00", "FF 00 00\nFF 00 00", "6): error CONTENT: modifiers has 3 x 2 cells, but cells 3 x 3")]
    public void A_row_that_is_wrong_in_a_level_is_told(string cells, string modifiers, string told)
    {
        Write("levels/Level_1_1.xml", $"<level>\n<field> <cells>\n{cells}\n</cells> <modifiers>\n{modifiers}\n</modifiers> </field>\n</level>");

        Assert.False(Run());

        Assert.Contains($"content/levels/Level_1_1.xml({told}", ReadMessages());
    }

    [Fact]
    public void Sounds_that_code_plays_by_name_are_found() => Assert.Equal([("snore", 2), ("yawn", 3), ("sigh", 3), ("hum", 4)], CodeSounds.FindIn("""
        private const string Quiet = "hum";
        this.AddButton(new() { Text = "ok" }, () => GameSoundManager.PlaySound("snore", delay: Wait(2))).Find("bed");
        PlayIf(isShow, IsTired() ? "yawn" : "sigh");
        PlaySoundLimit(Quiet);
        """));

    [Fact]
    public void A_picture_can_be_saved_by_any_drawing_program()
    {
        Write("game/art/Pieces/A2.svg", """
            <?xml version="1.0"?>
            <!DOCTYPE svg PUBLIC "-//W3C//DTD SVG 1.1//EN" "http://www.w3.org/Graphics/SVG/1.1/DTD/svg11.dtd" [ <!ENTITY own "http://example.org/own"> ]>
            <svg version="1.1" xmlns="http://www.w3.org/2000/svg" xmlns:own="&own;" viewBox="0 0 20 10" own:grid="5" data-ids="Pieces/Other" style="fill-rule:evenodd" xml:space="preserve">
              <metadata id="notes"/> <own:view zoom="2"> <own:page/> </own:view> <rect own:label="Ground" width="20" height="10" style="fill:#00ff00"/>
            </svg>
            """);
        Write("game/Tile.xml", """<sprite sprite="Pieces/Other"/>""");

        Assert.True(Run(), m_messages.ToString());
    }

    [Theory]
    [InlineData("", true)]
    [InlineData("data-open=\"right\"", false)]
    [InlineData("data-open=\"left\"", true)]
    public void A_picture_that_is_cut_off_is_told_unless_a_window_ends_there(string open, bool isTold)
    {
        Write("game/art/Pieces/A2.svg", $"""<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 40 40" {open}> <rect x="20" y="15" width="30" height="10" fill="#ff0000"/> </svg>""");

        m_build.Check();

        Assert.Equal(isTold, m_messages.ToString().Contains("A2.svg(1): error CONTENT: the drawing is cut off at the right", StringComparison.Ordinal));
    }

    [Fact]
    public void A_damaged_pack_ends_its_load_and_nothing_else()
    {
        Assert.True(Run());
        string pack = Path.Combine(Packs, "graphicscommon.fhd");
        byte[] bytes = File.ReadAllBytes(pack);
        File.WriteAllBytes(pack, bytes[..(bytes.Length / 2)]);
        using HeadlessGame game = new();

        PackLoad damaged = PackCache.Current.Load(pack, "");
        PackLoad missing = PackCache.Current.Load(Path.Combine(Packs, "nothing"), "");
        game.Until(() => damaged.IsDone && missing.IsDone);

        Assert.NotNull(damaged.Error);
        Assert.NotNull(missing.Error);
        Assert.Equal("missing", Library.Current.Sprite("Pieces/A1").Name);
    }

    [Fact]
    public void A_pack_from_elsewhere_is_kept_under_its_version()
    {
        Assert.True(Run());
        using HeadlessGame game = new() { ExpectsErrors = true };
        PackCache cache = PackCache.Current;
        cache.Folder = Path.Combine(m_root, "kept");
        string address = new Uri(Path.Combine(Packs, "common")).AbsoluteUri;
        PackLoad Load(string version)
        {
            PackLoad load = cache.Load(address, version);
            game.WaitFor(() => load.IsDone);
            return load;
        }

        Assert.False(cache.IsKept(address, "1"));
        Pack open = Load("1").Pack!;
        Assert.Same(open, Load("1").Pack);
        Assert.True(cache.IsKept(address, "1"));
        Assert.False(cache.IsKept(address, "2"));

        open.Unload();
        File.WriteAllText(Directory.GetFiles(cache.Folder)[0], "not a pack");
        Assert.NotNull(Load("1").Error);
        Assert.False(cache.IsKept(address, "1"));
        open = Load("1").Pack!;
        cache.Clear();
        open.Unload();
        Assert.False(cache.IsKept(address, "1"));
    }

    private bool Run()
    {
        m_messages.GetStringBuilder().Clear();
        return m_build.Run();
    }

    /// <summary>Each system writes paths in its own way.</summary>
    private string[] ReadMessages() => m_messages.ToString().Replace(Path.DirectorySeparatorChar, '/').Split('\n', StringSplitOptions.RemoveEmptyEntries);

    /// <summary>The plan names all that is missing; then the build goes on without it.</summary>
    private bool RunWithoutPictures()
    {
        Assert.False(Run());
        Write("plan/to-come.txt", string.Join('\n', Regex.Matches(m_messages.ToString(), "there is no \\w+ \"([^\"]+)\"").Select(static missing => missing.Groups[1].Value).Distinct()));
        return Run();
    }

    /// <summary>A level is checked against the game's own pieces, and they bring all templates and words along.</summary>
    private void WritePieces()
    {
        string root = AppContext.BaseDirectory;
        while (!File.Exists(Path.Combine(root, "global.json")))
        {
            root = Path.GetDirectoryName(root)!;
        }
        Directory.Delete(Path.Combine(m_root, "content"), recursive: true);
        string content = Path.Combine(root, "content");
        foreach (string file in Directory.GetFiles(content, "*.*", SearchOption.AllDirectories))
        {
            string name = Path.GetRelativePath(content, file).Replace('\\', '/');
            if (name.Split('/') is ["start" or "main" or "game" or "event", "templates", ..] or ["texts", "en-US", ..])
            {
                Write(name, File.ReadAllText(file));
            }
        }
    }

    private void Write(string name, string text)
    {
        string path = Path.Combine(m_root, "content", name);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }
}
