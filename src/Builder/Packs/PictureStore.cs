using System.Text;
using TavinWendle.Builder.Art;
using TavinWendle.Engine;

namespace TavinWendle.Builder;

/// <summary>Draws the sprites that changed, and remembers all others.</summary>
internal sealed class PictureStore(SourceFolder source, BuildCache cache, BuildProgress progress, Action<ContentFault> fault)
{
    /// <summary>With fewer sprites to draw, the machine stays free for its user.</summary>
    private const int Many = 24;

    private const float PixelsPerUnit = 2;

    private static readonly string s_drawer = OwnSource.HashOf("Art/");

    private int m_drawn;

    public int Drawn => m_drawn;

    /// <summary>Changes with the sprite's own file, with every other file that it uses, and with the way of drawing.</summary>
    public string KeyOf(SourceFile file) =>
        BuildCache.Hash([s_drawer, $"{PixelsPerUnit}", .. UsedBy(file).Select(used => source.HashOf(used) ?? "")]);

    public Picture?[] Get(IReadOnlyList<SourceFile> files)
    {
        string[] keys = [.. files.Select(KeyOf)];
        int missing = keys.Count(key => !cache.Has(key));
        Interlocked.Add(ref m_drawn, missing);
        Picture?[] pictures = new Picture?[files.Count];
        ParallelOptions options = new() { MaxDegreeOfParallelism = missing is > 0 and < Many ? 2 : Environment.ProcessorCount };
        Parallel.For(0, files.Count, options, i =>
        {
            pictures[i] = Get(files[i], keys[i])?.KeepLow();
            progress.Advance();
        });
        return pictures;
    }

    private Picture? Get(SourceFile file, string key)
    {
        if (cache.Find(key) is { } known)
        {
            return Picture.FromBytes(known);
        }
        Picture picture;
        try
        {
            picture = Picture.Draw(file.Path, PixelsPerUnit);
        }
        catch (Exception error)
        {
            fault(MakingFault.OfPicture(file.Path, error));
            return null;
        }
        cache.Keep(key, picture.ToBytes());
        return picture;
    }

    /// <summary>A drawing can be made of others. Which ones is remembered too, since that means reading them all.</summary>
    private IEnumerable<string> UsedBy(SourceFile file)
    {
        string key = BuildCache.Hash("uses", file.Path, file.Hash);
        if (cache.Find(key) is { } known)
        {
            string[] used = Encoding.UTF8.GetString(known).Split('\n');
            if (used.All(line => source.HashOf(line[33..]) == line[..32]))
            {
                return used.Select(static line => line[33..]);
            }
        }
        IReadOnlyList<string> files;
        try
        {
            files = SvgSource.Load(file.Path).Files;
        }
        catch (Exception)
        {
            // Drawing it will tell what is wrong.
            return [file.Path];
        }
        cache.Keep(key, Encoding.UTF8.GetBytes(string.Join('\n', files.Select(used => $"{source.HashOf(used)} {used}"))));
        return files;
    }
}
