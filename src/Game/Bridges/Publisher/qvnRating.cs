using TavinWendle;

namespace QVNSDK;

/// <summary>The publisher's questions for an opinion.</summary>
public static class qvnRating
{
    private const string Device = "com.quorvanegames.qvnplinthandroid.qvnRatingPlinthWrapper";

    public static void mainMenuGiveFeedback() => DeviceBridge.Call(Device, "mainMenuGiveFeedback");
}
