namespace TavinWendle;

/// <summary>Asks the registered icon manager, and says so if a picture is missing.</summary>
public sealed class IconManager : ZQService<IconManager, IconManager>
{
    /// <summary>Whether the id is known; its picture may still be missing.</summary>
    public bool IsSpriteExist(string id) => GetSpriteData(id) is not null;

    public IconData? GetSpriteData(string id) => (IconService.Instance.Manager as VTIconManager)?.GetIconDataById(id);

    public Sprite? GetSpriteById(string id)
    {
        Sprite? sprite = IconService.Instance.Manager?.GetSpriteById(id);
        if (sprite is null)
        {
            Log.Once(LogLevel.Error, "ICON MANAGER sprite not found: " + id);
        }
        return sprite;
    }
}
