namespace TavinWendle;

/// <summary>Picks the picture of the ground below the cells that fits the size of the board.</summary>
public sealed class BackSelector : Component
{
    public void Init(GameBoardSettings? settings)
    {
        settings ??= Scene.Find<GameBoard>()!.Settings;
        GetComponent<SpriteLoader>()!.TexturePath = $"Backgrounds/backCells{settings.FieldWidth % 2}_{settings.FieldHeight % 2}";
        GetComponent<Image>()?.SetNativeSize();
    }
}
