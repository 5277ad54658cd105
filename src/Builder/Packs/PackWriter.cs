using System.IO.Compression;
using System.Text;
using TavinWendle.Engine;

namespace TavinWendle.Builder;

/// <summary>Gathers what goes into one pack, and writes it. Equal content gives equal files.</summary>
internal sealed class PackWriter(BuildCache cache)
{
    private static readonly string s_squeezer = OwnSource.HashOf("Packs/Sheets/");
    private static readonly DateTimeOffset s_noTime = new(1980, 1, 1, 0, 0, 0, TimeSpan.Zero);

    private readonly List<(string Name, byte[] Bytes, CompressionLevel Level)> m_entries = [];
    private readonly List<(string Name, byte[] Bytes, CompressionLevel Level)> m_sheets = [];
    private readonly List<(string Name, byte[] Bytes, CompressionLevel Level)> m_halfSheets = [];

    public PackIndex Index { get; } = new();

    public void AddThings(SourceFile file, IEnumerable<string> names, bool shared)
    {
        m_entries.Add((file.Name, Encoding.UTF8.GetBytes(file.Text), CompressionLevel.Optimal));
        Index.Things.AddRange(names.Select(name => new PackedThing(name, file.Name, shared)));
    }

    public void AddText(string name, string text)
    {
        m_entries.Add(($"texts/{name}", Encoding.UTF8.GetBytes(text), CompressionLevel.Optimal));
        Index.Texts.Add(name);
    }

    /// <summary>Recorded sound doesn't get smaller by squeezing, only slower to read.</summary>
    public void AddSound(string id, byte[] clip, bool isTune)
    {
        m_entries.Add(($"{(isTune ? "tunes" : "sounds")}/{id}", clip, CompressionLevel.NoCompression));
        Index.Sounds.Add(id);
    }

    public void AddPictures(IReadOnlyList<(string Id, Picture Picture)> pictures)
    {
        List<(byte[] Pixels, int Width, int Height)> drawn = [];
        List<(int Width, int Height, int Company)> shapes = [];
        Dictionary<(int Width, int Company, string Pixels), int> known = [];
        (int Colours, int? Grey)[] looks = [.. pictures.Select(one =>
        {
            int company = one.Picture.MoreIds.Append(one.Id).Min(Companies.Of);
            return (LookOf(one.Picture, one.Picture.Pixels, company), one.Picture.Grey is { } grey ? LookOf(one.Picture, grey, company) : (int?)null);
        })];
        Atlas atlas = new();
        (int Sheet, int X, int Y)[] places = atlas.Place(shapes);
        WriteSheets(atlas, drawn, places);
        foreach (((string id, Picture picture), (int colours, int? grey)) in pictures.Zip(looks))
        {
            (int sheet, int x, int y) = places[colours];
            PackedSprite sprite = new(id, sheet, new Rect(x, y, picture.Width, picture.Height), picture.Size, picture.Pivot, picture.Borders)
            {
                TextName = picture.TextName,
                Grey = grey is { } look ? places[look] : null,
            };
            Index.Sprites.Add(sprite);
            Index.Sprites.AddRange(picture.MoreIds.Select(more => sprite with { Id = more, TextName = null }));
        }

        // Many ruins look alike, and lie on the sheets only once.
        int LookOf(Picture picture, byte[] pixels, int company)
        {
            (int, int, string) key = (picture.Width, company, BuildCache.Hash(pixels));
            if (!known.TryGetValue(key, out int look))
            {
                known[key] = look = drawn.Count;
                drawn.Add((pixels, picture.Width, picture.Height));
                shapes.Add((picture.Width, picture.Height, company));
            }
            return look;
        }
    }

    /// <param name="isHalf">For machines with little memory: all pictures have half their size.</param>
    public byte[] ToBytes(bool isHalf)
    {
        using MemoryStream bytes = new();
        using (ZipArchive pack = new(bytes, ZipArchiveMode.Create, leaveOpen: true))
        {
            Write(pack, PackIndex.EntryName, Encoding.UTF8.GetBytes((isHalf ? HalfIndex() : Index).Write()), CompressionLevel.Optimal);
            foreach ((string name, byte[] content, CompressionLevel level) in m_entries.Concat(isHalf ? m_halfSheets : m_sheets)
                .OrderBy(static entry => entry.Name, StringComparer.Ordinal))
            {
                Write(pack, name, content, level);
            }
        }
        return bytes.ToArray();
    }

    private PackIndex HalfIndex()
    {
        PackIndex half = new();
        half.Things.AddRange(Index.Things);
        half.Texts.AddRange(Index.Texts);
        half.Sounds.AddRange(Index.Sounds);
        half.Pages.AddRange(Index.Pages.Select(static page => page with { Width = HalfOf(page.Width), Height = HalfOf(page.Height), IsFine = false }));
        half.Sprites.AddRange(Index.Sprites.Select(sprite => sprite with
        {
            Source = new Rect(
                sprite.Source.X * Across(sprite.Page), sprite.Source.Y * Down(sprite.Page),
                sprite.Source.Width * Across(sprite.Page), sprite.Source.Height * Down(sprite.Page)),
            Grey = sprite.Grey is { } grey ? (grey.Page, grey.X * Across(grey.Page), grey.Y * Down(grey.Page)) : null,
        }));
        return half;

        // A side of a sheet can be odd.
        float Across(int page) => half.Pages[page].Width / (float)Index.Pages[page].Width;
        float Down(int page) => half.Pages[page].Height / (float)Index.Pages[page].Height;
    }

    private static int HalfOf(int side) => Math.Max(1, side / 2);

    private void WriteSheets(Atlas atlas, List<(byte[] Pixels, int Width, int Height)> drawn, (int Sheet, int X, int Y)[] places)
    {
        (string, byte[], CompressionLevel)[][] whole = new (string, byte[], CompressionLevel)[atlas.Sheets.Count][];
        (string, byte[], CompressionLevel)[][] half = new (string, byte[], CompressionLevel)[atlas.Sheets.Count][];
        Parallel.For(0, whole.Length, sheet =>
        {
            (int width, int height) = atlas.Sheets[sheet];
            SheetPixels pixels = new(width, height);
            for (int i = 0; i < drawn.Count; i++)
            {
                if (places[i].Sheet == sheet)
                {
                    pixels.Put(drawn[i].Pixels, drawn[i].Width, drawn[i].Height, places[i].X, places[i].Y);
                }
            }
            byte[] levels = pixels.WithSmallerLevels();
            whole[sheet] = Squeeze(sheet, width, height, levels);
            half[sheet] = Squeeze(sheet, HalfOf(width), HalfOf(height), levels[(width * height * 4)..]);
        });
        m_sheets.AddRange(whole.SelectMany(static parts => parts));
        m_halfSheets.AddRange(half.SelectMany(static parts => parts));
        Index.Pages.AddRange(atlas.Sheets.Select((sheet, i) => new PackedPage(EntryOf(i), sheet.Width, sheet.Height) { IsSeldom = atlas.IsSeldom(i), IsFine = true }));
    }

    private static string EntryOf(int sheet) => $"sheets/{sheet}";

    private (string, byte[], CompressionLevel)[] Squeeze(int sheet, int width, int height, byte[] levels) =>
        [.. SheetBytes.Split(EntryOf(sheet), width, height, levels).Select(part => (part.Entry, Squeeze(part.Levels), CompressionLevel.NoCompression))];

    /// <summary>Most sheets of a changed pack are as they were.</summary>
    private byte[] Squeeze(byte[] levels)
    {
        string key = BuildCache.Hash(s_squeezer, BuildCache.Hash(levels));
        if (cache.Find(key) is { } known)
        {
            return known;
        }
        byte[] squeezed = SheetBytes.Pack(levels);
        cache.Keep(key, squeezed);
        return squeezed;
    }

    private static void Write(ZipArchive pack, string name, byte[] content, CompressionLevel level)
    {
        ZipArchiveEntry entry = pack.CreateEntry(name, level);
        entry.LastWriteTime = s_noTime;
        using Stream stream = entry.Open();
        stream.Write(content);
    }
}
