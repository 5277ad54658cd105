using System.Xml.Linq;

namespace TavinWendle;

/// <summary>Scenes are asked for by the names of <see cref="Scenes"/>, so a file of another name is never shown.</summary>
public sealed class SceneNamesCheck : IContentCheck
{
    private static readonly string[] s_names = [.. Enum.GetNames<Scenes>(), FirstScene.Name];

    public void Check(CheckedContent content)
    {
        foreach ((string name, XElement element) in content.Things)
        {
            if (element.Name.LocalName == "scene")
            {
                Check(content, element, name);
            }
            else if (element.Name.LocalName is "sound" or "music" && (string?)element.Attribute("scenes") is { } scenes)
            {
                foreach (string scene in scenes.Split(' ', StringSplitOptions.RemoveEmptyEntries))
                {
                    Check(content, element, scene);
                }
            }
        }
    }

    private static void Check(CheckedContent content, XElement where, string name)
    {
        // A map may have another telling beside it.
        if (!s_names.Any(known => name == known || known.StartsWith("Map", StringComparison.Ordinal) && name.StartsWith(known, StringComparison.Ordinal)))
        {
            content.Fault(where, $"the game knows no scene \"{name}\"{Nearest.Hint(name, s_names)}");
        }
    }
}
