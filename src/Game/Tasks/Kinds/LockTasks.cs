namespace TavinWendle;

/// <summary>What the task bar shows where there is no task. It is never kept in a slot.</summary>
public abstract class EmptySlotTask : BaseTask
{
    protected string? m_uid;

    public override string Uid
    {
        get => m_uid ??= $"{Guid.NewGuid()}";
        set => m_uid = value;
    }

    public override List<Price> Reward
    {
        get => [];
        set { }
    }

    public override bool Completed => false;

    public override string GetTaskType() => "Lock";

    public override bool Update(object? value, object? param2) => throw new NotImplementedException();

    public override void Reset() => throw new NotImplementedException();
}

/// <summary>In place of a daily task.</summary>
public sealed class LockTask : EmptySlotTask
{
    public override string? Title => "task.message.default.lock";

    public override string? Icon => "Dialog/tavin_lock";
}

/// <summary>In place of a task of the story.</summary>
public sealed class MainLockTask : EmptySlotTask
{
    public override string? Title => ScenesManager.Instance.GetCurrentMapScene() == MapUtils.GetLastMapInfo().Scene
        ? "task.message.default.comingSoon"
        : "task.message.default.nextLocation";

    public override string? Icon => "iconMainLineTask_Map_Disabled";
}
