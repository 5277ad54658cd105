namespace TavinWendle;

/// <summary>Shows the present land's own picture where it has one: "leaves_world_6" in the place of "leaves". People get its happy face, and with it its hat.</summary>
public sealed class LandPicture : Component
{
    protected override void OnStarted()
    {
        if (GetComponent<Image>() is { Sprite: { } common } image && OwnOf(common.Name) is { } own)
        {
            image.Sprite = own;
        }
        if (GetComponent<SpriteRenderer>() is { Sprite: { } usual } thing && OwnOf(usual.Name) is { } ofLand)
        {
            thing.Sprite = ofLand;
        }
        if (GetComponent<Figure>() is { } person && OwnOf(person.Happy) is { } face)
        {
            person.Happy = face.Name;
            person.Smile();
        }
    }

    private static Sprite? OwnOf(string picture) =>
        Library.Current.FindSprite($"{picture}_{LevelsController.Instance.CurrentWorldName.ToLowerInvariant()}");
}
