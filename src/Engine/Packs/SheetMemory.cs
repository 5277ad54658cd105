namespace TavinWendle.Engine;

/// <summary>
/// The memory through which sheets pass on their way to the graphics card. Only a few are under way at once, and their
/// memory is used again by the next ones.
/// </summary>
internal static class SheetMemory
{
    private const int MostUnderWay = 3;

    /// <summary>For each sheet its pixels, and what they are unpacked from.</summary>
    private const int MostKept = 2 * MostUnderWay;

    /// <summary>Pieces are made in whole steps, so that the next sheet finds them large enough.</summary>
    private const int Step = 1 << 20;

    /// <summary>Seconds after which a sheet no longer waits for those that nobody fetches.</summary>
    private const int Patience = 2;

    private static readonly Lock s_lock = new();
    private static readonly List<byte[]> s_free = [];
    private static readonly SemaphoreSlim s_places = new(MostUnderWay);

    /// <summary>Waits, off the game's thread, until a sheet may set out.</summary>
    public static void WaitForPlace() => s_places.Wait(TimeSpan.FromSeconds(Patience));

    public static void LeavePlace()
    {
        try
        {
            s_places.Release();
        }
        catch (SemaphoreFullException)
        {
            // It had set out without a place.
        }
    }

    public static byte[] Take(int length)
    {
        lock (s_lock)
        {
            byte[]? fitting = s_free.Where(free => free.Length >= length).MinBy(static free => free.Length);
            if (fitting is not null)
            {
                s_free.Remove(fitting);
                return fitting;
            }
        }
        return GC.AllocateUninitializedArray<byte>((length + Step - 1) / Step * Step);
    }

    public static void GiveBack(byte[] bytes)
    {
        lock (s_lock)
        {
            if (s_free.Count < MostKept)
            {
                s_free.Add(bytes);
            }
        }
    }

    /// <summary>All sheets have arrived for now. What they took goes back to the system, beside the game.</summary>
    public static void Forget()
    {
        lock (s_lock)
        {
            if (s_free.Count == 0)
            {
                return;
            }
            s_free.Clear();
        }
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);
    }
}
