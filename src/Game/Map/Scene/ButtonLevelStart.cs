namespace TavinWendle;

/// <summary>The round pin itself: its pictures follow the state of the level and the finger on it.</summary>
[Needs(typeof(Button))]
public sealed class ButtonLevelStart : Component
{
    public const string Green = "Map/mapBTN_geen";
    public const string Plain = "Map/mapBTN";
    public const string Silver = "Map/mapBTN_silver";

    private const string Pressed = "_active";

    public Button Button => GetComponent<Button>()!;

    public void UpdateImageTexture(string texture, bool pressed)
    {
        IconManager icons = IconManager.Instance;
        Sprite? down = texture == Silver ? null : icons.GetSpriteById(texture + Pressed);
        GetComponent<Image>()!.Sprite = pressed ? down : icons.GetSpriteById(texture);
        Button.Sprites = new ButtonSprites { Pressed = down, Disabled = icons.GetSpriteById(Silver) };
    }
}
