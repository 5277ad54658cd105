using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace TavinWendle.Engine;

// Components and the entries of their lists.
internal sealed partial class TemplateBuilder
{
    /// <summary>One that is there already and was not named yet is changed, else one is added.</summary>
    internal Component? ReadComponent(SceneObject target, XElement element, Reading reading, Type? around = null)
    {
        string name = element.Name.LocalName;
        if (((around is null ? null : ComponentTypes.FindInside(around, name)) ?? ComponentTypes.Find(name)) is not { } type)
        {
            IEnumerable<string> known = around is null ? [] : ComponentTypes.NamesInside(around);
            Fault(element, $"there is no component \"{name}\"{Nearest.Hint(name, known.Concat(ComponentTypes.Names.Where(IsComponent)))}");
            return null;
        }
        Component component = target.ComponentList.Find(known => known.GetType() == type && !reading.Named.Contains(known))
            ?? Add(target, type);
        reading.Named.Add(component);
        m_wiring.AddNew(component, target, reading.Scope, ContentFile.PlaceOf(element));
        FillPart(component, target, element, reading);
        return component;
    }

    private void FillPart(object part, SceneObject host, XElement element, Reading reading)
    {
        foreach (XAttribute attribute in element.Attributes())
        {
            string name = attribute.Name.LocalName;
            if (Authored.Of(part.GetType()).Find(name) is { } property)
            {
                Set(part, host, property, attribute.Value, element, reading);
            }
            else if (part is Component component && name == "enabled")
            {
                component.Enabled = attribute.Value != "false";
            }
            else
            {
                Fault(element, $"{part.GetType().Name} has no \"{name}\"{Nearest.Hint(name, NamesOf(part))}");
            }
        }
        if (ContentFile.WordsOf(element) is { } words && !SetWords(part, host, element, reading))
        {
            Fault(element, $"{part.GetType().Name} takes no words, but here stands \"{words}\"");
        }
        foreach (XElement child in element.Elements())
        {
            if (IsComponent(child.Name.LocalName))
            {
                if (ReadComponent(host, child, reading, part.GetType()) is { } inner)
                {
                    AddToItsList(part, inner);
                }
            }
            else
            {
                ReadEntry(part, host, child, reading);
            }
        }
    }

    /// <summary>A component inside another one also goes to the list there that takes its kind.</summary>
    private void AddToItsList(object part, Component inner)
    {
        foreach (AuthoredProperty property in Authored.Of(part.GetType()).Properties)
        {
            if (ContentValues.ItemType(property.Type) is { } item && item.IsInstanceOfType(inner))
            {
                Append(part, property, inner);
                return;
            }
        }
    }

    private void ReadEntry(object part, SceneObject host, XElement element, Reading reading)
    {
        string name = element.Name.LocalName;
        if (Authored.Of(part.GetType()).Find(name) is not { } property)
        {
            Fault(element, $"{part.GetType().Name} has no \"{name}\"{Nearest.Hint(name, NamesOf(part))}");
            return;
        }
        Type? item = ContentValues.ItemType(property.Type);
        Type type = item ?? property.Type;
        object? entry;
        if (Described.Is(type))
        {
            entry = m_library.Read(type, element);
        }
        else if (Authored.Of(type).Properties.Count == 0 && ContentValues.CanParse(type))
        {
            entry = ReadPlain(type, element);
        }
        else
        {
            entry = Activator.CreateInstance(type)!;
            m_wiring.AddNew(entry, host, reading.Scope, ContentFile.PlaceOf(element));
            FillPart(entry, host, element, reading);
        }
        if (entry is null)
        {
            return;
        }
        if (item is not null)
        {
            Append(part, property, entry);
        }
        else
        {
            property.Set(part, entry);
            m_wiring.MarkSet(part, property);
        }
    }

    private object? ReadPlain(Type type, XElement element)
    {
        try
        {
            return ContentValues.Parse(type, element.Attribute("value")?.Value ?? ContentFile.WordsOf(element) ?? "");
        }
        catch (FormatException error)
        {
            Fault(element, $"{element.Name.LocalName}: {error.Message}");
            return null;
        }
    }

    private void Append(object part, AuthoredProperty property, object entry)
    {
        IEnumerable<object?> before = (property.Get(part) as System.Collections.IEnumerable)?.Cast<object?>() ?? [];
        property.Set(part, ContentValues.MakeList(property.Type, [.. before, entry]));
        m_wiring.MarkSet(part, property);
    }

    private void Set(object part, SceneObject host, AuthoredProperty property, string text, XElement element, Reading reading)
    {
        Type kind = ContentValues.ItemType(property.Type) ?? property.Type;
        if (Wiring.IsReference(kind) || kind == typeof(Call))
        {
            m_wiring.Write(part, property, new Written(text, ContentFile.PlaceOf(element), host, reading.Scope, reading.Inner));
            return;
        }
        m_wiring.MarkSet(part, property);
        try
        {
            if (Described.Is(kind))
            {
                object? thing = m_library.Thing(kind, text);
                if (thing is null)
                {
                    Fault(element, $"there is no {kind.Name} \"{text}\"{Nearest.Hint(text, m_library.Names)}");
                }
                property.Set(part, thing);
            }
            else if (kind == typeof(Sprite))
            {
                SetSprites(part, property, text, element);
            }
            else
            {
                property.Set(part, ContentValues.Parse(property.Type, text));
                if (property.IsIconId)
                {
                    CheckPictures(text, element);
                }
            }
        }
        catch (FormatException error)
        {
            Fault(element, $"{property.ContentName}: {error.Message}");
        }
    }

    private void SetSprites(object part, AuthoredProperty property, string text, XElement element)
    {
        CheckPictures(text, element);
        object?[] sprites = [.. text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(m_library.Sprite)];
        property.Set(part, property.Type == typeof(Sprite) ? sprites[0] : ContentValues.MakeList(property.Type, sprites));
    }

    private void CheckPictures(string text, XElement element)
    {
        foreach (string id in text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Where(id => m_library.FindSprite(id) is null))
        {
            m_library.Report(ContentFault.Missing(ContentFile.PlaceOf(element),
                $"there is no picture \"{id}\"{Nearest.Hint(id, m_library.SpriteIds)}"));
        }
    }

    private bool SetWords(object part, SceneObject host, XElement element, Reading reading)
    {
        AuthoredProperty? property = Authored.Of(part.GetType()).Properties.FirstOrDefault(static one => one.Words is not null);
        if (property is null)
        {
            return false;
        }
        string words = ContentFile.WordsOf(element, property.Words!.KeepLines || property.Words.AsKeys) ?? "";
        Set(part, host, property, property.Words.AsKeys ? ToKeys(words, element, reading.Scope) : words, element, reading);
        return true;
    }

    /// <summary>One line a text: <c>Tavin: Roofs grow back.</c> becomes <c>Tavin: EnglandIntro.Bubble</c>.</summary>
    private string ToKeys(string words, XElement element, IdScope scope)
    {
        string state = element.AncestorsAndSelf("state").FirstOrDefault()?.Attribute("id")?.Value ?? element.Name.LocalName;
        List<string> keys = [];
        foreach (string line in words.Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
        {
            Match said = SpokenLine().Match(line);
            string key = scope.NextText($"{m_names.Peek()}.{state}");
            m_library.TellWords(key, said.Groups["words"].Value);
            keys.Add(said.Groups["speaker"].Value + key);
        }
        return string.Join('\n', keys);
    }

    [GeneratedRegex(@"^(?<speaker>\w+: )?(?<words>.*)$", RegexOptions.ExplicitCapture)]
    private static partial Regex SpokenLine();

    private static IEnumerable<string> NamesOf(object part) =>
        Authored.Of(part.GetType()).Properties.Select(static property => property.ContentName);
}
