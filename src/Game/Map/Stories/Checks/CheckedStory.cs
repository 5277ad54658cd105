using System.Reflection;
using System.Xml.Linq;

namespace TavinWendle;

/// <summary>A story object as the rules see it: built as the game would, with the lines of its file.</summary>
internal sealed class CheckedStory(CheckedContent content, string name, XElement source, SceneObject thing)
{
    public string Name => name;

    public XElement Source => source;

    public SceneObject Thing => thing;

    public FsmObject Story { get; } = thing.GetComponent<FsmObject>()!;

    public Type States { get; } = new FsmState(name, "Hi").GetEnumType()!;

    public int World => States.GetCustomAttribute<FsmStateWorldAttribute>()?.World ?? 0;

    public IReadOnlyList<FsmTransition> Ways => field ??= thing.GetComponents<FsmTransition>();

    /// <summary>All stories of all maps.</summary>
    public static IEnumerable<CheckedStory> In(CheckedContent content)
    {
        foreach ((string template, XElement source) in content.Things.Where(static thing => thing.Value.Name != "animator" && thing.Value.Element("state") is not null))
        {
            // On its map an object may be called otherwise than its file.
            string name = (string?)source.Element(nameof(FsmObject))?.Attribute("name") ?? template;
            if (new FsmState(name, "Hi").GetEnumType() is null)
            {
                content.Fault(source, $"the states of \"{name}\" need an enumeration FsmState{name}, in the order of the story");
            }
            else if (content.Library.Template(template)?.CopyDraft() is { } thing)
            {
                thing.Name = name;
                QuestMoves.Complete(thing.GetComponent<FsmObject>()!);
                yield return new CheckedStory(content, name, source, thing);
            }
        }
    }

    /// <summary>The element of a state, or the whole object if it has none.</summary>
    public XElement PlaceOf(string state) => source.Elements("state").FirstOrDefault(one => (string?)one.Attribute("id") == state) ?? source;

    public void Fault(XElement where, string text) => content.Fault(where, text);
}
