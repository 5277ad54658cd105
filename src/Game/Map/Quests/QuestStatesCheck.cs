using System.Xml.Linq;

namespace TavinWendle;

/// <summary>Bubbles, buttons and closed levels of a story belong to states that the story has.</summary>
public sealed class QuestStatesCheck : IContentCheck
{
    private static readonly string[] s_lists = ["states", "pulse", "until", "during"];

    public void Check(CheckedContent content)
    {
        foreach ((string name, XElement root) in content.Things.Where(static thing => thing.Value.Elements("state").Any(static one => one.Attribute("id") is not null)))
        {
            string story = content.Library.Template(name)?.GetComponent<FsmObject>()?.Name ?? name;
            foreach (XAttribute list in root.Descendants().Attributes().Where(static one => s_lists.Contains(one.Name.LocalName)))
            {
                foreach (string state in list.Value.Split(' ', StringSplitOptions.RemoveEmptyEntries))
                {
                    if (FsmState.FindFault(state.Contains(':') ? state : $"{story}:{state}") is { } fault)
                    {
                        content.Fault(list.Parent!, $"{list.Name}: {fault}");
                    }
                }
            }
        }
    }
}
