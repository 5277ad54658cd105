/*
 * Keeps the sprite sheet records that a mapper delivers and finds them by name. Beside them stands
 * a fixed table that pairs shader names with their split-alpha counterparts and is read in both
 * directions. ResourceTables.Load registers the manager with SpriteSheetService before it calls
 * LoadData; the shader lookups are static and work without loaded data.
 */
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
            // Null without an error becomes an empty list, so lookups needn't test for it. After
            // an error the earlier list stays.
            SpriteSheetsData = sheets ?? [];
        }
        else
        {
            Log.Warning("[SSManager]: config not loaded");
        }
    });

    public SpriteSheetData? GetSpriteSheetDataByName(string name)
    {
        // Compares exactly, case included; of several sheets with one name the first wins.
        SpriteSheetData? found = SpriteSheetsData.Find(sheet => sheet.SpriteSheetName == name);
        if (found is null)
        {
            Log.Warning("[SSManager]: SpriteSheetsData doesn't exist: " + name);
        }
        return found;
    }

    /// <summary>How a picture is drawn whose colour and opacity lie in two textures, by how it is drawn otherwise.</summary>
    public static IReadOnlyList<(string Source, string Split)> ShadersMap { get; } =
    [
        ("Sprites/Default", "ZQ/Sprites/ZQSpriteDefaultSplit"),
        ("UI/Default", "ZQ/UI/ZQImageDefaultSplit"),
        ("Custom/UI/Grayscale", "ZQ/UI/ZQUIDefaultGrayscaleSplit"),
        ("Custom/Sprites/Masked", "ZQ/Custom/Sprites/ZQMaskedSplit"),
        ("Sprites/Custom/Flashing", "ZQ/Sprites/Custom/Flashing"),
        ("Sprites/Custom/WhiteColorSprite", "ZQ/Sprites/ZQWhiteSpriteSplit"),
        ("Mobile/Particles/Additive", "ZQ/Sprites/ZQSpriteAdditiveSplit"),
        ("Mobile/Particles/Alpha Blended", "ZQ/Particles/Sprites/ParticleAlphaBlend"),
    ];

    public static bool IsAlphaSplitShader(string name) => ShadersMap.Any(pair => pair.Split == name);

    /// <summary>
    /// For an unknown name FirstOrDefault gives a pair of nulls, so Split is null and nothing is
    /// thrown here. "UI/Default" gives "ZQ/UI/ZQImageDefaultSplit".
    /// </summary>
    public static string? GetSourceToAlphaShaderName(string name) =>
        Known(ShadersMap.FirstOrDefault(pair => pair.Source == name).Split, $"[GetToAtlasShaderName] no split alpha shader bind for: {name}");

    /// <summary>
    /// The way back: of pairs that share a Split name the last would win, though each occurs once
    /// in the table now.
    /// </summary>
    public static string? GetAlphaToSourceShaderName(string name) =>
        Known(ShadersMap.LastOrDefault(pair => pair.Split == name).Source, $"[GetToSourceShaderName] no split alpha shader bind for: {name}");

    private static string? Known(string? found, string complaint)
    {
        Log.Check(found is not null, complaint);
        return found;
    }
}
