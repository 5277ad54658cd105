using TavinWendle.Engine;

namespace Social;

/// <summary>Keeps a copy of the progress with the game's backend.</summary>
public sealed class SyncController
{
    public static SyncController Instance => RunningGame.Single<SyncController>();

    public void OnApplicationStart()
    {
    }

    public void OnGoToBackground()
    {
    }

    public void OnGoToForeground()
    {
    }

    public void OnSceneChange()
    {
    }

    public void OnImportantEvent(bool isForce = false)
    {
    }
}
