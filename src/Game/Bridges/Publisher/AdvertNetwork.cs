/*
 * Passes each call by name through DeviceBridge to the device's class for rewarded videos, and
 * returns nothing but the answer about availability. What becomes of a video is told separately,
 * through the callbacks on the AdvertNetworkEvents component.
 */
namespace TavinWendle;

/// <summary>The network that shows rewarded videos. Its answers come to <see cref="AdvertNetworkEvents"/>.</summary>
public static class AdvertNetwork
{
    /// <summary>
    /// Methods are named by text next to this class name, so renaming one here must leave its
    /// string as the device knows it.
    /// </summary>
    private const string Device = "com.quorvanegames.adverts.RewardedVideo";

    public static void init(string appKey) => DeviceBridge.Call(Device, "init", appKey);

    public static void shouldTrackNetworkState(bool track) => DeviceBridge.Call(Device, "shouldTrackNetworkState", track);

    public static void setConsent(bool consent) => DeviceBridge.Call(Device, "setConsent", consent);

    public static bool isRewardedVideoAvailable() => DeviceBridge.Call<bool>(Device, "isRewardedVideoAvailable");

    public static void showRewardedVideo() => DeviceBridge.Call(Device, "showRewardedVideo");

    public static void onApplicationPause(bool paused) => DeviceBridge.Call(Device, "onApplicationPause", paused);
}

/// <summary>What a video was shown for.</summary>
public sealed record AdvertPlacement(string Name, string RewardName, int RewardAmount);

/// <summary>Takes the network's notices.</summary>
public sealed class AdvertNetworkEvents : Component
{
    public Action<bool>? AvailabilityChanged { get; set; }

    public Action? Started { get; set; }

    public Action? Closed { get; set; }

    public Action<AdvertPlacement?>? Rewarded { get; set; }

    /// <summary>
    /// In the village theatre an early exit raises Closed first and then this, without Rewarded.
    /// </summary>
    public Action<string>? ShowFailed { get; set; }
}
