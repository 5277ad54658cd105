using System.Text.Json;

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
        try
        {
            HashSet<string> known = [];
            foreach (BaseTask task in TaskManager.LoadTasksFromJson(list.Stored).OfType<BaseTask>())
            {
                string? fault = findFault(task)
                    ?? (!known.Add(task.Uid) ? "stands there twice" : null)
                    ?? (task.Reward.Count != 1 ? "needs one reward" : null)
                    ?? (!content.HasText(task.Title ?? "") ? $"has no words \"{task.Title}\"" : null)
                    ?? FindMissingPicture(content, task);
                if (fault is not null)
                {
                    Fault(content, list, $"the task \"{task.Uid}\" {fault}");
                }
            }
        }
        catch (Exception error) when (error is JsonException or FormatException or NotSupportedException)
        {
            Fault(content, list, error.Message);
        }
    }

    private static string? FindMissingPicture(CheckedContent content, BaseTask task) => MapUtils.GetMapInfos()
        .Select(world => TaskIcons.Of(task, world.Index))
        .Where(icon => content.Library.FindSprite(icon) is null)
        .Select(static icon => $"has no picture \"{icon}\"")
        .FirstOrDefault();

    private static void Fault(CheckedContent content, CheckedData list, string text) =>
        content.Fault(list.Source, $"{list.Name}: {text}");
}
