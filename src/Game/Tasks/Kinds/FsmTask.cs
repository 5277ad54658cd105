using System.Text.Json.Serialization;

namespace TavinWendle;

/// <summary>A step of a land's story: done as soon as an object of the map stands in a certain state.</summary>
public sealed class FsmTask : BaseTask
{
    private string? m_fsmObject;

    /// <summary>The state that ends it, such as "Circus:Disabled".</summary>
    public string TargetValue { get; set; } = "";

    /// <summary>The land, from 1.</summary>
    public int World { get; set; }

    /// <summary>The state of the same object from which it can begin; without one it always can.</summary>
    public string? StartValue { get; set; }

    /// <summary>Begins only when the story asks for it.</summary>
    public bool ManualStart { get; set; }

    /// <summary>The state in which the task last saw its object.</summary>
    public string PrevState { get; set; } = FsmState.STATE_NONE_STRING;

    [JsonIgnore]
    public string FsmObject => m_fsmObject ??= new FsmState(TargetValue).GetObjectName();

    public override string? Icon
    {
        get => m_icon ??= $"iconMainLineTask_{FsmObject}";
        set => m_icon = value;
    }

    [JsonIgnore]
    public override bool Completed
    {
        get
        {
            if (PrevState == FsmState.STATE_NONE_STRING)
            {
                Refresh();
            }
            return TargetValue == PrevState;
        }
    }

    public override string GetTaskType() => TaskType.FSM;

    /// <summary>Any object of the map has moved on; the value is its new state.</summary>
    public override bool Update(object? value, object? param2)
    {
        string before = PrevState;
        string entered = $"{value}";
        if (entered != TargetValue)
        {
            Refresh();
            return false;
        }
        PrevState = entered;
        return before != entered;
    }

    public override void Reset() => PrevState = FsmState.STATE_NONE_STRING;

    public override string GetAnaliticsUid() => AnalyticsEvents.GetNameForQuest(Uid);

    private void Refresh()
    {
        if (PrevState == TargetValue)
        {
            return;
        }
        FsmController story = FsmController.Instance;
        FsmState? now = story.GetStateOfObject(FsmObject);
        PrevState = now is null || now == FsmState.None ? story.GetStateForNotLoadedObject(FsmObject) : $"{now}";
    }
}
