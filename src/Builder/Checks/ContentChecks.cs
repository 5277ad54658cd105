using System.Xml.Linq;
using TavinWendle.Builder.Levels;
using TavinWendle.Engine;

namespace TavinWendle.Builder;

/// <summary>Builds every template and scene as the game would, and lets every part of the game check its own rules.</summary>
/// <param name="measuring">Tells how far it is. Without it, nobody looks at what takes long: how words fit their boxes, and every row of pieces.</param>
internal sealed class ContentChecks(GameContent content, BuildLog log, BuildProgress? measuring = null)
{
    private readonly TextChecks m_texts = new(content, log);
    private CheckedContent? m_all;

    /// <summary>What the game's own tables say, by path. Asked for when everything is checked.</summary>
    public IEnumerable<KeyValuePair<string, string>> Tables => Rules.Of<IContentTable>().SelectMany(table => table.Write(m_all!));

    public void Run()
    {
        RunningGame.Begin();
        CheckNames();
        Dictionary<string, ShelfSource> sources = content.Files.GroupBy(static file => file.Shelf.Folder)
            .ToDictionary(static shelf => shelf.Key, static shelf => new ShelfSource(shelf));
        HashSet<string> used = [.. content.Files.Where(static file => file.Root is not null)
            .SelectMany(static file => file.Root!.DescendantsAndSelf("use")).Select(static use => LastPart((string?)use.Attribute("t") ?? "").ToLowerInvariant())];
        ShelfFile[] built = [.. content.Files.Where(static file => file.Kind is FileKind.Thing or FileKind.Scene)];
        measuring?.Expect(built.Length);
        foreach (IGrouping<Shelf, ShelfFile> shelf in built.GroupBy(static file => file.Shelf))
        {
            Library library = NewLibrary([.. shelf.Key.Uses.Prepend(shelf.Key.Folder).Select(sources.GetValueOrDefault).OfType<ShelfSource>()]);
            foreach (ShelfFile file in shelf)
            {
                Check(library, file, used);
                measuring?.Advance();
            }
        }
        CheckTexts();
        ArtWords.Run(content, log);
        CodeSounds.Run(Path.Combine(content.Source.Path, "..", "src", "Game"), content, log);
        m_texts.Letters();
        m_texts.Gaps();
        RunRules(NewLibrary([.. sources.Values]));
    }

    private void Check(Library library, ShelfFile file, HashSet<string> used)
    {
        foreach (string name in file.Names)
        {
            // A template that others finish or hold is judged with them.
            bool isPart = used.Contains(name.ToLowerInvariant());
            library.TellWords = content.Texts.Add;
            library.Report = fault =>
            {
                if (!isPart || !fault.MayBeMendedOutside)
                {
                    log.Add(fault);
                }
            };
            try
            {
                if (file.Kind == FileKind.Scene)
                {
                    library.BuildScene(name);
                }
                else if (!library.CheckThing(name))
                {
                    SceneObject? template = library.Template(name);
                    if (measuring is not null && template is not null)
                    {
                        m_texts.Fits(file, template);
                        m_texts.Margins(file, template);
                    }
                }
            }
            catch (Exception error)
            {
                log.Add(file.File.Path, $"\"{name}\" cannot be built: {error}");
            }
        }
    }

    private static Library NewLibrary(IReadOnlyList<ShelfSource> sources)
    {
        RunningGame.ForgetSingle<Library>();
        Library library = Library.Current;
        foreach (ShelfSource source in sources)
        {
            library.Add(source);
        }
        return library;
    }

    private void CheckNames()
    {
        NamesCheck.Run(content.Source.Path, content.Source.Files.Select(static file => file.Name), log);
        ILookup<bool, (string Name, ContentPlace Place)> things = content.Files.Where(static file => file.Kind is FileKind.Thing or FileKind.Scene)
            .SelectMany(static file => file.Elements.Select(static thing => (thing.Key, ContentFile.PlaceOf(thing.Value)))).ToLookup(static thing => thing.Key.Length > 0);
        foreach ((_, ContentPlace place) in things[false])
        {
            log.Add(new ContentFault(place, "a template in a shared file needs a name"));
        }
        CheckUnique(things[true].Concat(content.Data.Select(static file => (file.Name, ContentFile.PlaceOf(file.Source)))), "name", StringComparer.OrdinalIgnoreCase);
        CheckUnique(PlacesOf(FileKind.Picture), "icon id", StringComparer.Ordinal);
        CheckUnique(PlacesOf(FileKind.Sound), "clip id", StringComparer.Ordinal);
        foreach (IGrouping<string, (string Language, string Key, ContentPlace Place)> language in content.Texts.Lines.GroupBy(static line => line.Language))
        {
            CheckUnique(language.Select(static line => (line.Key, line.Place)), "key", StringComparer.Ordinal);
        }
    }

    private IEnumerable<(string, ContentPlace)> PlacesOf(FileKind kind) => content.Files.Where(file => file.Kind == kind)
        .SelectMany(static file => file.Names.Select(name => (name, new ContentPlace(file.File.Path, 1))));

    /// <summary>Names that two files share are told once, at the later file.</summary>
    private void CheckUnique(IEnumerable<(string Name, ContentPlace Place)> all, string what, StringComparer comparer)
    {
        IEnumerable<(string Name, ContentPlace Place, ContentPlace By)> taken = all.GroupBy(static one => one.Name, comparer)
            .SelectMany(static same => same.Skip(1).Select(one => (one.Name, one.Place, same.First().Place)));
        foreach ((string Name, ContentPlace Place, ContentPlace By)[] same in taken
            .GroupBy(static one => (one.Place.File, one.By.File, one.Place.File == one.By.File ? one.Place.Line : 0)).Select(static same => same.ToArray()))
        {
            (string name, ContentPlace place, ContentPlace by) = same.MinBy(static one => one.Place.Line);
            log.Add(new ContentFault(place, $"the {what} \"{name}\" is taken by {(by.File == place.File ? $"line {by.Line}" : Path.GetRelativePath(content.Source.Path, by.File))}"
                + (same.Length > 1 ? $" (and {same.Length - 1} more like it)" : "")
                + (what == "name" ? "; only the last part of a path counts, whatever its case" : "")));
        }
    }

    /// <summary>A text that begins with "$" is the key of another one.</summary>
    private void CheckTexts()
    {
        foreach (XElement element in content.Files.Where(static file => file.Root is not null).SelectMany(static file => file.Root!.DescendantsAndSelf()))
        {
            foreach (XAttribute attribute in element.Attributes().Where(static one => one.Value.Length > 1 && one.Value[0] == '$' && char.IsLetter(one.Value[1])))
            {
                string key = attribute.Value[1..];
                if (!content.Texts.Has(key))
                {
                    log.Add(ContentFault.Missing(ContentFile.PlaceOf(element),
                        $"there is no text \"{key}\"{Nearest.Hint(key, content.Texts.Keys)}"));
                }
            }
        }
    }

    private void RunRules(Library library)
    {
        library.Report = static _ => { };
        // Rules may read data as the game does.
        library.Add(new StoredData(content.Data));
        KeyValuePair<string, XElement>[] things = [.. content.Files.SelectMany(static file => file.Elements)];
        m_all = new CheckedContent(library, things, content.Data, content.Texts.Has, log.Add) { IsThorough = measuring is not null };
        foreach (IContentCheck rule in Rules.Of<IContentCheck>())
        {
            try
            {
                rule.Check(m_all);
            }
            catch (Exception error)
            {
                log.Add(content.Source.Path, $"the rule {rule.GetType().Name} failed: {error}");
            }
        }
        CheckVariety(m_all);
    }

    /// <summary>Levels that are all right by themselves may still be too much alike. Whatever is wrong in one is mended first.</summary>
    private void CheckVariety(CheckedContent all)
    {
        string plan = Path.Combine(content.Source.Path, "plan", "levels.tsv");
        if (File.Exists(plan))
        {
            PlannedLevel.FindFaults(plan).ToList().ForEach(log.Add);
        }
        if (!log.HasErrors && File.Exists(plan))
        {
            Dictionary<string, XElement> levels = all.Levels.ToDictionary(static file => file.Name, static file => file.Source);
            foreach ((XElement level, string text) in new LevelVariety(plan, levels).FindFaults())
            {
                all.Fault(level, text);
            }
        }
    }

    private static string LastPart(string path) => path[(path.LastIndexOf('/') + 1)..];
}

/// <summary>Finds what the game's assemblies add to the build.</summary>
internal static class Rules
{
    public static IEnumerable<T> Of<T>() => new[] { typeof(PieceType).Assembly, typeof(Component).Assembly }
        .SelectMany(static assembly => assembly.GetTypes())
        .Where(static type => typeof(T).IsAssignableFrom(type) && !type.IsAbstract)
        .Select(static type => (T)Activator.CreateInstance(type)!);
}
