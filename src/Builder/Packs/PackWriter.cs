using System.IO.Compression;
using System.Text;
using TavinWendle.Engine;

namespace TavinWendle.Builder;

/// <summary>Gathers what goes into one pack, and writes it. Equal content gives equal files.</summary>
internal sealed class PackWriter(BuildCache cache)
{
    private static readonly DateTimeOffset s_noTime = new(1980, 1, 1, 0, 0, 0, TimeSpan.Zero);

    private readonly List<(string Name, byte[] Bytes, CompressionLevel Level)> m_entries = [];

    public PackIndex Index { get; } = new();

    public void AddThings(SourceFile file, IEnumerable<string> names, bool shared)
    {
        m_entries.Add((file.Name, File.ReadAllBytes(file.Path), CompressionLevel.Optimal));
        Index.Things.AddRange(names.Select(name => new PackedThing(name, file.Name, shared)));
    }

    public void AddText(string name, string text)
    {
        m_entries.Add(($"texts/{name}", Encoding.UTF8.GetBytes(text), CompressionLevel.Optimal));
        Index.Texts.Add(name);
    }

    /// <summary>Recorded sound doesn't get smaller by squeezing, only slower to read.</summary>
    public void AddSound(string id, byte[] clip)
    {
        m_entries.Add(($"sounds/{id}", clip, CompressionLevel.NoCompression));
        Index.Sounds.Add(id);
    }

    public void AddPictures(IReadOnlyList<(string Id, Picture Picture)> pictures, float pixelsPerUnit)
    {
        // A grey picture is one more on the sheets.
        List<(byte[] Pixels, int Width, int Height)> drawn = [];
        List<(int Width, int Height, int Company)> shapes = [];
        foreach ((string id, Picture picture) in pictures)
        {
            int company = picture.MoreIds.Append(id).Min(Companies.Of);
            foreach (byte[] pixels in picture.Grey is null ? [picture.Pixels] : (byte[][])[picture.Pixels, picture.Grey])
            {
                drawn.Add((pixels, picture.Width, picture.Height));
                shapes.Add((picture.Width, picture.Height, company));
            }
        }
        Atlas atlas = new();
        (int Sheet, int X, int Y)[] places = atlas.Place(shapes);
        WriteSheets(atlas, drawn, places, pixelsPerUnit >= 2);
        int next = 0;
        foreach ((string id, Picture picture) in pictures)
        {
            (int sheet, int x, int y) = places[next++];
            PackedSprite sprite = new(id, sheet, new Rect(x, y, picture.Width, picture.Height), picture.Size, picture.Pivot, picture.Borders)
            {
                TextName = picture.TextName,
                Grey = picture.Grey is null ? null : places[next++],
            };
            Index.Sprites.Add(sprite);
            Index.Sprites.AddRange(picture.MoreIds.Select(more => sprite with { Id = more, TextName = null }));
        }
    }

    public byte[] ToBytes()
    {
        using MemoryStream bytes = new();
        using (ZipArchive pack = new(bytes, ZipArchiveMode.Create, leaveOpen: true))
        {
            Write(pack, PackIndex.EntryName, Encoding.UTF8.GetBytes(Index.Write()), CompressionLevel.Optimal);
            foreach ((string name, byte[] content, CompressionLevel level) in m_entries.OrderBy(static entry => entry.Name, StringComparer.Ordinal))
            {
                Write(pack, name, content, level);
            }
        }
        return bytes.ToArray();
    }

    private void WriteSheets(Atlas atlas, List<(byte[] Pixels, int Width, int Height)> drawn, (int Sheet, int X, int Y)[] places, bool isFine)
    {
        (string Name, byte[] Levels)[][] sheets = new (string, byte[])[atlas.Sheets.Count][];
        Parallel.For(0, sheets.Length, sheet =>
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
            sheets[sheet] = [.. SheetBytes.Split($"sheets/{sheet}", width, height, pixels.WithSmallerLevels()).Select(part => (part.Entry, Squeeze(part.Levels)))];
        });
        for (int i = 0; i < sheets.Length; i++)
        {
            m_entries.AddRange(sheets[i].Select(static part => (part.Name, part.Levels, CompressionLevel.NoCompression)));
            Index.Pages.Add(new PackedPage($"sheets/{i}", atlas.Sheets[i].Width, atlas.Sheets[i].Height) { IsSeldom = atlas.IsSeldom(i), IsFine = isFine });
        }
    }

    /// <summary>Most sheets of a changed pack are as they were.</summary>
    private byte[] Squeeze(byte[] levels)
    {
        string key = BuildCache.Hash("squeezed sheet", BuildCache.Hash(levels));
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
