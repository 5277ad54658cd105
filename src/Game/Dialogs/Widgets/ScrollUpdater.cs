namespace TavinWendle;

/// <summary>Tells somebody when the player takes hold of a list, and when he lets go.</summary>
[Needs(typeof(ScrollView))]
public class ScrollUpdater : Component
{
    [Required, Doc("Who pauses and plays.")]
    public SceneObject Target { get; set; } = null!;

    protected override void OnEnabled()
    {
        ScrollView scroll = GetComponent<ScrollView>()!;
        scroll.DragStarted.Add(OnBeginDrag);
        scroll.DragEnded.Add(OnEndDrag);
    }

    protected override void OnDisabled()
    {
        ScrollView scroll = GetComponent<ScrollView>()!;
        scroll.DragStarted.Remove(OnBeginDrag);
        scroll.DragEnded.Remove(OnEndDrag);
    }

    protected virtual void OnBeginDrag() => Target.Send("Pause");

    protected virtual void OnEndDrag() => Target.Send("Play");
}
