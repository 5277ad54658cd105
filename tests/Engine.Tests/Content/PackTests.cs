/*
 * Packs one object and one text in memory, then loads damaged copies from a temporary file through
 * PackCache, each with a single bit flipped. What is read must equal what was packed; if something
 * is missing, TellDamaged must have been called exactly once. Deviations are gathered in a list,
 * so one run names the failing bits instead of stopping at the first.
 */
using System.IO.Compression;
using System.Text;

namespace TavinWendle.Tests;

public sealed class PackTests : IDisposable
{
    private const string Tree = """<node name="Tree" pos="3 4"/>""";
    private const string Words = "Oaks grow slowly.";

    private readonly string m_file = Path.GetTempFileName();

    public void Dispose() => File.Delete(m_file);

    /// <summary>One wrong bit, wherever it is, never changes what a pack gives, and never goes unnoticed if something is missing.</summary>
    [Fact]
    public void One_wrong_bit_is_harmless_or_told()
    {
        byte[] whole = PackOne();
        List<string> faults = [];
        // 3 and 8 share no factor, so all eight places in a byte get their turn: bits 0, 3, 6 of
        // the first byte, then 1, 4, 7 of the second.
        for (int bit = 0; bit < whole.Length * 8; bit += 3)
        {
            byte[] bytes = [.. whole];
            bytes[bit / 8] ^= (byte)(1 << (bit % 8));
            File.WriteAllBytes(m_file, bytes);
            using HeadlessGame game = new() { ExpectsErrors = true };
            int told = 0;
            PackCache.Current.TellDamaged = _ => told++;
            string? words = null;
            string? tree = null;
            PackLoad load = PackCache.Current.Load(m_file, "");
            game.Frame();
            if (load.Pack is { } pack)
            {
                words = pack.Text("words");
                tree = pack.Find("Tree")?.Attribute("pos")?.Value;
                pack.Unload();
            }
            // Null means missing, not wrong, so the expected value stands in for it here and the
            // next branch deals with it.
            if ((words ?? Words) != Words || (tree ?? "3 4") != "3 4")
            {
                faults.Add($"bit {bit} changes what is read");
            }
            else if ((words is null || tree is null) && told != 1)
            {
                faults.Add($"nobody hears of bit {bit}: {load.Error}");
            }
        }
        Assert.Empty(faults);
    }

    private static byte[] PackOne()
    {
        PackIndex index = new();
        index.Things.Add(new PackedThing("Tree", "tree.xml", SharesFile: false));
        index.Texts.Add("words");
        using MemoryStream bytes = new();
        // The archive writes its directory when it is disposed, so this block must end before the
        // bytes are taken.
        using (ZipArchive file = new(bytes, ZipArchiveMode.Create, leaveOpen: true))
        {
            Add(PackIndex.EntryName, index.Write());
            Add("tree.xml", Tree);
            Add("texts/words", Words);

            void Add(string name, string text)
            {
                using Stream entry = file.CreateEntry(name).Open();
                entry.Write(Encoding.UTF8.GetBytes(text));
            }
        }
        return bytes.ToArray();
    }
}
