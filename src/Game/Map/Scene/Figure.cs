namespace TavinWendle;

/// <summary>A person or an animal put together from parts: drawn in one place, with a face for good and for bad days.</summary>
public sealed class Figure : Component
{
    [Doc("All parts are drawn on this layer.")]
    public string Layer { get; set; } = Layers.Default;

    [Doc("All parts are drawn in this order.")]
    public int Order { get; set; }

    [Doc("Shows the face.")]
    public SpriteLoader? Head { get; set; }

    [Doc("The face on a good day."), IconId]
    public string Happy { get; set; } = "";

    [Doc("The face on a bad day."), IconId]
    public string Sad { get; set; } = "";

    public void Smile() => Show(Happy);

    public void Frown() => Show(Sad);

    protected override void OnCreated()
    {
        foreach (Renderer part in Host.FindAll<Renderer>(inactive: true))
        {
            part.Layer = Layer;
            part.Order = Order;
        }
    }

    private void Show(string face)
    {
        if (Head is not null && face.Length > 0)
        {
            Head.TexturePath = face;
        }
    }
}
