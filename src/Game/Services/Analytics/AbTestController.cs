namespace TavinWendle;

/// <summary>Puts each player into one group of the present test.</summary>
public sealed class AbTestController
{
    public static AbTestController Instance => RunningGame.Single<AbTestController>();

    /// <summary>The letter of the player's group; nothing without a test.</summary>
    public static string? GetTestGroup() => Config.UserManager.Instance.GetValue(UMFields.ABTestGroup, "") is { Length: > 0 } group ? group : null;

    public void Update()
    {
    }
}
