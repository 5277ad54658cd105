namespace TavinWendle;

/// <summary>Shows the present land's own picture where it has one: "leaves_world_6" in the place of "leaves".</summary>
public sealed class LandPicture : Component
{
    protected override void OnStarted()
    {
        string land = LevelsController.Instance.CurrentWorldName.ToLowerInvariant();
        if (GetComponent<Image>() is { Sprite: { } common } image && Library.Current.FindSprite($"{common.Name}_{land}") is { } own)
        {
            image.Sprite = own;
        }
    }
}
