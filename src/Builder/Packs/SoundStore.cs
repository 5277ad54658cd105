using System.Xml.Linq;
using TavinWendle.Engine;

namespace TavinWendle.Builder;

/// <summary>Plays the recipes that changed, and remembers all other sounds.</summary>
internal sealed class SoundStore(BuildCache cache, BuildProgress progress, Action<ContentFault> fault)
{
    private static readonly string s_band = OwnSource.HashOf("Sound/");

    public static string KeyOf(ShelfFile file) => BuildCache.Hash(s_band, file.File.Hash);

    /// <summary>The clips as packs hold them; empty ones where a recipe is wrong.</summary>
    public byte[][] Get(IReadOnlyList<ShelfFile> files)
    {
        byte[][] clips = new byte[files.Count][];
        Parallel.For(0, files.Count, i =>
        {
            clips[i] = Get(files[i]);
            progress.Advance();
        });
        return clips;
    }

    private byte[] Get(ShelfFile file)
    {
        string key = KeyOf(file);
        if (cache.Find(key) is { } known)
        {
            return known;
        }
        try
        {
            byte[] clip = SoundRenderer.Render(XElement.Parse(file.File.Text), file.Names[0]).ToBytes();
            clip = file.IsTune ? TuneBytes.Pack(clip) : clip;
            cache.Keep(key, clip);
            return clip;
        }
        catch (FormatException error)
        {
            fault(MakingFault.OfSound(file.File, error));
            return [];
        }
    }
}
