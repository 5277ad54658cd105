/*
 * Checks how the sheets of a pack reach the graphics card bit by bit, and which detail is kept
 * there. PackSheet writes a pack into a temporary folder, the engine loads it, and SlowCard stands
 * in for the display and records which level has become drawable. Level 0 is full detail and each
 * further level halves the sides. The arrival tests switch off virtual time and wait with WaitFor,
 * because loading takes real time. Two tests work on SheetBytes alone, packing pixels and
 * unpacking them again.
 */
using System.IO.Compression;

namespace TavinWendle.Tests;

public sealed class SheetTests : IDisposable
{
    /// <summary>A text that the pack has lost.</summary>
    private const string Lost = "lost";

    private readonly HeadlessGame m_game = new();
    private readonly string m_file = Path.Combine(Directory.CreateTempSubdirectory("sheets").FullName, "trees.fhd");

    public void Dispose()
    {
        // The game goes first, then the folder with its pack file.
        m_game.Dispose();
        Directory.Delete(Path.GetDirectoryName(m_file)!, recursive: true);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_sheet_that_is_drawn_while_it_arrives_is_soon_whole(bool isCovered)
    {
        m_game.Run.Time.IsVirtual = false;
        SlowCard card = new();
        Screen.Display = card;
        PackSheet(2048, 1024, "tree");
        Pack pack = Pack.Open(m_file);
        SpriteRenderer picture = Studio.Node("picture").Add<SpriteRenderer>();
        Sprite? tree = pack.Sprite("tree");
        // A busy machine takes long to unpack it, and what nobody expects any more doesn't come.
        m_game.WaitFor(() =>
        {
            // Has to be repeated in every round, since an expectation that is not renewed lapses.
            Screen.Expect(tree);
            return card.RowsArrived > 0;
        });
        // Rows have come, but not down to the smallest level, so nothing can be drawn yet. The
        // sprite is thus shown in the midst of the arrival.
        Assert.Null(card.Shown);

        if (isCovered)
        {
            // Covers the screen for just the one frame in which the sprite first appears; the
            // sheet must become whole with or without it.
            Screen.Cover();
        }
        picture.Sprite = tree;
        m_game.Frame();
        Screen.Uncover();

        m_game.WaitFor(() => card.Shown == 0);
        pack.Unload();
    }

    [Fact]
    public void A_sheet_gets_its_fine_detail_when_the_window_comes_to_a_finer_monitor()
    {
        m_game.Run.Time.IsVirtual = false;
        SlowCard card = new() { ShowsFineDetail = false };
        Screen.Display = card;
        PackSheet(512, 512, "tree");
        Pack pack = Pack.Open(m_file);
        Studio.Node("picture").Add<SpriteRenderer>().Sprite = pack.Sprite("tree");
        // Without fine detail the sheet stops at level 1, here 256 by 256. Level 0 must follow
        // when the display changes its answer, with no new request for the sprite.
        m_game.WaitFor(() => card.Shown == 1);

        card.ShowsFineDetail = true;
        m_game.WaitFor(() => card.Shown == 0);
        pack.Unload();
    }

    /// <summary>Its own packs are for downloads. The full one is at hand, and the monitor is a fine one.</summary>
    [Fact]
    public void A_machine_with_little_memory_gets_no_fine_detail()
    {
        m_game.Run.Time.IsVirtual = false;
        SlowCard card = new();
        Screen.Display = card;
        PackSheet(512, 512, "tree");
        // Only the .fhd file was written, so the load has to make do with that one, and the limit
        // must come from the sheet's level instead of the file.
        PackLoad load = PackCache.Current.Load(m_file.Replace(".fhd", ".hd"), "");
        m_game.WaitFor(() => load.IsDone);

        Studio.Node("picture").Add<SpriteRenderer>().Sprite = load.Pack!.Sprite("tree");

        m_game.WaitFor(() => card.Shown is not null);
        // Leaves time for a wrong step to level 0. MostWhole would still show it if it had been
        // taken back since.
        m_game.Frame(60);
        Assert.Equal((1, 0), (card.Shown, card.MostWhole));
        load.Pack.Unload();
    }

    [Fact]
    public void A_damaged_download_shows_all_that_is_whole_in_it_and_is_fetched_anew_next_time()
    {
        m_game.Run.Time.IsVirtual = false;
        SlowCard card = new();
        Screen.Display = card;
        PackSheet(512, 512, "tree");
        // Gives downloads a folder of their own within the temporary one, so no earlier copy is
        // found and Dispose removes it too.
        PackCache.Current.Folder = Path.Combine(Path.GetDirectoryName(m_file)!, "kept");
        int fetched = 0;
        Request.Serve("test://packs", _ =>
        {
            fetched++;
            return new Answer(200, File.ReadAllBytes(m_file), new Dictionary<string, string>());
        });
        Pack pack = Load();
        m_game.ExpectsErrors = true;
        // The index lists this text but the archive has no entry for it. Reading it is what
        // reveals the damage; the pack stays open and its sprites usable.
        Assert.Null(pack.Text(Lost));

        Studio.Node("picture").Add<SpriteRenderer>().Sprite = pack.Sprite("tree");

        m_game.WaitFor(() => card.Shown == 0);
        // While the pack is open, a second load returns the same object and fetches nothing.
        Assert.Same(pack, Load());
        Assert.Equal(1, fetched);
        // On the first visit the damaged copy is replaced, which makes two fetches. On the second
        // the new copy is taken as kept, because nobody has asked it for the lost text, so the
        // number stays at 2.
        for (int visit = 0; visit < 2; visit++)
        {
            pack.Unload();
            pack = Load();
            Assert.Equal(2, fetched);
        }
        pack.Unload();

        Pack Load()
        {
            PackLoad load = PackCache.Current.Load("test://packs/trees.fhd", "1");
            m_game.WaitFor(() => load.IsDone);
            return load.Pack!;
        }
    }

    [Theory]
    [InlineData(1)]
    [InlineData(21)]
    [InlineData(70_003)]
    public void A_sheet_comes_out_as_it_was_packed(int count)
    {
        byte[] pixels = new byte[count * 4];
        // The count is also the seed, so a failure can be repeated. Random bytes hardly shrink,
        // and the largest case has 280,012 of them.
        new Random(count).NextBytes(pixels);
        byte[] read = new byte[pixels.Length];
        SheetBytes.Unpack(new MemoryStream(SheetBytes.Pack(pixels)), read);
        Assert.Equal(pixels, read);
    }

    [Fact]
    public void One_wrong_bit_in_a_sheet_is_harmless_or_told()
    {
        byte[] pixels = new byte[32 * 32 * 4];
        // Random at the start and zero in the remaining 3,496 bytes, so the packed form has both a
        // part that hardly shrinks and a long run.
        new Random(1).NextBytes(pixels.AsSpan(0, 600));
        byte[] whole = SheetBytes.Pack(pixels);
        List<int> wrong = [];
        for (int bit = 0; bit < whole.Length * 8; bit++)
        {
            byte[] damaged = [.. whole];
            damaged[bit / 8] ^= (byte)(1 << (bit % 8));
            try
            {
                // A fresh buffer for each bit, so pixels from an earlier round can't hide a gap.
                byte[] read = new byte[pixels.Length];
                SheetBytes.Unpack(new MemoryStream(damaged), read);
                if (!read.AsSpan().SequenceEqual(pixels))
                {
                    wrong.Add(bit);
                }
            }
            catch (Exception error) when (error is IOException or InvalidDataException)
            {
                // It was told.
            }
        }
        Assert.Empty(wrong);
    }

    [Fact]
    public void What_will_be_seen_in_a_moment_comes_ahead()
    {
        m_game.Run.Time.IsVirtual = false;
        SlowCard card = new();
        Screen.Display = card;
        PackSheet(512, 512, "tree");
        Pack pack = Pack.Open(m_file);
        SceneObject people = Studio.Node("people");
        // So far away that no camera sees it; the sheet can come only because it is expected.
        people.LocalPosition = new Vector3(100_000, 0, 0);
        people.Add<SpriteRenderer>().Sprite = pack.Sprite("tree");
        m_game.WaitFor(() => Screen.Expect(people));
        // Nobody renews the expectation during these frames, so full detail is given up and a
        // coarser level takes its place.
        m_game.Frame(60);
        m_game.Frame();
        Assert.True(card.Shown > 0);

        // The first call reports that the sheet isn't ready and at the same time orders it again.
        Assert.False(Screen.Expect(people));
        m_game.WaitFor(() => Screen.Expect(people));
        Assert.Equal(0, card.Shown);

        m_game.Frame(60);
        m_game.Frame();
        // Brings the sheet within the call itself: no frame runs before the next line looks at the
        // card.
        Screen.Bring(people);
        Assert.Equal(0, card.Shown);
        pack.Unload();
    }

    [Fact]
    public void Behind_the_curtain_still_pictures_need_few_sheets_at_once()
    {
        m_game.Run.Time.IsVirtual = false;
        SlowCard card = new();
        Screen.Display = card;
        string[] trees = ["oak", "fir", "oak", "ash", "fir"];
        PackSheet(64, 64, "oak", "fir", "ash");
        Pack pack = Pack.Open(m_file);
        Screen.Cover();
        Camera camera = Studio.Node("camera").Add<Camera>();
        List<StillPicture> pictures = [];
        for (int i = 0; i < trees.Length; i++)
        {
            // The trees stand 10,000 apart, so each look of the camera finds just one.
            Studio.Node(trees[i], null, i * 10_000).Add<SpriteRenderer>().Sprite = pack.Sprite(trees[i]);
            camera.Host.Position = new Vector3(i * 10_000, 0, 0);
            pictures.Add(new StillPicture(100, 100));
            // The camera moves on before anything is drawn, so the picture must remember what it
            // saw here.
            pictures[i].Look(camera);
        }

        StillPicture.Draw(pictures);

        // Five pictures were drawn from three sheets, two of them used twice, and never were two
        // sheets in full detail at once.
        Assert.Equal((5, 1), (card.Drawn, card.MostWhole));
        pack.Unload();
    }

    /// <summary>Each sprite has a sheet of its own.</summary>
    private void PackSheet(int width, int height, params string[] sprites)
    {
        PackIndex index = new();
        // Listed here on purpose without an entry in the archive, which makes the pack damaged for
        // whoever asks for this text.
        index.Texts.Add(Lost);
        for (int i = 0; i < sprites.Length; i++)
        {
            index.Pages.Add(new PackedPage($"sheet{i}", width, height) { IsFine = true });
            // Sprite i uses page i, and only its first 64 by 64 points, however large the sheet
            // is.
            index.Sprites.Add(new PackedSprite(sprites[i], i, new Rect(0, 0, 64, 64), new Vector2(64), new Vector2(0.5f), default));
        }
        using FileStream stream = File.Create(m_file);
        using ZipArchive file = new(stream, ZipArchiveMode.Create);
        Add(PackIndex.EntryName, System.Text.Encoding.UTF8.GetBytes(index.Write()));
        // Has room for the sheet with its smaller levels. The content is all zero, since these
        // tests look at levels and not at colours.
        byte[] pixels = new byte[SheetBytes.LengthOf(SheetBytes.LevelsOf(width, height))];
        foreach ((string entry, byte[] levels) in index.Pages.SelectMany(page => SheetBytes.Split(page.Entry, width, height, pixels)))
        {
            Add(entry, SheetBytes.Pack(levels));
        }

        void Add(string name, byte[] bytes)
        {
            using Stream entry = file.CreateEntry(name, CompressionLevel.NoCompression).Open();
            entry.Write(bytes);
        }
    }

    /// <summary>Takes one strip of a sheet a frame.</summary>
    private sealed class SlowCard : IDisplay
    {
        private readonly HashSet<Page> m_whole = [];
        /// <summary>
        /// The level where the running delivery began, or null when none is under way.
        /// </summary>
        private int? m_coming;

        /// <summary>The largest level that can be drawn.</summary>
        public int? Shown { get; private set; }

        public int RowsArrived { get; private set; }

        /// <summary>So many sheets were here in full detail at the same time.</summary>
        public int MostWhole { get; private set; }

        /// <summary>Pictures that stay.</summary>
        public int Drawn { get; private set; }

        public bool ShowsFineDetail { get; set; } = true;

        public Page NewPage(int width, int height, bool target) => new(width, height);

        public void WriteRows(Page sheet, int level, int firstRow, int rows, ReadOnlySpan<byte> pixels)
        {
            // A call without rows announces the first level of a delivery; the strips that follow
            // run from there down to the smallest level.
            if (rows == 0)
            {
                m_coming = level;
            }
            else if (m_coming is not null)
            {
                RowsArrived += rows;
                // The condition is never true, so this waits 15 ms per strip and stretches the
                // arrival over several frames.
                SpinWait.SpinUntil(static () => false, 15);
                // The delivery ends with the level of one point. For 512 by 512 that is level 9,
                // as 512 >> 9 = 1, and only then does the announced level count as shown.
                if (sheet.Width >> level <= 1 && sheet.Height >> level <= 1)
                {
                    (Shown, m_coming) = (m_coming, null);
                    // A delivery that starts at a coarser level replaces the sheet's full detail,
                    // so the sheet leaves the set.
                    _ = Shown == 0 ? m_whole.Add(sheet) : m_whole.Remove(sheet);
                    MostWhole = Math.Max(MostWhole, m_whole.Count);
                }
            }
        }

        public void Write(Page page, Rect area, byte[] pixels)
        {
        }

        /// <summary>
        /// No target means the window, so only drawings into a page are counted.
        /// </summary>
        public void Draw(Page? target, Vertex[] vertices, List<DrawCall> calls) => Drawn += target is null ? 0 : 1;

        public void Drop(Page page)
        {
        }

        public byte[] Read(Page? target) => [];
    }
}
