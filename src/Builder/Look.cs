/*
 * Renders one named thing to picture files: Draw checks the loose content, sets up a headless game
 * on a software display, opens the name and captures a frame at each wanted moment. Content faults
 * end the run before a game is created. The set-up fills shared state such as Screen,
 * Library.Current and the user's controllers, which Open and the shortcuts then work on, so it has
 * to be complete before a name is opened.
 */
using System.Globalization;
using Config;
using TavinWendle.Engine;

namespace TavinWendle.Builder;

/// <summary>
/// Draws a template, a scene or a moment of a story without starting the game. Texts are read as they are now; pictures and sounds come from
/// the last build.
/// </summary>
internal static class Look
{
    private const int Width = 576;
    private const int Height = 1024;

    public static bool Draw(string root, string name, string file, string[] options)
    {
        // Options are told apart by form, not by position: in "720x1280 1 2.5" the first with an x
        // gives the size, and those that parse as numbers give the moments.
        string? size = Array.Find(options, static option => option.Contains('x', StringComparison.Ordinal));
        double[] moments = [.. options.Where(static option => double.TryParse(option, out _)).Select(double.Parse)];
        LooseFiles files = new(Path.Combine(root, "content"));
        BuildLog faults = new(root, Console.Out);
        files.Faults.ToList().ForEach(faults.Add);
        // Faults that the plan lists as still to come do not stop the drawing.
        if (faults.Print())
        {
            return false;
        }
        using HeadlessGame game = new() { ExpectsErrors = true };
        Log.Written += static entry =>
        {
            if (entry.Level != LogLevel.Info)
            {
                Console.WriteLine(entry);
            }
        };
        int[] pixels = [.. (size ?? $"{Width}x{Height}").Split('x').Select(static side => int.Parse(side, CultureInfo.InvariantCulture))];
        Screen.Resize(pixels[0], pixels[1]);
        SoftwareDisplay display = new() { IsAsleep = true };
        Screen.Display = display;
        ShippedFiles.Folder = Path.Combine(root, "artifacts", "packs");
        Library.Current.Add(files);
        InstalledPacks.OpenAll();
        ResourceTables.Load();
        UserManagerInitializer.Execute();
        Localizator.Instance.CurrentLanguage = Array.Find(options, Localizator.GetSupportedLanguages().Contains) ?? Localizator.DEFAULT_LANG;
        LevelsController.Instance.Load(new LevelsControllerConfig { AllowInit = true, Container = UserManager.Instance });
        try
        {
            // The first opener to return true ends the search, so Open gets just the names that
            // the shortcuts declined.
            if (!StoryShortcut.Open(name, game) && !ShopShortcut.Open(name, game) && !EventShortcut.Open(name, game) && !Open(name))
            {
                throw new KeyNotFoundException($"there is no template or scene \"{name}\"{Nearest.Hint(name, Library.Current.Names)}");
            }
        }
        catch (KeyNotFoundException unknown)
        {
            Console.WriteLine(unknown.Message);
            return false;
        }
        double now = 0;
        foreach (double moment in moments is [] ? [1] : moments)
        {
            // Moments count from the opening, so only the difference is played: 1 and 2.5 run 1
            // second, then 1.5. This relies on rising order.
            game.Seconds(moment - now);
            now = moment;
            display.IsAsleep = false;
            // With two or more moments each picture needs its own name: look.png at 2.5 becomes
            // look.2.5.png.
            Screen.Capture(moments.Length < 2 ? file : Path.ChangeExtension(file, $".{moment}.png"));
            game.Frame();
            display.IsAsleep = true;
        }
        return true;
    }

    private static bool Open(string name)
    {
        // A name formed like a level counts as one only if the library has its text; otherwise it
        // is still tried as a scene or template.
        if (LevelUtils.GetLevelAndStageFromFileName(name, out string? level, out int stage) && Library.Current.Text(name) is not null)
        {
            // With the boosters that a player has by then.
            if (MapUtils.GetMapInfo(LevelUtils.GetWorldFromLevelId(level!)) is { } land)
            {
                LevelsController.ChangeLevelsEngine(land.LevelsControllerEngineType, isInitRewards: true, isInitSpecialEventRewards: false);
                CheatSheetLevelsController.ForceUnlockLevel(level!);
            }
            LevelShortcut.Open(level!, stage);
            return true;
        }
        // Maps come before plain scenes, because HasScene holds for them too and the next branch
        // would load them without the shortcut.
        if (Enum.TryParse(name, ignoreCase: true, out Scenes map) && ScenesManager.IsSceneIsMap(map) && Library.Current.HasScene(name))
        {
            MapShortcut.Open(map);
            return true;
        }
        if (Library.Current.HasScene(name))
        {
            Scene.Load(name);
            return true;
        }
        if (Library.Current.Template(name) is not { } template)
        {
            return false;
        }
        // Interface without a canvas of its own gets one that fills the picture.
        bool needsCanvas = template.GetComponent<UiRect>() is not null && template.GetComponent<Canvas>() is null;
        SceneObject? canvas = needsCanvas ? new SceneObject("canvas") : null;
        canvas?.Add<Canvas>();
        template.Copy(canvas);
        return true;
    }
}
