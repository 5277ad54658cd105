using System.Xml.Linq;

namespace TavinWendle.Engine;

/// <summary>Makes the objects of one template or scene from its elements.</summary>
internal sealed partial class TemplateBuilder
{
    private readonly Library m_library;
    private readonly Wiring m_wiring;
    private readonly Stack<string> m_names = new();

    /// <summary>Elements that mean nothing. Nobody needs to hear that their attributes mean nothing either.</summary>
    private readonly HashSet<XElement> m_unknown = [];

    public TemplateBuilder(Library library)
    {
        m_library = library;
        m_wiring = new Wiring(library, library.Template);
    }

    public static bool IsScene(XElement element) => element.Name.LocalName == "scene";

    /// <summary>Anything but a scene or something that a component refers to by name.</summary>
    public static bool IsObject(XElement element) => !IsScene(element) && Described.Find(element.Name.LocalName) is null;

    /// <summary>Tells the root as soon as it exists: other templates that refer back to it are built meanwhile.</summary>
    public SceneObject BuildTemplate(XElement element, Action<SceneObject> begun)
    {
        string name = NameOf(element);
        SceneObject root = SceneObject.Draft(name);
        begun(root);
        m_names.Push(name);
        ReadRoot(root, element, new IdScope());
        m_names.Pop();
        m_wiring.Finish();
        AddLinks(root);
        return root;
    }

    /// <summary>One top object after the other. They are complete when the last one was taken.</summary>
    public IEnumerable<SceneObject> BuildScene(XElement element)
    {
        m_wiring.IsScene = true;
        IdScope scope = new();
        SceneObject? first = null;
        foreach (XElement child in element.Elements())
        {
            string name = child.Name.LocalName;
            SceneObject? top;
            if (IsComponent(name))
            {
                top = SceneObject.Draft(name);
                ReadComponent(top, child, new Reading(scope, scope, []));
            }
            else
            {
                top = ReadObject(null, child, scope);
            }
            if (top is not null)
            {
                first ??= top.Active ? top : null;
                yield return top;
            }
        }
        m_wiring.Finish();
        if (first is not null)
        {
            AddLinks(first);
        }
    }

    private static bool IsComponent(string name) => char.IsUpper(name[0]);

    /// <summary>The name as it is written there, whatever case it was asked for in.</summary>
    private static string NameOf(XElement template) =>
        template.Attribute("name")?.Value ?? Path.GetFileNameWithoutExtension(ContentFile.PlaceOf(template).File);

    /// <summary>References to other files come first, so that every other component finds them set.</summary>
    private void AddLinks(SceneObject root)
    {
        if (m_wiring.Links.Count > 0)
        {
            root.AddFirst(new SceneLinks { Links = m_wiring.Links });
        }
    }

    /// <summary>A base fills the same object first, and its ids count as ids of this file.</summary>
    private void ReadRoot(SceneObject root, XElement element, IdScope scope)
    {
        if (element.Name.LocalName == "use")
        {
            if (FindTemplate(element) is { } found)
            {
                ReadRoot(root, found.Element, scope);
                m_names.Pop();
            }
        }
        else
        {
            AddElement(root, element);
        }
        Fill(root, element, scope, scope);
    }

    private SceneObject? ReadObject(SceneObject? parent, XElement element, IdScope scope)
    {
        SceneObject made;
        IdScope inner = scope;
        if (element.Name.LocalName == "use")
        {
            if (FindTemplate(element) is not { } found)
            {
                return null;
            }
            made = Draft(found.Name, parent);
            inner = new IdScope();
            ReadRoot(made, found.Element, inner);
            m_names.Pop();
            scope.Copies.Add((made, inner));
        }
        else
        {
            made = Draft(element.Name.LocalName, parent);
            AddElement(made, element);
        }
        string[] ids = element.Attribute("id")?.Value.Split(' ', StringSplitOptions.RemoveEmptyEntries) ?? [];
        if (ids.Length > 0)
        {
            made.Name = ids[0];
        }
        foreach (string id in ids)
        {
            scope.Add(id, made);
        }
        Fill(made, element, scope, inner);
        return made;
    }

    private static SceneObject Draft(string name, SceneObject? parent)
    {
        SceneObject draft = SceneObject.Draft(name);
        if (parent is not null)
        {
            draft.ComeAlive(parent);
        }
        return draft;
    }

    /// <summary>The template that the element uses; its name lies on the stack until the caller has read it.</summary>
    private (string Name, XElement Element)? FindTemplate(XElement use)
    {
        string wanted = use.Attribute("t")?.Value ?? "";
        if (m_library.Find(wanted) is not { } element)
        {
            Fault(use, $"there is no template \"{wanted}\"{Nearest.Hint(wanted, m_library.Names)}");
            return null;
        }
        string name = NameOf(element);
        if (m_names.Contains(name, StringComparer.OrdinalIgnoreCase))
        {
            Fault(use, $"the template \"{name}\" contains itself");
            return null;
        }
        m_names.Push(name);
        return (name, element);
    }

    private void AddElement(SceneObject target, XElement element)
    {
        string name = element.Name.LocalName;
        if (ObjectElements.Find(name) is not { } components)
        {
            Fault(element, $"there is no element \"{name}\"{Nearest.Hint(name, ObjectElements.Names.Concat(["use", "set", "each"]))}");
            m_unknown.Add(element);
            return;
        }
        foreach (Type type in components)
        {
            Add(target, type);
        }
    }

    private static Component Add(SceneObject target, Type type)
    {
        Component component = (Component)Activator.CreateInstance(type)!;
        target.Add(component);
        return component;
    }

    /// <summary>Reads what stands inside the element, then its attributes: they may belong to components inside.</summary>
    private void Fill(SceneObject target, XElement element, IdScope scope, IdScope inner)
    {
        Reading reading = new(scope, inner, []);
        foreach (XElement child in element.Elements())
        {
            string name = child.Name.LocalName;
            if (IsComponent(name))
            {
                ReadComponent(target, child, reading);
            }
            else if (name == "set")
            {
                ReadChange(child, reading);
            }
            else if (ContentElements.Find(name) is { } reader)
            {
                reader.Read(child, new ContentElement(this, target, reading));
            }
            else
            {
                ReadObject(target, child, scope);
            }
        }
        foreach (Component component in target.ComponentList)
        {
            // What no element names has the ids of the file that brought it.
            m_wiring.AddNew(component, target, scope, ContentFile.PlaceOf(element));
        }
        SetWords(target, element, reading);
        foreach (XAttribute attribute in element.Attributes())
        {
            SetOnObject(target, attribute, element, reading);
        }
        FitToPicture(target, element);
        AddTranslator(target);
    }

    private void ReadChange(XElement change, Reading reading)
    {
        string id = change.Attribute("id")?.Value ?? "";
        IReadOnlyList<SceneObject> things = reading.Inner.Find(id);
        if (things.Count == 0)
        {
            things = [.. reading.Inner.Inside(id)];
        }
        if (things.Count == 0)
        {
            Fault(change, $"the template has no object \"{id}\"{Nearest.Hint(id, reading.Inner.Ids)}");
        }
        foreach (SceneObject thing in things)
        {
            Fill(thing, change, reading.Scope, reading.Inner);
        }
    }

    internal void Fault(XElement element, string text) => m_library.Report(new ContentFault(ContentFile.PlaceOf(element), text));
}

/// <summary>What counts while one element is read: the ids of its file, those inside the copy, and the components it has named.</summary>
internal sealed record Reading(IdScope Scope, IdScope Inner, HashSet<Component> Named);
