namespace TavinWendle;

/// <summary>Counts how long the player has played.</summary>
public sealed class PlayingTime
{
    public static PlayingTime Instance => RunningGame.Single<PlayingTime>();

    public static void Destroy() => RunningGame.ForgetSingle<PlayingTime>();
}
