using System.Xml.Linq;

namespace TavinWendle;

/// <summary>An event must have its dates, its stages, a level for each of them, and all that is built on the way.</summary>
public sealed class SpecialEventsCheck : IContentCheck
{
    public void Check(CheckedContent content)
    {
        if (!content.Data.TryGetValue(nameof(GameData), out CheckedData? file) || file.Source.Element(nameof(GameData.SpecialEvents)) is not { } list)
        {
            return;
        }
        HashSet<string> levels = [.. content.Levels.Select(static level => level.Name)];
        foreach (XElement element in list.Elements())
        {
            SpecialEventData data = GameData.Parse($"{new XElement(file.Source.Name, new XElement(list.Name, element))}").SpecialEvents[0];
            if (data.FindFault() is { } fault)
            {
                content.Fault(element, fault);
                continue;
            }
            foreach (string level in data.StagesData.Select(static stage => LevelUtils.GetLevelFileName(stage.LevelName, 1)).Where(name => !levels.Contains(name)))
            {
                content.Fault(element, $"the event \"{data.Uid}\" needs the level \"{level}\"");
            }
            // The last one shows the finished work.
            for (int stage = 0; stage <= data.StagesData.Count; stage++)
            {
                if (content.Library.Template($"{data.Uid}_Stage_{stage}") is null
                    || (stage < data.StagesData.Count && content.Library.Template($"{data.Uid}_StageIcon_{stage}") is null))
                {
                    content.Fault(element, $"the event \"{data.Uid}\" has nothing to show for stage {stage}");
                }
            }
        }
    }
}
