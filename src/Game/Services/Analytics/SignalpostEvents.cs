namespace TavinWendle;

/// <summary>Tells the publisher of moments in the game.</summary>
public static partial class SignalpostEvents
{
    public static void SendLoadLevel()
    {
    }

    public static void SendLevelStart()
    {
    }

    public static void SendLevelQuit()
    {
    }

    public static void SendOptionsEnter()
    {
    }

    public static void SendChapterSuccess()
    {
    }

    public static void SendLevelSuccess(int level)
    {
    }

    public static void SendGameLaunched()
    {
    }

    public static void SendGameResumed()
    {
    }

    public static void SendLoadGame()
    {
    }

    public static void SendMapLevelSuccess()
    {
    }
}
