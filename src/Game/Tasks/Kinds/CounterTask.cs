using System.Text.Json.Serialization;

namespace TavinWendle;

/// <summary>A task that is done after so many deeds.</summary>
public interface ITaskWithProgress
{
    int Target { get; set; }
    int Current { get; set; }
}

public class CounterTask : BaseTask, ITaskWithProgress
{
    public int Target { get; set; }
    public int Current { get; set; }

    [JsonIgnore]
    public override bool Completed => Current >= Target;

    public override string GetTaskType() => throw new NotImplementedException("Override it!");

    public override bool Update(object? value, object? param2)
    {
        int count = (int)value!;
        Current += Math.Max(count, 0);
        return count > 0;
    }

    public override void Reset() => Current = 0;
}

/// <summary>Moves with more than one merge.</summary>
public sealed class ComboTask : CounterTask
{
    public override string GetTaskType() => TaskType.COMBO;
}

/// <summary>Stages won one after another; a lost one begins the row anew.</summary>
public sealed class CompleteLevelsInRowTask : CounterTask
{
    public override string GetTaskType() => TaskType.COMPLETE_LEVELS_IN_ROW;
}

/// <summary>Lives sent to friends.</summary>
public sealed class LifeSendOrAskTask : CounterTask
{
    public override string GetTaskType() => TaskType.LIFE_SEND_OR_ASK;
}

/// <summary>Steps that houses were rebuilt.</summary>
public sealed class BuildingRebuildTask : CounterTask
{
    public override string GetTaskType() => TaskType.BUILDING_REBUILD;
}

/// <summary>Stages of a monument.</summary>
public sealed class MonumentStageRebuildTask : CounterTask
{
    public override string GetTaskType() => TaskType.MONUMENT_STAGE_REBUILD;
}

/// <summary>Gold for the piggy bank.</summary>
public sealed class PiggyBankTask : CounterTask
{
    public override string GetTaskType() => TaskType.PIGGY_BANK;
}

/// <summary>Levels whose second or third stage is won.</summary>
public sealed class CompleteStageTask : CounterTask
{
    /// <summary>From 1.</summary>
    public int Stage { get; set; }

    public override string GetTaskType() => TaskType.COMPLETE_STAGE;

    public override bool Update(object? value, object? param2) => (int)param2! == Stage && base.Update(value, param2);
}
