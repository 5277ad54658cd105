using System.Xml;
using System.Xml.Linq;

namespace TavinWendle.Engine;

/// <summary>Content straight from its text files. A thing is named like its file, or has a name in a shared one.</summary>
public sealed class LooseFiles : IContentSource
{
    private readonly Dictionary<string, XElement> m_elements = new(StringComparer.OrdinalIgnoreCase);
    private readonly List<ContentFault> m_faults = [];

    public LooseFiles()
    {
    }

    /// <summary>All text files of a folder and those below it.</summary>
    public LooseFiles(string folder)
    {
        foreach (string file in Directory.EnumerateFiles(folder, "*.xml", SearchOption.AllDirectories).Where(ContentFile.IsMeant).Order(StringComparer.Ordinal))
        {
            Add(File.ReadAllText(file), file);
        }
    }

    public IEnumerable<string> Names => m_elements.Keys;

    /// <summary>Files that cannot be read and names that exist twice.</summary>
    public IReadOnlyList<ContentFault> Faults => m_faults;

    public XElement? Find(string name) => m_elements.GetValueOrDefault(name);

    public void Add(string text, string file)
    {
        XElement root;
        try
        {
            root = ContentFile.Parse(text, file);
        }
        catch (XmlException error)
        {
            m_faults.Add(new ContentFault(new ContentPlace(file, error.LineNumber), error.Message));
            return;
        }
        if (root.Name.LocalName is "sound" or "music")
        {
            // Sounds have names of their own, and the build plays them.
            return;
        }
        if (root.Name.LocalName != "templates")
        {
            Add(Path.GetFileNameWithoutExtension(file), root);
            return;
        }
        foreach (XElement template in root.Elements())
        {
            if (template.Attribute("name")?.Value is { } name)
            {
                Add(name, template);
            }
            else
            {
                m_faults.Add(new ContentFault(ContentFile.PlaceOf(template), "a template in a shared file needs a name"));
            }
        }
    }

    private void Add(string name, XElement element)
    {
        if (!m_elements.TryAdd(name, element))
        {
            m_faults.Add(new ContentFault(ContentFile.PlaceOf(element),
                $"the name \"{name}\" is taken by {ContentFile.PlaceOf(m_elements[name])}; only the last part of a path counts, whatever its case"));
        }
    }
}
