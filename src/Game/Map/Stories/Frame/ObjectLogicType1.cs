namespace TavinWendle;

/// <summary>Somebody asks for something, gets it, and the object is rebuilt in a flash.</summary>
public abstract class ObjectLogicType1<TState> : StoryLogic<TState> where TState : struct, Enum
{
    protected IObjectGraphicsType1 Graphics => field ??= GetComponent<IObjectGraphicsType1>()!;

    [Forces("QuestBober")]
    public virtual void OnWantResourcesCancel()
    {
        if (FsmObject.CurrentState.GetStateName() == "QuestBubble")
        {
            StoryVerbs.Next(FsmObject.CurrentState.Beside("QuestBober"));
        }
        else
        {
            HighlightLevelsForCurrentStateIfExists(animated: true, noScroll: false);
        }
    }

    [Forces("Rebuilding")]
    public virtual void OnWantResourcesOk() => StoryVerbs.Next(FsmObject.CurrentState.Beside("Rebuilding"));

    public virtual void OnRebuildedDlgCancel() => StoryVerbs.FreeRoad();

    public virtual void OnBoberClosed() => StoryVerbs.FreeRoad();

    protected override void Show(TState state, bool animated)
    {
        FsmState full = new(state);
        FsmState rebuilding = full.Beside("Rebuilding");
        if (full.ToEnumInt() < rebuilding.ToEnumInt())
        {
            Graphics.SetGraphicsBroken(full, animated);
        }
        else
        {
            Graphics.SetGraphicsFixed(full, animated && full == rebuilding);
        }
    }
}
