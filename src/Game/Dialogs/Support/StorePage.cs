namespace TavinWendle;

/// <summary>Where the game is offered. The address stands in the main settings.</summary>
public static class StorePage
{
    public static void Open()
    {
        if (ConfigsCache.Instance.GetConfigData("MainConfig")?.GetValue("StoreLinks/Android", "") is { Length: > 0 } address)
        {
            Device.OpenAddress(address);
        }
    }
}
