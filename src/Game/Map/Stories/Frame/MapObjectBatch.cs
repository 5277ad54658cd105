namespace TavinWendle;

/// <summary>Still parts of a story object, which become part of the map's tiles while the map loads.</summary>
public abstract class MapObjectBatch : StoryLook
{
    [Doc("Parts of the mended look that only stand there.")]
    public List<SceneObject> FixedForBatch { get; set; } = [];

    [Doc("Parts of the broken look that only stand there.")]
    public List<SceneObject> BrokenForBatch { get; set; } = [];

    public static void UpdateVisibility(IEnumerable<SceneObject> parts, bool isVisible)
    {
        foreach (SceneObject part in parts)
        {
            part.Active = isVisible;
        }
    }

    /// <summary>The tiles are about to be drawn: what shall be on them lies on their layer, see <see cref="StoryVerbs.Bake"/>.</summary>
    public virtual void OnBatchStart(BatchStartEvent e)
    {
    }

    /// <summary>The tiles show the parts now.</summary>
    public virtual void OnBatchEnd(BatchEndEvent e)
    {
        UpdateVisibility(FixedForBatch, false);
        UpdateVisibility(BrokenForBatch, false);
    }

    protected override void OnCreated()
    {
        this.Hear<BatchStartEvent>(OnBatchStart);
        this.Hear<BatchEndEvent>(OnBatchEnd);
    }
}
