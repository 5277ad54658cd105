/*
 * Creates the icon, sheet and sound managers, hands each to its service and then fills it from its
 * own file under zq. Registration comes before loading, so a read that reports an error leaves an
 * empty manager rather than none.
 */
namespace TavinWendle;

/// <summary>The tables of all pictures, sheets and sounds, which lie beside the packs.</summary>
public static class ResourceTables
{
    public static void Load()
    {
        VTIconManager icons = new();
        IconService.Instance.SetManager(icons);
        icons.LoadData(new ResourceConfigDataMapper<List<IconData>>("zq/icons.data", isUseEncripting: false));
        SpriteSheetManager sheets = new();
        SpriteSheetService.Instance.SetManager(sheets);
        sheets.LoadData(new ResourceConfigDataMapper<List<SpriteSheetData>>("zq/spritesheets.data", isUseEncripting: false));
        VTAudioManager sounds = new();
        TKAudioService.Instance.SetManager(sounds);
        sounds.LoadData(new ResourceConfigDataMapper<List<TKAudioData>>("zq/audio.data", isUseEncripting: false));
    }
}
