using System.Xml.Linq;

namespace TavinWendle.Engine;

// Attributes and words of an object: they belong to the object itself or to every component that knows them.
internal sealed partial class TemplateBuilder
{
    private void SetOnObject(SceneObject target, XAttribute attribute, XElement element, Reading reading)
    {
        string name = attribute.Name.LocalName;
        try
        {
            if (SetOwn(target, name, attribute.Value))
            {
                return;
            }
        }
        catch (FormatException error)
        {
            Fault(element, $"{name}: {error.Message}");
            return;
        }
        bool isTaken = false;
        foreach (Component component in target.ComponentList.ToArray())
        {
            if (Authored.Of(component.GetType()).Find(name) is { } property)
            {
                isTaken = true;
                Set(component, target, property, attribute.Value, element, reading);
            }
        }
        if (!isTaken && !m_unknown.Contains(element))
        {
            IEnumerable<string> known = target.ComponentList.SelectMany(static component => Authored.Of(component.GetType()).Properties)
                .Select(static property => property.ContentName).Concat(s_ownNames);
            Fault(element, $"no component here has \"{name}\"{Nearest.Hint(name, known)}");
        }
    }

    private void SetWords(SceneObject target, XElement element, Reading reading)
    {
        if (ContentFile.WordsOf(element) is null)
        {
            return;
        }
        bool isTaken = false;
        foreach (Component component in target.ComponentList.ToArray())
        {
            isTaken |= SetWords(component, target, element, reading);
        }
        if (!isTaken)
        {
            Fault(element, $"nothing here takes the words \"{ContentFile.WordsOf(element)}\"");
        }
    }
}
