namespace TavinWendle;

/// <summary>Shows developers how the running event begins.</summary>
public sealed class SandboxEventGameController : Component
{
    public void OpenEventGameStart()
    {
        if (SpecialEventsUtils.GetDataForActiveEvent() is { } active)
        {
            DialogEventGameStart.CreateAndShow().Init(active);
        }
    }
}
