namespace TavinWendle;

/// <summary>Where the sheets are found.</summary>
public sealed class SpriteSheetService : ZQService<SpriteSheetService, SpriteSheetManager>;

/// <summary>What the build knows of its sheets of sprites.</summary>
public sealed class SpriteSheetManager : IDataLoader<List<SpriteSheetData>>
{
    public List<SpriteSheetData> SpriteSheetsData { get; private set; } = [];

    public void LoadData(IDataMapper<List<SpriteSheetData>> mapper) => mapper.LoadData((sheets, error) =>
    {
        if (string.IsNullOrEmpty(error))
        {
            SpriteSheetsData = sheets ?? [];
        }
        else
        {
            Log.Warning("[SSManager]: config not loaded");
        }
    });

    public SpriteSheetData? GetSpriteSheetDataByName(string name) => SpriteSheetsData.Find(sheet => sheet.SpriteSheetName == name);
}
