/*
 * Gives a button its own picture and those of its states by icon id. LoadSprite leaves each hit in
 * Found, which must be read before the next call overwrites it. The ids are plain properties, so
 * after a change Refresh has to be called.
 */
namespace TavinWendle;

/// <summary>Gives a button its picture and those of its states.</summary>
public sealed class ButtonLoader : BaseLoader
{
    [Doc("Icon id of the button's own picture."), IconId]
    public string SourceImage { get; set; } = "";

    [Doc("Icon id of the picture under the pointer."), IconId]
    public string HighlitedSprite { get; set; } = "";

    [Doc("Icon id of the pressed picture."), IconId]
    public string PressedSprite { get; set; } = "";

    [Doc("Icon id of the picture of a button that can't be used."), IconId]
    public string DisabledSprite { get; set; } = "";

    public override void Refresh()
    {
        if (Host.GetComponent<Image>() is { } image && LoadSprite(SourceImage))
        {
            image.Sprite = Found;
        }
        if (Host.GetComponent<Button>() is { } button)
        {
            // The whole set is replaced: an empty or unknown id gives null for its state, not the
            // picture found just before.
            button.Sprites = new ButtonSprites
            {
                Highlighted = LoadSprite(HighlitedSprite) ? Found : null,
                Disabled = LoadSprite(DisabledSprite) ? Found : null,
                Pressed = LoadSprite(PressedSprite) ? Found : null,
            };
        }
    }
}
