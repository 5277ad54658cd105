using System.Reflection;

namespace TavinWendle.Builder;

/// <summary>The builder carries its own source, so that every change of it counts for what it made earlier.</summary>
internal static class OwnSource
{
    public static string HashOf(string folder)
    {
        Assembly program = typeof(OwnSource).Assembly;
        return BuildCache.Hash(program.GetManifestResourceNames()
            // Built on Windows, they have its slashes.
            .Where(name => name.Replace('\\', '/').StartsWith("source/" + folder, StringComparison.Ordinal) || name == "Kit.xml")
            .Order(StringComparer.Ordinal)
            .Select(name =>
            {
                using Stream stream = program.GetManifestResourceStream(name)!;
                byte[] bytes = new byte[stream.Length];
                stream.ReadExactly(bytes);
                return BuildCache.Hash(bytes);
            }));
    }
}
