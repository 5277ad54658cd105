namespace TavinWendle;

/// <summary>Shrubs and stones as they grow in each land.</summary>
internal static class Shrubs
{
    /// <summary>Puts a copy beside its model. What stands lower hides what stands above it.</summary>
    public static SceneObject Plant(SceneObject model, string land, Vector2 place, Vector2 size)
    {
        SceneObject shrub = model.Copy(model.Parent);
        shrub.LocalPosition = new Vector3(place, place.Y / 1000);
        shrub.Scale = new Vector3(size, 1);
        shrub.GetComponent<SpriteLoader>()!.TexturePath = $"gameField/beside_{land.ToLowerInvariant()}";
        shrub.Active = true;
        return shrub;
    }
}
