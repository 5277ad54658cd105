namespace TavinWendle;

public interface IIconManager
{
    Sprite? GetSpriteById(string id);
}

/// <summary>Where the icon manager is found.</summary>
public sealed class IconService : ZQService<IconService, IIconManager>;

/// <summary>Finds the pictures of icon ids in the loaded packs, and keeps them until the next scene.</summary>
public class VTIconManager : IIconManager, IDataLoader<List<IconData>>
{
    private readonly ResourceTable<IconData, Sprite> m_table;

    public VTIconManager() => m_table = new ResourceTable<IconData, Sprite>(static icon => icon.Uid, TryGetSpriteFromBundle);

    public IReadOnlyList<IconData> IconsData => m_table.Records;

    public void LoadData(IDataMapper<List<IconData>> mapper) => m_table.Load(mapper, "[IconManager]: icon config not loaded");

    public Sprite? GetSpriteById(string id) => m_table.Get(id, "[IconManager]: no icondata with uid: ");

    public IconData? GetIconDataById(string id) => m_table.Index.GetValueOrDefault(id);

    public IconData? GetIconDataBySpriteName(string spriteName) => m_table.Records.Find(icon => icon.SpriteName == spriteName);

    /// <summary>Looks only among what was loaded for this scene.</summary>
    public Sprite? GetSpriteBySpriteName(string spriteName) => m_table.Cache.Values.FirstOrDefault(sprite => sprite.Name == spriteName);

    /// <summary>Loads pictures before they are needed.</summary>
    public void CacheSprites(IEnumerable<string> ids)
    {
        foreach (string id in ids)
        {
            GetSpriteById(id);
        }
    }

    public void ClearCache() => m_table.ClearCache();

    protected virtual Sprite? TryGetSpriteFromBundle(IconData icon) => Library.Current.FindSprite(icon.SpriteName ?? "");
}
