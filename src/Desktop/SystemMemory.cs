using System.Runtime.InteropServices;

namespace TavinWendle.Desktop;

/// <summary>
/// How the C library of Linux hands out memory. By itself it soon keeps large pieces that were given back, so that the game
/// would hold the room of every picture it ever let go of.
/// </summary>
internal static partial class SystemMemory
{
    private const int OwnMappingFrom = -3;
    private const int LargePiece = 256 << 10;

    /// <summary>To be called before anything is drawn.</summary>
    public static void ReturnLargePieces()
    {
        try
        {
            if (OperatingSystem.IsLinux())
            {
                _ = SetOption(OwnMappingFrom, LargePiece);
            }
        }
        catch (Exception error) when (error is DllNotFoundException or EntryPointNotFoundException)
        {
            // Another C library has other habits.
        }
    }

    [LibraryImport("libc", EntryPoint = "mallopt")]
    private static partial int SetOption(int option, int value);
}
