using System.Xml.Linq;

namespace TavinWendle.Engine;

/// <summary>
/// A rule that the build checks over all content before it makes packs. Every class with this interface and a constructor
/// without arguments is found and called; write each rule beside the part of the game that relies on it.
/// </summary>
public interface IContentCheck
{
    void Check(CheckedContent content);
}

/// <summary>
/// A table that the build makes out of all content and lays in the clear beside the packs, such as what each level pays.
/// Classes with this interface are found like the rules.
/// </summary>
public interface IContentTable
{
    /// <summary>Paths below the folder of packs, and texts.</summary>
    IEnumerable<KeyValuePair<string, string>> Write(CheckedContent content);
}

/// <summary>A data file: where its text stands, and the tree that the game will read.</summary>
public sealed record CheckedData(string Name, string Folder, XElement Source, string Stored)
{
    /// <summary>What is wrong in it was told already, and the tree lacks it.</summary>
    public bool IsBroken { get; init; }
}

/// <summary>All content as a rule sees it.</summary>
public sealed class CheckedContent(
    Library library, IReadOnlyList<KeyValuePair<string, XElement>> things, IReadOnlyList<CheckedData> data,
    Func<string, bool> hasText, Action<ContentFault> report)
{
    /// <summary>The elements that describe templates, scenes, animators and sounds, by name.</summary>
    public IReadOnlyList<KeyValuePair<string, XElement>> Things { get; } = things;

    /// <summary>Templates, scenes and pictures of all folders.</summary>
    public Library Library { get; } = library;

    /// <summary>Levels and tables by name, whatever its case.</summary>
    public IReadOnlyDictionary<string, CheckedData> Data { get; } =
        data.DistinctBy(static file => file.Name, StringComparer.OrdinalIgnoreCase).ToDictionary(static file => file.Name, StringComparer.OrdinalIgnoreCase);

    public IEnumerable<CheckedData> Levels => Data.Values.Where(static file => file.Folder == "levels");

    /// <summary>Whether there is time for what takes long. A build has none, the command "check" has.</summary>
    public bool IsThorough { get; init; }

    /// <summary>Whether the players have words for this key.</summary>
    public bool HasText(string key) => hasText(key);

    /// <summary>Something is not there yet. The game can be built without it only if the plan says that it is to come.</summary>
    public void Missing(XElement where, string text) => report(ContentFault.Missing(ContentFile.PlaceOf(where), text));

    /// <summary>Beside the element's file there should be another one.</summary>
    public void MissingFile(XElement beside, string name) =>
        report(new ContentFault(new ContentPlace(Path.Combine(Path.GetDirectoryName(ContentFile.PlaceOf(beside).File) ?? "", name), 1), "this file is missing"));

    public void Fault(XElement where, string text) => report(new ContentFault(ContentFile.PlaceOf(where), text));

    /// <param name="line">That of the element's text, counted from 0, without empty ones.</param>
    public void FaultInLine(XElement where, string text, int line) => report(new ContentFault(ContentFile.PlaceOf(where, line), text));

    /// <summary>A word somewhere in the element is wrong: its own line is named.</summary>
    public void Fault(XElement where, string text, string word) => report(new ContentFault(ContentFile.PlaceOf(where, word), text));
}
