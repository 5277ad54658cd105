using System.Collections.Concurrent;

namespace TavinWendle.Engine;

/// <summary>
/// The memory through which sheets pass on their way to the graphics card. Only a few are under way at once, and their
/// memory is used again by the next ones.
/// </summary>
internal static class SheetMemory
{
    private const int MostUnderWay = 3;

    /// <summary>Seconds after which a sheet no longer waits for those that nobody fetches.</summary>
    private const int Patience = 2;

    private static readonly ConcurrentBag<byte[]> s_free = [];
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
        while (s_free.TryTake(out byte[]? old))
        {
            if (old.Length >= length)
            {
                return old;
            }
        }
        return GC.AllocateUninitializedArray<byte>(length);
    }

    public static void GiveBack(byte[] bytes)
    {
        if (s_free.Count < MostUnderWay)
        {
            s_free.Add(bytes);
        }
    }

    /// <summary>All sheets have arrived for now.</summary>
    public static void Forget() => s_free.Clear();
}
