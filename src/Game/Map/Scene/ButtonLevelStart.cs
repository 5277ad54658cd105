/*
 * Keeps a pin's pictures and label in step with its button. UpdateImageTexture sets the pictures
 * when it is called, while the label is moved by comparing the button's state in each late frame.
 */
namespace TavinWendle;

/// <summary>The round pin itself: its pictures follow the state of the level and the finger on it.</summary>
[Needs(typeof(Button))]
public sealed class ButtonLevelStart : Component
{
    public const string Green = "Map/mapBTN_geen";
    public const string Plain = "Map/mapBTN";
    public const string Silver = "Map/mapBTN_silver";

    private const string Pressed = "_active";

    private bool m_isDown;

    [Required, Doc("The number. It sinks with the pin.")]
    public Text Label { get; set; } = null!;

    public Button Button => GetComponent<Button>()!;

    public void UpdateImageTexture(string texture, bool pressed)
    {
        IconManager icons = IconManager.Instance;
        // "Map/mapBTN" gives "Map/mapBTN_active"; silver has no pressed picture and also serves as
        // the disabled one.
        Sprite? down = texture == Silver ? null : icons.GetSpriteById(texture + Pressed);
        GetComponent<Image>()!.Sprite = pressed ? down : icons.GetSpriteById(texture);
        Button.Sprites = new ButtonSprites { Pressed = down, Disabled = icons.GetSpriteById(Silver) };
    }

    protected override void OnLateFrame()
    {
        const float PressedText = 3;
        bool isDown = Button.State == ControlState.Pressed;
        // Only a change moves the label, or it would sink 3 units further in every frame of a long
        // press.
        if (isDown != m_isDown)
        {
            m_isDown = isDown;
            Label.Host.LocalPosition += new Vector3(0, isDown ? -PressedText : PressedText, 0);
        }
    }
}
