using System.Xml.Linq;

namespace TavinWendle;

/// <summary>A dialog without a template would fail in the moment in which it is to open.</summary>
public sealed class DialogsCheck : IContentCheck
{
    public void Check(CheckedContent content)
    {
        if (content.Things.FirstOrDefault(static thing => thing.Key == "MessageFrame").Value is not { } frame)
        {
            return;
        }
        HashSet<string> shown = [.. content.Things.SelectMany(static thing => thing.Value.Descendants()).Select(static part => part.Name.LocalName)];
        foreach (string dialog in typeof(DialogGeneric2).Assembly.GetTypes()
            .Where(static type => type.BaseType == typeof(DialogGeneric2) && !type.IsAbstract).Select(static type => type.Name).Where(name => !shown.Contains(name)))
        {
            content.Fault(frame, $"no template holds <{dialog}/>; write one such as <use t=\"MessageFrame\" name=\"{dialog}\"> <{dialog} button=\"DialogButton\"/> </use>");
        }
    }
}
