using System.Collections.Concurrent;
using System.IO.Compression;
using System.IO.Hashing;
using System.Text;
using System.Xml;
using System.Xml.Linq;

namespace TavinWendle.Engine;

/// <summary>A file of content that is loaded as a whole: templates, scenes, pictures, sounds and texts by their names.</summary>
public sealed class Pack : IContentSource
{
    // Sounds never change, so games that run side by side share them.
    private static readonly ConcurrentDictionary<(string Pack, string Id, uint Sum), WeakReference<SoundClip>> s_clips = new();

    private readonly ZipArchive m_file;
    private readonly Dictionary<string, PackedThing> m_things;
    private readonly Dictionary<string, PackedSprite> m_packed;
    private readonly Dictionary<string, Sprite> m_sprites = [];
    private readonly Dictionary<string, SoundClip> m_clips = [];
    private readonly Dictionary<string, XElement> m_read = [];
    private readonly Dictionary<string, string> m_textSprites;
    private readonly HashSet<string> m_texts;
    // With the sum of each that is kept in memory, which tunes aren't.
    private readonly Dictionary<string, uint?> m_sounds;
    private readonly SheetFile m_sheets;
    private readonly Page[] m_pages;

    private Pack(string path, ZipArchive file, PackIndex index, bool savesMemory)
    {
        Path = path;
        Name = System.IO.Path.GetFileName(path);
        Index = index;
        m_file = file;
        m_sheets = new SheetFile(path, savesMemory);
        m_pages = [.. index.Pages.Select(page => PackedSheet.PageOf(m_sheets, page))];
        m_things = index.Things.ToDictionary(static thing => thing.Name, StringComparer.OrdinalIgnoreCase);
        m_packed = index.Sprites.ToDictionary(static sprite => sprite.Id);
        m_textSprites = index.Sprites.Where(static sprite => sprite.TextName is not null).ToDictionary(static sprite => sprite.TextName!, static sprite => sprite.Id);
        m_texts = new HashSet<string>(index.Texts, StringComparer.OrdinalIgnoreCase);
        m_sounds = index.Sounds.ToDictionary(static id => id, id => file.GetEntry(EntryOfSound(id))?.Crc32);
    }

    public string Name { get; }
    internal string Path { get; }
    public PackIndex Index { get; }
    public IEnumerable<string> Names => m_things.Keys;
    public IEnumerable<string> SpriteIds => m_packed.Keys;

    /// <summary>Opens a pack at once, without waiting for frames: for what the program cannot begin without, and for tests.</summary>
    public static Pack Open(string path, bool savesMemory = false) => Join(path, index: null, savesMemory);

    /// <summary>Throws unless everything in the file is as it was packed.</summary>
    internal static void Check(string path)
    {
        using ZipArchive file = PackEntries.Open(path);
        foreach (ZipArchiveEntry entry in file.Entries)
        {
            Crc32 sum = new();
            using (Stream stream = entry.Open())
            {
                sum.Append(stream);
            }
            if (sum.GetCurrentHashAsUInt32() != entry.Crc32)
            {
                throw entry.Damaged();
            }
        }
    }

    /// <summary>The pack's content can be found by everybody from now on. Its list may have been read before.</summary>
    internal static Pack Join(string path, PackIndex? index, bool savesMemory)
    {
        ZipArchive file = PackEntries.Open(path);
        try
        {
            Pack pack = new(path, file, index ?? ReadIndex(file), savesMemory);
            Library.Current.Add(pack);
            return pack;
        }
        catch
        {
            file.Dispose();
            throw;
        }
    }

    internal static PackIndex ReadIndex(ZipArchive file) => PackIndex.Read(Encoding.UTF8.GetString(Read(file, PackIndex.EntryName)));

    /// <summary>A template, picture, sound or text of this name.</summary>
    public bool Contains(string name) =>
        m_things.ContainsKey(name) || m_packed.ContainsKey(name) || m_sounds.ContainsKey(name) || m_texts.Contains(name);

    public Sprite? Sprite(string id)
    {
        if (!m_sprites.TryGetValue(id, out Sprite? sprite) && m_packed.TryGetValue(id, out PackedSprite? packed))
        {
            m_sprites[id] = sprite = Make(packed);
            if (!Sheets.SavesRoom)
            {
                sprite.Page.Sheet?.Wake();
            }
        }
        return sprite;
    }

    public Sprite? TextSprite(string name) => m_textSprites.TryGetValue(name, out string? id) ? Sprite(id) : null;

    /// <summary>A text as the build stored it.</summary>
    public string? Text(string name) =>
        m_texts.TryGetValue(name, out string? stored) && TryRead($"texts/{stored}") is { } bytes ? Encoding.UTF8.GetString(bytes) : null;

    /// <summary>A sound, read from the pack when it is first asked for.</summary>
    public SoundClip? Sound(string id)
    {
        if (m_clips.TryGetValue(id, out SoundClip? clip) || !m_sounds.TryGetValue(id, out uint? sum))
        {
            return clip;
        }
        if (sum is not { } known)
        {
            clip = Try(EntryOfTune(id), entry => FindTune(id, entry));
        }
        else if ((!s_clips.TryGetValue((Path, id, known), out WeakReference<SoundClip>? shared) || !shared.TryGetTarget(out clip))
            && TryRead(EntryOfSound(id)) is { } bytes)
        {
            clip = SoundClip.FromBytes(id, bytes);
            s_clips[(Path, id, known)] = new WeakReference<SoundClip>(clip);
        }
        if (clip is not null)
        {
            m_clips[id] = clip;
        }
        return clip;
    }

    public XElement? Find(string name)
    {
        if (!m_things.TryGetValue(name, out PackedThing? thing))
        {
            return null;
        }
        if (!m_read.TryGetValue(thing.Entry, out XElement? root))
        {
            if (TryRead(thing.Entry) is not { } bytes)
            {
                return null;
            }
            try
            {
                root = ContentFile.Parse(Encoding.UTF8.GetString(bytes), thing.Entry);
            }
            catch (XmlException error)
            {
                Log.Once(LogLevel.Error, error.Message, $"{Name}/{thing.Entry}");
                return null;
            }
            m_read[thing.Entry] = root;
        }
        return thing.SharesFile
            ? root.Elements().FirstOrDefault(element => string.Equals(element.Attribute("name")?.Value, thing.Name, StringComparison.OrdinalIgnoreCase))
            : root;
    }

    /// <summary>Lets go of the pack with its pictures. What was made from it shows nothing any more.</summary>
    public void Unload()
    {
        Library.Current.Remove(this);
        foreach (Page page in m_pages)
        {
            page.Sheet = null;
            Screen.Display.Drop(page);
        }
        m_sheets.Dispose();
        m_file.Dispose();
    }

    private static string EntryOfSound(string id) => $"sounds/{id}";

    private static string EntryOfTune(string id) => $"tunes/{id}";

    private Sprite Make(PackedSprite packed)
    {
        Sprite sprite = new(packed.Id, packed.Size, packed.Pivot, packed.Borders, m_pages[packed.Page], packed.Source);
        return packed.Grey is not { } grey ? sprite : sprite with
        {
            Grey = sprite with { Page = m_pages[grey.Page], Source = packed.Source with { X = grey.X, Y = grey.Y } },
        };
    }

    /// <summary>Each tune can be played from where it lies.</summary>
    private SoundClip FindTune(string id, string name)
    {
        using FileStream file = PackEntries.OpenFile(Path);
        using ZipArchive pack = new(file);
        ZipArchiveEntry entry = pack.Find(name);
        using Stream stream = entry.Open();
        byte[] header = new byte[TuneBytes.HeaderLength];
        stream.ReadExactly(header);
        int length = TuneBytes.LengthOf(header, entry.Length) ?? throw entry.Damaged();
        return SoundClip.FromFile(id, header, new TuneFile(Path, file.Position, length));
    }

    private byte[]? TryRead(string entry) => Try(entry, name => Read(m_file, name));

    private T? Try<T>(string entry, Func<string, T> read) where T : class
    {
        try
        {
            return read(entry);
        }
        catch (Exception error) when (error is IOException or InvalidDataException or ObjectDisposedException)
        {
            Log.Once(LogLevel.Error, $"cannot read \"{entry}\": {error.Message}", Name);
            if (error is not ObjectDisposedException)
            {
                PackCache.Current.Report(Path);
            }
            return null;
        }
    }

    private static byte[] Read(ZipArchive file, string name)
    {
        ZipArchiveEntry entry = file.Find(name);
        byte[] bytes = new byte[entry.SafeLength()];
        using Stream stream = entry.Open();
        stream.ReadExactly(bytes);
        return Crc32.HashToUInt32(bytes) == entry.Crc32 ? bytes : throw entry.Damaged();
    }
}
