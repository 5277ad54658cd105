using System.Xml.Linq;

namespace TavinWendle;

/// <summary>
/// A state of an object's story: <c>&lt;state id="Hi"&gt;</c>. What stands inside belongs to it, and names other states
/// of the same object by their short names. The first state of a file is where the story begins.
/// </summary>
[ContentName("state")]
public sealed class QuestStateElement : IContentElement
{
    public void Read(XElement element, ContentElement place)
    {
        if ((string?)element.Attribute("id") is not { Length: > 0 } id)
        {
            place.Fault(element, "a state needs an \"id\"");
            return;
        }
        FsmObject story = place.Host.GetComponent<FsmObject>() ?? new FsmObject { FirstState = id };
        if (story.Host is null)
        {
            place.Host.Add(story);
        }
        if (FsmState.FindFault($"{story.Name}:{id}") is { } fault)
        {
            place.Fault(element, fault);
        }
        foreach (XElement child in element.Elements())
        {
            ReadPart(child, id, story.Name, place);
        }
    }

    private static void ReadPart(XElement element, string state, string story, ContentElement place)
    {
        // The same element may be read again for an object of another name.
        List<(XAttribute Attribute, string Before)> shortNames = [];
        foreach (XAttribute attribute in element.Attributes())
        {
            if (ComponentTypes.Find(element.Name.LocalName) is { } type
                && Authored.Of(type).Find(attribute.Name.LocalName)?.Type == typeof(FsmState)
                && !attribute.Value.Contains(':'))
            {
                shortNames.Add((attribute, attribute.Value));
                attribute.Value = $"{story}:{attribute.Value}";
            }
        }
        Component? part = place.ReadComponent(element);
        shortNames.ForEach(static one => one.Attribute.Value = one.Before);
        if (part is IQuestStatePart belonging)
        {
            belonging.Join(new FsmState(story, state));
        }
    }
}

/// <summary>A component that works only in some states of its object.</summary>
public interface IQuestStatePart
{
    void Join(FsmState state);
}
