namespace TavinWendle;

/// <summary>The sign of a stage: plain, with the sheriff's fuse, with a quest, or locked.</summary>
public sealed class StagePanelIcon : Component
{
    public enum IconType { Normal = 0, Sheriff = 1, Quest = 2, Lock = 3 }

    [Required, Doc("The picture.")] public Image Icon { get; set; } = null!;
    [Required, Doc("Burns where the sheriff lays fire.")] public SceneObject Fuze { get; set; } = null!;
    [Required, Doc("Loads the picture.")] public ImageLoader Loader { get; set; } = null!;
    [Doc("Icon ids of the four kinds.")] public List<string> Pathes { get; set; } = [];
    [Doc("Places and sizes of the four kinds: x and y.")] public List<float> Places { get; set; } = [];
    [Doc("Widths and heights of the four kinds.")] public List<float> Sizes { get; set; } = [];

    [Doc("What it shows at first.")] public IconType Type { get; set; }

    protected override void OnStarted() => SetType(Type);

    public void SetType(IconType type)
    {
        int kind = (int)type;
        Type = type;
        Loader.TexturePath = Pathes[kind];
        Icon.SetNativeSize();
        Fuze.Active = type == IconType.Sheriff;
        Icon.Rect.Size = new Vector2(Sizes[2 * kind], Sizes[(2 * kind) + 1]);
        Icon.Host.LocalPosition = new Vector3(Places[2 * kind], Places[(2 * kind) + 1], 0);
        Icon.Host.Scale = new Vector3(type == IconType.Sheriff ? -1 : 1, 1, 1);
    }
}
