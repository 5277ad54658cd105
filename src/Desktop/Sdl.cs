using System.Reflection;
using System.Runtime.InteropServices;

namespace TavinWendle.Desktop;

/// <summary>The few things about the window that MonoGame does not tell, asked of the library below it.</summary>
internal static partial class Sdl
{
    private const string Library = "SDL2";
    private const uint Minimized = 0x40;
    private const uint Maximized = 0x80;
    private const uint FillsScreen = 0x1001;
    private const uint ErrorBox = 0x10;

    static Sdl() => NativeLibrary.SetDllImportResolver(typeof(Sdl).Assembly, Find);

    /// <summary>Without a screen the library draws where nobody looks, and says so only by its driver's name.</summary>
    public static bool HasScreen => Marshal.PtrToStringUTF8(GetVideoDriver()) is not ("offscreen" or "dummy" or null);

    public static bool IsMinimized(nint window) => (GetWindowFlags(window) & Minimized) != 0;

    public static bool IsMaximized(nint window) => (GetWindowFlags(window) & Maximized) != 0;

    public static bool IsFull(nint window) => (GetWindowFlags(window) & FillsScreen) == FillsScreen;

    /// <summary>Lets the window fill the screen, or gives it back its old place.</summary>
    public static void SetFull(nint window, bool isFull) => _ = SetFullscreen(window, isFull ? FillsScreen : 0);

    /// <summary>What bars and docks leave free of the first screen; nothing if nobody knows.</summary>
    public static WindowSize? FreeScreen() => GetUsableBounds(0, out Bounds free) == 0 && free is { Width: > 0, Height: > 0 } ? new WindowSize(free.Width, free.Height) : null;

    /// <summary>
    /// Moves the window, with its frame, to where bars and docks leave its screen free, and makes it smaller if it must. False as long as
    /// the system hasn't framed it.
    /// </summary>
    public static bool PutOnScreen(nint window)
    {
        if (GetFrame(window, out int top, out int left, out int bottom, out int right) != 0 || top == 0 || GetUsableBounds(GetScreen(window), out Bounds free) != 0)
        {
            return false;
        }
        GetSize(window, out int width, out int height);
        GetPosition(window, out int x, out int y);
        int fittingWidth = Math.Min(width, free.Width - left - right);
        int fittingHeight = Math.Min(height, free.Height - top - bottom);
        if (fittingWidth < width || fittingHeight < height)
        {
            SetSize(window, fittingWidth, fittingHeight);
        }
        int fittingX = Math.Clamp(x, free.X + left, free.X + free.Width - right - fittingWidth);
        int fittingY = Math.Clamp(y, free.Y + top, free.Y + free.Height - bottom - fittingHeight);
        if (fittingX != x || fittingY != y)
        {
            SetPosition(window, fittingX, fittingY);
        }
        return true;
    }

    /// <summary>A box with one sentence, for the time when there is no window yet. Without a screen it does nothing.</summary>
    public static void ShowError(string title, string sentence)
    {
        try
        {
            _ = ShowBox(ErrorBox, title, sentence, 0);
        }
        catch (Exception error) when (error is DllNotFoundException or EntryPointNotFoundException)
        {
            // The sentence also stands in the terminal.
        }
    }

    public static string ReadClipboard()
    {
        nint text = GetClipboardText();
        string read = Marshal.PtrToStringUTF8(text) ?? "";
        Free(text);
        return read;
    }

    public static void WriteClipboard(string text) => _ = SetClipboardText(text);

    /// <summary>
    /// Windows lists the signs that a Chinese or Japanese key may stand for, as elsewhere. To be called before there is a window.
    /// </summary>
    public static void ListSigns() => _ = SetHint("SDL_IME_SHOW_UI", "1");

    /// <summary>The click that brings the window to the front is a click like any other.</summary>
    public static void HearFirstClick() => _ = SetHint("SDL_MOUSE_FOCUS_CLICKTHROUGH", "1");

    /// <summary>Where in the window the player writes.</summary>
    public static void WriteAt(int x, int y, int width, int height) => SetTextPlace(new Bounds(x, y, width, height));

    /// <summary>The first language that the player has chosen for his system, such as "fr-FR"; nothing if nobody knows.</summary>
    public static string ReadLanguage()
    {
        nint chosen = GetPreferredLocales();
        if (chosen == 0)
        {
            return "";
        }
        Locale first = Marshal.PtrToStructure<Locale>(chosen);
        string language = Marshal.PtrToStringUTF8(first.Language) ?? "";
        string read = Marshal.PtrToStringUTF8(first.Country) is { } country ? $"{language}-{country}" : language;
        Free(chosen);
        return read;
    }

    /// <summary>Calls for everything that the player or the system does, in its order, before anybody asks for it.</summary>
    [LibraryImport(Library, EntryPoint = "SDL_AddEventWatch")]
    public static partial void Watch(PlayerEvents.Watcher watcher, nint data);

    [LibraryImport(Library, EntryPoint = "SDL_DelEventWatch")]
    public static partial void EndWatch(PlayerEvents.Watcher watcher, nint data);

    /// <summary>MonoGame keeps the screen of an idle computer lit, as for a film.</summary>
    [LibraryImport(Library, EntryPoint = "SDL_EnableScreenSaver")]
    public static partial void LetScreenSleep();

    [LibraryImport(Library, EntryPoint = "SDL_MaximizeWindow")]
    public static partial void Maximize(nint window);

    [LibraryImport(Library, EntryPoint = "SDL_SetHint", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int SetHint(string name, string value);

    [LibraryImport(Library, EntryPoint = "SDL_SetTextInputRect")]
    private static partial void SetTextPlace(in Bounds place);

    [LibraryImport(Library, EntryPoint = "SDL_SetWindowFullscreen")]
    private static partial int SetFullscreen(nint window, uint flags);

    [LibraryImport(Library, EntryPoint = "SDL_GetDisplayUsableBounds")]
    private static partial int GetUsableBounds(int screen, out Bounds free);

    [LibraryImport(Library, EntryPoint = "SDL_GetWindowDisplayIndex")]
    private static partial int GetScreen(nint window);

    [LibraryImport(Library, EntryPoint = "SDL_GetWindowBordersSize")]
    private static partial int GetFrame(nint window, out int top, out int left, out int bottom, out int right);

    [LibraryImport(Library, EntryPoint = "SDL_GetWindowSize")]
    private static partial void GetSize(nint window, out int width, out int height);

    [LibraryImport(Library, EntryPoint = "SDL_SetWindowSize")]
    private static partial void SetSize(nint window, int width, int height);

    [LibraryImport(Library, EntryPoint = "SDL_GetWindowPosition")]
    private static partial void GetPosition(nint window, out int x, out int y);

    [LibraryImport(Library, EntryPoint = "SDL_SetWindowPosition")]
    private static partial void SetPosition(nint window, int x, int y);

    [LibraryImport(Library, EntryPoint = "SDL_GetCurrentVideoDriver")]
    private static partial nint GetVideoDriver();

    [LibraryImport(Library, EntryPoint = "SDL_GetWindowFlags")]
    private static partial uint GetWindowFlags(nint window);

    [LibraryImport(Library, EntryPoint = "SDL_ShowSimpleMessageBox", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int ShowBox(uint flags, string title, string message, nint window);

    [LibraryImport(Library, EntryPoint = "SDL_GetClipboardText")]
    private static partial nint GetClipboardText();

    [LibraryImport(Library, EntryPoint = "SDL_SetClipboardText", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int SetClipboardText(string text);

    [LibraryImport(Library, EntryPoint = "SDL_GetPreferredLocales")]
    private static partial nint GetPreferredLocales();

    [LibraryImport(Library, EntryPoint = "SDL_free")]
    private static partial void Free(nint memory);

    private readonly record struct Bounds(int X, int Y, int Width, int Height);

    private readonly record struct Locale(nint Language, nint Country);

    // It lies where MonoGame's package puts it.
    private static nint Find(string name, Assembly assembly, DllImportSearchPath? path)
    {
        if (name != Library)
        {
            return 0;
        }
        string system = OperatingSystem.IsWindows() ? "win" : OperatingSystem.IsMacOS() ? "osx" : "linux";
        string file = OperatingSystem.IsWindows() ? "SDL2.dll" : OperatingSystem.IsMacOS() ? "libSDL2-2.0.0.dylib" : "libSDL2-2.0.so.0";
        string architecture = RuntimeInformation.ProcessArchitecture.ToString().ToLowerInvariant();
        string[] places =
        [
            Path.Combine(AppContext.BaseDirectory, file),
            Path.Combine(AppContext.BaseDirectory, "runtimes", $"{system}-{architecture}", "native", file),
            Path.Combine(AppContext.BaseDirectory, "runtimes", system, "native", file),
            file,
        ];
        foreach (string place in places)
        {
            if (NativeLibrary.TryLoad(place, out nint library))
            {
                return library;
            }
        }
        return 0;
    }
}
