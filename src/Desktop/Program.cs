using System.Globalization;
using System.Runtime.InteropServices;
using TavinWendle.Engine;

namespace TavinWendle.Desktop;

public static class Program
{
    private const string FolderName = "TavinWendleTales";

    public static int Main(string[] arguments)
    {
        // Stored numbers and dates are written and read without a country's habits.
        CultureInfo.CurrentCulture = CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;
        CultureInfo.CurrentUICulture = CultureInfo.DefaultThreadCurrentUICulture = CultureInfo.InvariantCulture;

        if (Options.Read(arguments, out string? trouble) is not { } options)
        {
            Console.Error.WriteLine(trouble);
            if (OperatingSystem.IsWindows())
            {
                // There a game has no terminal.
                Sdl.ShowError(DesktopWindow.GameTitle, trouble!);
            }
            return 2;
        }
        SystemMemory.ReturnLargePieces();
        Rehearsal.Begin();
        Log.Written += static entry => Console.Error.WriteLine(entry);
        using DataFolder data = DataFolder.Open(options.Data ?? DataFolder.Usual(FolderName));
        if (data.IsTaken)
        {
            return Refuse($"{DesktopWindow.GameTitle} is already running with this data folder.");
        }
        string preferences = Path.Combine(data.Path, "preferences");
        if (data.IsWritable || Directory.Exists(preferences))
        {
            Preferences.Use(preferences);
        }
        if (Config.UserManager.IsOfLaterGame)
        {
            // That version must start while the sentence is still to be read, and find its logs as they were.
            data.Dispose();
            return Refuse(PlayerNotice.GameIsOlder);
        }
        if (data.IsWritable)
        {
            Files.Use(data.Path);
        }
        else
        {
            Log.Warning($"nothing can be saved in {data.Path}: progress lasts until the game is closed");
            PlayerNotice.Tell(PlayerNotice.DiskTakesNothing);
        }
        _ = LogForwarder.Instance;
        return Play(options);
    }

    private static int Refuse(string sentence)
    {
        Console.Error.WriteLine(sentence);
        Sdl.ShowError(DesktopWindow.GameTitle, sentence);
        return 1;
    }

    private static int Play(Options options)
    {
        try
        {
            Sdl.ListSigns();
            using DesktopWindow window = new(options.Size, () => Start(options));
            if (!Sdl.HasScreen)
            {
                Console.Error.WriteLine("The game needs a screen, and this computer has none.");
                return 1;
            }
            using PosixSignalRegistration stop = PosixSignalRegistration.Create(PosixSignal.SIGTERM, signal => Close(window, signal));
            using PosixSignalRegistration interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, signal => Close(window, signal));
            using PosixSignalRegistration hangUp = PosixSignalRegistration.Create(PosixSignal.SIGHUP, signal => Close(window, signal));
            window.Run();
            return 0;
        }
        catch (Exception error) when (error is Microsoft.Xna.Framework.Graphics.NoSuitableGraphicsDeviceException or DllNotFoundException)
        {
            Log.Error($"{error}", nameof(Play));
            return Refuse("The game needs a screen with OpenGL. A newer graphics driver may help.");
        }
        catch (Exception error)
        {
            // Whoever wonders why the game has gone finds it in the log.
            Log.Error($"{error}", nameof(Play));
            throw;
        }
        finally
        {
            // Its device must not ask for more while the program ends.
            (Mixer.Current.Output as IDisposable)?.Dispose();
        }
    }

    // The window's own thread closes it, so that everything is saved as after a click on its button.
    private static void Close(DesktopWindow window, PosixSignalContext signal)
    {
        signal.Cancel = true;
        window.CloseSoon();
    }

    private static void Start(Options options)
    {
        Mixer.Current.Output = new SoundOutput();
        if (options.Developer is { } isOn)
        {
            DeveloperSwitch.Remember(isOn);
        }
        RunningGame.Single<BackendChoice>().Address = options.Backend;
        FirstScene.Open();
        if ((options.Level ?? options.Reached) is not { } wanted)
        {
            return;
        }
        if (!DeveloperSwitch.IsOn)
        {
            Log.Warning($"Level {wanted} is opened at once only with --developer on");
        }
        else if (options.Level is not null)
        {
            LevelShortcut.OpenAfterStart(wanted, options.Stage);
        }
        else
        {
            LevelShortcut.OpenMapAfterStart(wanted);
        }
    }
}
