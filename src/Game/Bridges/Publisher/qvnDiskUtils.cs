using TavinWendle;

namespace QVNSDK;

/// <summary>How many bytes are free for the game.</summary>
public static class qvnDiskUtils
{
    private const string Device = "com.quorvanegames.qvnplinthandroid.qvnDiskUtilsPlinthWrapper";

    public static long availableDiskSpace() => DeviceBridge.Call<long>(Device, "availableDiskSpace");
}
