using System.Runtime.InteropServices;

namespace TavinWendle.Desktop;

/// <summary>
/// How the C library of Linux hands out memory. By itself it soon keeps large pieces that were given back, so that the game
/// would hold the room of every picture it ever let go of. Small pieces it keeps anyway, until it is asked for them.
/// </summary>
internal static partial class SystemMemory
{
    private const int OwnMappingFrom = -3;
    private const int LargePiece = 256 << 10;

    /// <summary>To be called before anything is drawn.</summary>
    public static void ReturnLargePieces() => Ask(static () => SetOption(OwnMappingFrom, LargePiece));

    /// <summary>Takes a few milliseconds.</summary>
    public static void ReturnSmallPieces() => Ask(static () => Trim(0));

    private static void Ask(Func<int> call)
    {
        try
        {
            if (OperatingSystem.IsLinux())
            {
                _ = call();
            }
        }
        catch (Exception error) when (error is DllNotFoundException or EntryPointNotFoundException)
        {
            // Another C library has other habits.
        }
    }

    [LibraryImport("libc", EntryPoint = "mallopt")]
    private static partial int SetOption(int option, int value);

    [LibraryImport("libc", EntryPoint = "malloc_trim")]
    private static partial int Trim(nuint toKeep);
}
