namespace TavinWendle;

/// <summary>A lamp beside the road, or a house, in which light burns once a story of the map has come to its end.</summary>
public sealed class StoryLamp : Component
{
    private const string LastState = "Disabled";

    [Required, Doc("The name of the story.")]
    public string Story { get; set; } = "";

    [Required, Doc("All that shines.")]
    public SceneObject Light { get; set; } = null!;

    protected override void OnStarted()
    {
        Show();
        this.Hear<BatchStartEvent>(_ => Show());
        this.Hear<FsmObjectStateChangedEvent>(_ => Show());
    }

    private void Show() => Light.Active = FsmController.Instance.GetStateOfObject(Story)?.GetStateName() == LastState;
}
