using System.Reflection;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;

namespace TavinWendle;

/// <summary>Every task of the lists can be read, has words and a picture, pays, and can be done.</summary>
public sealed class TaskListsCheck : IContentCheck
{
    public void Check(CheckedContent content)
    {
        foreach (MapInfo world in MapUtils.GetMapInfos())
        {
            string name = $"World{world.Index}QuestsTasks";
            Check(content, name, task => task is FsmTask quest
                ? quest.World != world.Index ? "stands in the list of another land" : FsmState.FindFault(quest.TargetValue)
                : "is no task of the story");
        }
        Check(content, TaskManager.SECONDARY_TASK_FILE_NAME, static task => task is CounterTask { Target: > 0 } ? null : "counts nothing");
    }

    private static void Check(CheckedContent content, string name, Func<BaseTask, string?> findFault)
    {
        if (!content.Data.TryGetValue(name, out CheckedData? list))
        {
            return;
        }
        HashSet<string> known = [];
        foreach (JsonObject written in Read(content, list))
        {
            string uid = written[nameof(BaseTask.Uid)]?.ToString() ?? "";
            try
            {
                BaseTask task = BaseTask.Deserialize(written.ToJsonString())!;
                string[] names = [.. task.GetType().GetProperties().Select(static one => one.Name)];
                if (written.Select(static one => one.Key).FirstOrDefault(key => key[0] != '$' && !names.Contains(key)) is { } unknown)
                {
                    content.Fault(list.Source, $"no task has \"{unknown}\"{Nearest.Hint(unknown, names)}", unknown);
                    continue;
                }
                string? fault = findFault(task)
                    ?? (!known.Add(uid) ? "stands there twice" : null)
                    ?? (task.Reward.Count != 1 ? "needs one reward" : null)
                    ?? (!content.HasText(task.Title ?? "") ? $"has no words \"{task.Title}\"" : null)
                    ?? FindMissingPicture(content, task);
                if (fault is not null)
                {
                    content.Fault(list.Source, $"the task \"{uid}\" {fault}", uid);
                }
            }
            catch (Exception error) when (error is JsonException or FormatException or NotSupportedException or ArgumentException)
            {
                string kind = written["$type"]?.ToString() ?? "";
                string[] kinds = [.. typeof(BaseTask).GetCustomAttributes<JsonDerivedTypeAttribute>().Select(static one => $"{one.TypeDiscriminator}")];
                content.Fault(list.Source, kinds.Contains(kind) ? $"the task \"{uid}\": {error.Message}" : $"there is no kind of task \"{kind}\"{Nearest.Hint(kind, kinds)}", uid);
            }
        }
    }

    private static JsonObject[] Read(CheckedContent content, CheckedData list)
    {
        try
        {
            return [.. JsonNode.Parse(list.Stored)!.AsArray().OfType<JsonObject>()];
        }
        catch (JsonException error)
        {
            string[] lines = list.Stored.Split('\n');
            string line = lines[Math.Clamp((int)(error.LineNumber ?? 0), 0, lines.Length - 1)].Trim();
            content.Fault(list.Source, error.Message, line);
            return [];
        }
    }

    private static string? FindMissingPicture(CheckedContent content, BaseTask task) => MapUtils.GetMapInfos()
        .Select(world => TaskIcons.Of(task, world.Index))
        .Where(icon => content.Library.FindSprite(icon) is null)
        .Select(static icon => $"has no picture \"{icon}\"")
        .FirstOrDefault();
}
