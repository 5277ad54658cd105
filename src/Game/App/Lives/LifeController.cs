namespace TavinWendle;

/// <summary>The player's lives.</summary>
public sealed class LifeController
{
    public static LifeController Instance => RunningGame.Single<LifeController>();

    public int CurrentLivesCount => Config.UserManager.Instance.GetValue(UMFields.LIFES_CURRENT_KEY, 0);

    public void AddLife(bool allowExceedLimit)
    {
    }
}
