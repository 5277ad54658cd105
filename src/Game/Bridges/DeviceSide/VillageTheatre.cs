namespace TavinWendle;

/// <summary>Plays in place of adverts: short scenes of the village, a reward for whoever stays to the end.</summary>
internal sealed class VillageTheatre
{
    private static AdvertNetworkEvents? Game => Scene.Find<AdvertNetworkEvents>();

    public void init(string appKey) => Tweens.After(0, static () => Game?.AvailabilityChanged?.Invoke(true));

    public void shouldTrackNetworkState(bool track)
    {
    }

    public void setConsent(bool consent)
    {
    }

    public void onApplicationPause(bool paused)
    {
    }

    public bool isRewardedVideoAvailable() => Library.Current.Template(TheatrePanel.TemplateName) is not null;

    public void showRewardedVideo() => TheatrePanel.Open(
        static () => Game?.Started?.Invoke(),
        static isSeenToEnd =>
        {
            if (isSeenToEnd)
            {
                Game?.Rewarded?.Invoke(new AdvertPlacement("theatre", "applause", 1));
            }
            Game?.Closed?.Invoke();
            if (!isSeenToEnd)
            {
                // Nothing more will come, so nobody needs to wait for it.
                Game?.ShowFailed?.Invoke("closed before the end");
            }
        });
}
