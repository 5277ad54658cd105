namespace TavinWendle;

/// <summary>
/// Shows the present land's own picture where it has one: "leaves_world_6" in the place of "leaves", "World_6/A1" in that of
/// "Pieces/A1". People get its happy face, and with it its hat.
/// </summary>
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

    private static Sprite? OwnOf(string picture)
    {
        const string Pieces = "Pieces/";
        string land = LevelsController.Instance.CurrentWorldName;
        return picture.StartsWith(Pieces, StringComparison.Ordinal)
            ? Library.Current.FindSprite($"{land}/{picture[Pieces.Length..]}")
            : In(GameBoardBackModifier.PresentLand) ?? In(land);

        Sprite? In(string place) => Library.Current.FindSprite($"{picture}_{place.ToLowerInvariant()}");
    }
}
