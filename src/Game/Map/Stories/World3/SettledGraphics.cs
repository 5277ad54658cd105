using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>Once its story is over nothing of it moves any more, and it becomes part of the map's tiles.</summary>
public abstract class SettledGraphics : MapCollectObjectGraphics
{
    public bool IsCanBatch => GetComponent<FsmObject>()!.CurrentState.GetStateName() == "Disabled";

    public override void OnBatchStart(BatchStartEvent e) =>
        Bake(FixedForBatch.SelectMany(static part => part.FindAll<Renderer>(inactive: true)).Select(static part => part.Host), IsCanBatch);

    public override void OnBatchEnd(BatchEndEvent e)
    {
        if (IsCanBatch)
        {
            base.OnBatchEnd(e);
        }
    }
}
