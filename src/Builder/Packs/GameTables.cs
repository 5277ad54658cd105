using System.Reflection;
using System.Text;
using System.Text.Json;
using TavinWendle.Engine;

namespace TavinWendle.Builder;

/// <summary>The tables that lie in the clear beside the packs: where each icon and sound is found, and all versions.</summary>
internal sealed class GameTables(GameContent content, IReadOnlyDictionary<string, string> versions)
{
    private static readonly JsonSerializerOptions s_indented = new() { WriteIndented = true };

    private readonly Dictionary<string, string> m_sums = [];

    public IReadOnlyCollection<string> Files => m_sums.Keys;

    public void Write(string output, IEnumerable<KeyValuePair<string, string>> more)
    {
        foreach ((string path, string text) in more)
        {
            Write(output, path, Encoding.UTF8.GetBytes(text));
        }
        Write(output, "zq/icons.data", FilesOf(FileKind.Picture).Select(static icon => new
        {
            Uid = icon.Name,
            SpriteName = icon.Name,
            BundleName = icon.File.Pack,
            AssetPath = icon.File.File.Name,
            SpriteSheetName = (string?)null,
            SpriteSheetPath = (string?)null,
        }));
        Write(output, "zq/spritesheets.data", Array.Empty<object>());
        Write(output, "zq/audio.data", FilesOf(FileKind.Sound).Select(static clip => new
        {
            Uid = clip.Name,
            AssetPath = clip.File.File.Name,
            BundleName = clip.File.Pack,
            ClipName = clip.Name,
            CacheForScenes = ((string?)clip.File.Root!.Attribute("scenes") ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries),
        }));
        Write(output, "zq/bundles.versions.settings.res", new
        {
            BundlesSettings = versions.Select(static pack => new { BundleName = pack.Key, BundleVersion = pack.Value }),
        });
        Write(output, "zq/versions.settings.res", Version());
        Write(output, ShippedFiles.Sums, Encoding.UTF8.GetBytes(string.Join('\n', m_sums.Select(static file => $"{file.Value} {file.Key}"))));
    }

    private IEnumerable<(string Name, ShelfFile File)> FilesOf(FileKind kind) =>
        content.Files.Where(file => file.Kind == kind).SelectMany(static file => file.Names.Select(name => (name, file)));

    /// <summary>The game's assembly knows its version and the revision that it was built from.</summary>
    private static object Version()
    {
        Assembly game = typeof(PieceType).Assembly;
        string full = game.GetCustomAttribute<AssemblyInformationalVersionAttribute>()?.InformationalVersion ?? "";
        string revision = full.Contains('+', StringComparison.Ordinal) ? full[(full.IndexOf('+') + 1)..] : "";
        Version version = game.GetName().Version ?? new Version(1, 0, 0);
        return new
        {
            BranchName = "main",
            RevisionId = revision.Length >= 7 ? revision : "0000000",
            MajorVersion = $"{version.Major}",
            MinorVersion = $"{version.Minor}",
            BuildVersion = $"{version.Build}",
            BuildNumber = version.Revision,
            ServerProjectName = (string?)null,
            Tag = "release",
        };
    }

    private void Write(string output, string name, object table) =>
        Write(output, name, JsonSerializer.SerializeToUtf8Bytes(table, s_indented));

    private void Write(string output, string name, byte[] bytes)
    {
        m_sums[name] = ShippedFiles.SumOf(bytes);
        string path = Path.Combine(output, name);
        if (!File.Exists(path) || !MadeFiles.Read(path).AsSpan().SequenceEqual(bytes))
        {
            MadeFiles.Write(path, bytes);
        }
    }
}
