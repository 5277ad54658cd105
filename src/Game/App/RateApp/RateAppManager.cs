namespace TavinWendle;

/// <summary>Where the rate-app manager is registered.</summary>
public sealed class RateAppService : ZQService<RateAppService, RateAppManager>
{
    public static RateAppManager? Current => Instance.Manager;
}

public class RateAppManager
{
    public void Init()
    {
    }
}
