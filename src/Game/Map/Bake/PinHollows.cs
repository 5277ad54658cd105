namespace TavinWendle;

/// <summary>Every pin has worn its hollow into the road. While the story still hides the pins, one sees how far the way leads.</summary>
public sealed class PinHollows : Component
{
    [Required, Doc("The hollow.")]
    public Sprite Sprite { get; set; } = null!;

    [Doc("Drawn in this order: above the road, below all that stands beside it.")]
    public int Order { get; set; } = -19;

    protected override void OnCreated()
    {
        this.Hear<BatchStartEvent>(_ => Draw());
        this.Hear<BatchEndEvent>(_ => Host.Active = false);
    }

    private void Draw()
    {
        bool isMirrored = false;
        foreach (LevelButton pin in MapController.Instance!.LevelButtons)
        {
            SceneObject hollow = new(pin.Level, Host) { CameraLayer = Scenery.BakedLayer, Position = pin.Host.Position };
            hollow.Add(new SpriteRenderer { Sprite = Sprite, Zoom = pin.Host.Scale.X, FlipX = isMirrored, Order = Order });
            isMirrored = !isMirrored;
        }
    }
}
