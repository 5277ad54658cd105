using System.Xml.Linq;

namespace TavinWendle;

/// <summary>Loads every level and sets its board up as the game does, then looks for what would hang or spoil it.</summary>
public sealed class LevelsCheck : IContentCheck
{
    public void Check(CheckedContent content)
    {
        if (!GameDataCheck.CanBeRead())
        {
            // Every level would complain of the same table.
            return;
        }
        HashSet<string> known = CheckNames(content);
        foreach (CheckedData file in content.Levels.Where(file => !file.IsBroken && known.Contains(file.Name)))
        {
            try
            {
                new LevelRules(content, file).Check();
            }
            catch (UnknownWordException error)
            {
                content.Fault(file.Source, error.Message, error.Word);
            }
            catch (InvalidDataException)
            {
                // Whoever reads the items one by one names the place.
            }
            catch (Exception error)
            {
                content.Fault(file.Source, error.Message);
            }
        }
    }

    /// <summary>A world whose last level exists must have all. Answers the names that levels can have.</summary>
    private static HashSet<string> CheckNames(CheckedContent content)
    {
        HashSet<string> files = new(content.Levels.Select(static file => file.Name), StringComparer.OrdinalIgnoreCase);
        HashSet<string> known = new(StringComparer.OrdinalIgnoreCase);
        foreach (Type engine in MapUtils.GetMapInfos().Select(static world => world.LevelsControllerEngineType).Append(typeof(InfiniteLevelsControllerEngine)))
        {
            LevelsControllerEngine levels = LevelsController.ChangeLevelsEngine(engine, false, false);
            List<string> names = [.. levels.Levels.Values.SelectMany(static level => level.Stages.Select(stage => LevelUtils.GetLevelFileName(level.Id, stage.Stage)))];
            known.UnionWith(names);
            if (files.Contains(LevelUtils.GetLevelFileName(levels.GetLastLevelIndex, 1)))
            {
                XElement any = content.Levels.First().Source;
                names.Where(name => !files.Contains(name)).ToList().ForEach(name => content.MissingFile(any, $"{name}.xml"));
            }
        }
        foreach (CheckedData file in content.Levels.Where(file => !known.Contains(file.Name)))
        {
            content.Fault(file.Source, $"no world has a level \"{file.Name}\"{Nearest.Hint(file.Name, known)}");
        }
        return known;
    }
}
