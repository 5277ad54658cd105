using System.Xml;
using System.Xml.Linq;
using TavinWendle.Engine;

namespace TavinWendle.Builder;

internal enum FileKind { Thing, Scene, Sound, Picture }

/// <summary>A file of a shelf, read as far as the build needs it.</summary>
internal sealed record ShelfFile(SourceFile File, Shelf Shelf, FileKind Kind, XElement? Root)
{
    /// <summary>Icon id, clip id, or names of the things in it.</summary>
    public IReadOnlyList<string> Names { get; init; } = [];

    public bool IsTune => Root?.Name.LocalName == "music";

    public bool IsShared => Root?.Name.LocalName == "templates";

    /// <summary>What describes each thing in it, by name. A picture has none.</summary>
    public IEnumerable<KeyValuePair<string, XElement>> Elements =>
        Root is null ? [] : Names.Zip(IsShared ? Root.Elements() : [Root], KeyValuePair.Create);

    public string Pack => Kind switch
    {
        FileKind.Picture => Shelf.Pictures,
        FileKind.Scene => Shelf.Scenes,
        _ => Shelf.Others,
    };
}

/// <summary>All content, sorted into shelves, data and words.</summary>
internal sealed class GameContent
{
    private readonly BuildLog m_log;

    public GameContent(SourceFolder source, BuildLog log)
    {
        m_log = log;
        Source = source;
        ItemForm form = new(log.Add);
        foreach (SourceFile file in source.Files.Where(IsUsable))
        {
            if (file.IsIn("texts"))
            {
                Texts.Add(file, log.Add);
            }
            else if (file.IsIn("levels") || file.IsIn("tables"))
            {
                AddData(file, form);
            }
            else if (Shelf.Of(file) is { } shelf)
            {
                Add(file, shelf);
            }
        }
    }

    public SourceFolder Source { get; }
    public List<ShelfFile> Files { get; } = [];
    public List<CheckedData> Data { get; } = [];
    public TextTables Texts { get; } = new();

    /// <summary>A file that nobody can use is told here, and not by whoever would trip over it.</summary>
    private bool IsUsable(SourceFile file)
    {
        string[] kinds = file.Name.Split('/')[0] switch
        {
            "texts" => [".txt"],
            "levels" => [".xml"],
            "tables" => [".xml", ".json"],
            _ => Shelf.Of(file) is null ? [Path.GetExtension(file.Name)] : [".xml", ".svg"],
        };
        if (!kinds.Contains(Path.GetExtension(file.Name)))
        {
            m_log.Add(file.Path, $"nothing reads this file: here a name ends with {string.Join(" or ", kinds)}");
            return false;
        }
        if (file.Name.IndexOf(' ') is var blank and >= 0)
        {
            // A folder is told once for all that lies in it.
            int end = file.Name.IndexOf('/', blank);
            m_log.Add(Path.Combine(Source.Path, end < 0 ? file.Name : file.Name[..end]), "nothing can be named with a blank; if this is a copy, keep it outside of the content");
            return false;
        }
        if (!file.IsReadable)
        {
            string text = file.Text;
            int line = text.AsSpan(0, text.IndexOfAny(['\uFFFD', '\0'])).Count('\n') + 1;
            m_log.Add(new ContentFault(new ContentPlace(file.Path, line), "a letter in this line can't be read: save the file as UTF-8"));
            return !text.Contains('\0');
        }
        return true;
    }

    /// <summary>Levels and settings are written for people; other tables stand in the form that the game reads.</summary>
    private void AddData(SourceFile file, ItemForm form)
    {
        string name = Path.GetFileNameWithoutExtension(file.Name);
        string folder = file.Name.Split('/')[0];
        if (!file.Name.EndsWith(".xml", StringComparison.Ordinal))
        {
            // Its lines can be told like those of other files.
            Data.Add(new CheckedData(name, folder, ContentFile.Parse($"<text><![CDATA[{file.Text}]]></text>", file.Path), file.Text));
        }
        else if (Read(file) is { } root)
        {
            if (root.Name.LocalName == "houses")
            {
                Data.AddRange(HousesForm.Convert(root, folder, m_log.Add));
                return;
            }
            bool isForPeople = root.Name.LocalName is "level" or "config";
            int faults = m_log.Count;
            string stored = isForPeople ? form.Convert(root) : file.Text;
            Data.Add(new CheckedData(name, folder, root, stored) { IsBroken = m_log.Count > faults });
        }
        else if (folder == "levels")
        {
            Data.Add(new CheckedData(name, folder, new XElement("level"), "<item/>") { IsBroken = true });
        }
    }

    private void Add(SourceFile file, Shelf shelf)
    {
        string name = Path.GetFileNameWithoutExtension(file.Name);
        if (file.Name.EndsWith(".svg", StringComparison.Ordinal))
        {
            // "game/art/Pieces/A1.svg" is the icon "Pieces/A1".
            int art = file.Name.IndexOf("/art/", StringComparison.Ordinal);
            string id = (art < 0 ? file.Name : file.Name[(art + 5)..])[..^4];
            if (!id.Split('/').Any(static part => part.StartsWith('_')))
            {
                Files.Add(new ShelfFile(file, shelf, FileKind.Picture, null) { Names = [id, .. MoreIds(file)] });
            }
            return;
        }
        if (!file.Name.EndsWith(".xml", StringComparison.Ordinal) || Read(file) is not { } root)
        {
            return;
        }
        FileKind kind = root.Name.LocalName switch
        {
            "scene" => FileKind.Scene,
            "sound" or "music" => FileKind.Sound,
            _ => FileKind.Thing,
        };
        Files.Add(new ShelfFile(file, shelf, kind, root)
        {
            Names = root.Name.LocalName == "templates" ? [.. root.Elements().Select(static one => (string?)one.Attribute("name") ?? "")] : [name],
        });
    }

    private static string[] MoreIds(SourceFile file)
    {
        try
        {
            using XmlReader reader = XmlReader.Create(file.Path, new XmlReaderSettings { DtdProcessing = DtdProcessing.Parse });
            reader.MoveToContent();
            return reader.GetAttribute("data-ids")?.Split(' ', StringSplitOptions.RemoveEmptyEntries) ?? [];
        }
        catch (XmlException)
        {
            // Drawing it will tell what is wrong.
            return [];
        }
    }

    private XElement? Read(SourceFile file)
    {
        try
        {
            return ContentFile.Parse(file.Text, file.Path);
        }
        catch (XmlException error)
        {
            m_log.Add(new ContentFault(new ContentPlace(file.Path, error.LineNumber), error.Message));
            return null;
        }
    }
}
