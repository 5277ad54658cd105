using Config;

namespace TavinWendle;

/// <summary>Counts the seconds that the player has spent in the game, over all its runs.</summary>
public sealed class PlayingTime : IRemembersProgress
{
    private int m_offset;

    public PlayingTime() => LoadOffset();

    public static PlayingTime Instance => RunningGame.Single<PlayingTime>();

    public static void Destroy() => RunningGame.ForgetSingle<PlayingTime>();

    void IRemembersProgress.Forget() => Destroy();

    public void LoadOffset() => m_offset = UserManager.Instance.GetValue(UMFields.PLAY_TIME);

    public int Get() => m_offset + (int)Clock.RealTime;

    /// <summary>The game goes to the background or ends.</summary>
    public void OnBackground()
    {
        int played = Get();
        UserManager.Instance.SetValue(UMFields.PLAY_TIME, played);
        UserManager.Instance.SetValue(UMFields.ANALYTICS_LAST_SESSION_DATE, Clock.UtcNow);
    }
}
