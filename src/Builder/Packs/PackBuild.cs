namespace TavinWendle.Builder;

/// <summary>Makes the packs whose content changed, and the tables beside them.</summary>
internal sealed class PackBuild(GameContent content, ContentChecks checks, BuildCache cache, BuildLog log, BuildProgress progress, string output)
{
    /// <summary>More packs than this under way would fill a small machine's memory.</summary>
    private const int AtOnce = 3;

    private static readonly string s_writer = OwnSource.HashOf("Packs/");

    private readonly PictureStore m_pictures = new(content.Source, cache, progress, log.Add);
    private readonly SoundStore m_sounds = new(cache, progress, log.Add);
    private (BuiltPack Pack, byte[]? Bytes)[][] m_packs = [];
    private int m_made;

    public int Made => m_made;
    public int Drawn => m_pictures.Drawn;

    /// <summary>Draws and plays all that is new. The packs of the build before stay as they are.</summary>
    public void Make()
    {
        BuiltPacks before = new(output);
        string[] all = [.. Names()];
        progress.Expect(content.Files.Count(IsMade));
        m_packs = new (BuiltPack, byte[]?)[all.Length][];
        Parallel.For(0, all.Length, new ParallelOptions { MaxDegreeOfParallelism = AtOnce }, i => m_packs[i] = Make(before, all[i]));
    }

    public void Write()
    {
        Dictionary<string, string> versions = m_packs.ToDictionary(static pack => pack[0].Pack.Pack, static pack => BuildCache.Hash(pack.Select(static one => one.Pack.Hash)));
        BuiltPack[] packs = [.. m_packs.SelectMany(static pack => pack).Select(one => Write(one.Pack, one.Bytes, versions[one.Pack.Pack]))];
        GameTables tables = new(content, versions);
        tables.Write(output, checks.Tables);
        BuiltPacks.Write(output, packs);
        DeleteOld([.. packs.Select(static pack => pack.File), .. tables.Files]);
    }

    private static bool IsMade(ShelfFile file) => file.Kind is FileKind.Picture or FileKind.Sound;

    private IEnumerable<string> Names() =>
        Shelf.Fixed.SelectMany(static shelf => new[] { shelf.Others, shelf.Pictures, shelf.Scenes })
            .Prepend(PackNames.Data)
            .Concat(content.Files.Select(static file => file.Pack))
            .Distinct();

    private (BuiltPack, byte[]?)[] Make(BuiltPacks before, string pack)
    {
        ShelfFile[] files = [.. content.Files.Where(file => file.Pack == pack)];
        string key = BuildCache.Hash([s_writer, .. files.Select(KeyOf), .. pack == PackNames.Data ? DataKeys() : []]);
        IReadOnlyList<string> names = PackNames.QualitiesOf(pack);
        BuiltPack[] known = [.. names.Select(name => before.Find(name, key)).OfType<BuiltPack>()];
        if (known.Length == names.Count)
        {
            progress.Advance(files.Count(IsMade));
            return [.. known.Select(static one => (one, (byte[]?)null))];
        }
        PackWriter writer = new(cache);
        foreach (ShelfFile file in files.Where(static file => file.Kind is FileKind.Thing or FileKind.Scene))
        {
            writer.AddThings(file.File, file.Names, file.IsShared);
        }
        ShelfFile[] played = [.. files.Where(static file => file.Kind == FileKind.Sound)];
        foreach ((ShelfFile file, byte[] clip) in played.Zip(m_sounds.Get(played)))
        {
            writer.AddSound(file.Names[0], clip, file.IsTune);
        }
        ShelfFile[] drawn = [.. files.Where(static file => file.Kind == FileKind.Picture)];
        writer.AddPictures([.. m_pictures.Get([.. drawn.Select(static file => file.File)])
            .Zip(drawn, static (picture, file) => (file.Names[0], picture!)).Where(static one => one.Item2 is not null)]);
        if (pack == PackNames.Data)
        {
            AddData(writer);
        }
        Interlocked.Increment(ref m_made);
        return [.. names.Select(name =>
        {
            byte[] bytes = writer.ToBytes(isHalf: name != names[0]);
            return (new BuiltPack(pack, name, key, BuildCache.Hash(bytes), ""), bytes);
        })];
    }

    private string KeyOf(ShelfFile file) => file.Kind switch
    {
        FileKind.Picture => $"{file.Names[0]} {m_pictures.KeyOf(file.File)}",
        FileKind.Sound => $"{file.Names[0]} {SoundStore.KeyOf(file)}",
        _ => $"{file.File.Name} {file.File.Hash}",
    };

    private IEnumerable<string> DataKeys() =>
        content.Data.Select(static file => file.Name + file.Stored)
            .Concat(content.Texts.Languages.Select(language => language + ItemForm.OfTexts(content.Texts.Of(language))))
            .Select(static text => BuildCache.Hash(text));

    private void AddData(PackWriter writer)
    {
        foreach (Engine.CheckedData file in content.Data)
        {
            writer.AddText(file.Name, CipherUtility.Encrypt(file.Stored));
        }
        foreach (string language in content.Texts.Languages)
        {
            writer.AddText(language, CipherUtility.Encrypt(ItemForm.OfTexts(content.Texts.Of(language))));
        }
    }

    private BuiltPack Write(BuiltPack pack, byte[]? bytes, string version)
    {
        string file = PackNames.FileOf(pack.Pack, pack.FullName, version);
        string path = Path.Combine(output, file);
        if (bytes is not null)
        {
            MadeFiles.Write(path, bytes);
        }
        return pack with { File = file };
    }

    private void DeleteOld(HashSet<string> files)
    {
        foreach (string path in Directory.GetFiles(output, "*", SearchOption.AllDirectories))
        {
            string name = Path.GetRelativePath(output, path).Replace('\\', '/');
            if (!files.Contains(name) && !name.EndsWith(".txt", StringComparison.Ordinal))
            {
                MadeFiles.Delete(path);
            }
        }
    }
}
