namespace TavinWendle;

public sealed class RateAppService : ZQService<RateAppService, RateAppManager>
{
    public static RateAppManager? Current => Instance.Manager;
}

/// <summary>Asks the player for a rating at a good moment.</summary>
public sealed class RateAppManager
{
    /// <summary>Reads again how far the asking has come.</summary>
    public void Init()
    {
    }
}
