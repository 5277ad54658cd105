/*
 * Ties components to the events of the advert manager for as long as they are enabled.
 * AdvertListener subscribes and unsubscribes, and its subclasses fill in the three handlers.
 * AdCommonButton turns the news about available videos into a button that can or can't be pressed,
 * while the other two classes show a message or write to the log.
 */
using ZQ.Advertisement;

namespace TavinWendle;

/// <summary>Hears of the videos while it is switched on.</summary>
public abstract class AdvertListener : Component
{
    protected override void OnEnabled()
    {
        // If no manager is registered at this moment, nothing is subscribed, and that isn't made
        // up for until the component is enabled again.
        if (AdvertisingService.Current is { } adverts)
        {
            adverts.OnAdStatusEvent += OnAdReadyEventHandler;
            adverts.OnAdStartedEvent += OnAdStartedEventHandler;
            adverts.OnAdFinishedEvent += OnAdFinishedEventHandler;
        }
    }

    protected override void OnDisabled()
    {
        // Has to mirror OnEnabled handler for handler. One left out here would be added a second
        // time at the next enabling and then run twice for one event. Removing a handler that was
        // never added does no harm.
        if (AdvertisingService.Current is { } adverts)
        {
            adverts.OnAdStatusEvent -= OnAdReadyEventHandler;
            adverts.OnAdStartedEvent -= OnAdStartedEventHandler;
            adverts.OnAdFinishedEvent -= OnAdFinishedEventHandler;
        }
    }

    protected abstract void OnAdFinishedEventHandler(bool isComplete);

    protected abstract void OnAdStartedEventHandler();

    protected abstract void OnAdReadyEventHandler(bool state);
}

/// <summary>A button that plays a video. It rests while there is none.</summary>
public class AdCommonButton : AdvertListener
{
    [Required, Doc("Rests while there is no video.")] public CanvasGroup ViewAnchor { get; set; } = null!;

    public virtual void Play() => AdvertisingService.Current?.PlayAd();

    protected override void OnEnabled()
    {
        base.OnEnabled();
        // While disabled the button hears nothing, so the state it shows may be old. It asks once
        // here and follows the events from then on.
        ChangeViewState(AdvertisingService.Current is { IsAdReady: true });
    }

    /// <summary>
    /// Empty rather than abstract, so that a subclass overrides only the news it cares about.
    /// </summary>
    protected override void OnAdFinishedEventHandler(bool isComplete)
    {
    }

    protected override void OnAdStartedEventHandler()
    {
    }

    protected override void OnAdReadyEventHandler(bool state) => ChangeViewState(state);

    protected virtual void ChangeViewState(bool state) => ViewAnchor.Interactable = state;
}

/// <summary>Tells in a box how a video has ended. It leaves its scene as soon as it stands there.</summary>
public sealed class VTAdvertisementButton : AdCommonButton
{
    protected override void OnCreated() => Host.Destroy();

    protected override void OnAdFinishedEventHandler(bool isComplete) =>
        StandardDialogsFactory.ShowWithTitleMessageAndOk("[DEBUG] Ad Finished", $"[DEBUG] Ad Finished with status: isComplete:{isComplete}");
}

/// <summary>Writes into the log what the videos do.</summary>
public sealed class VTAdvertisementListener : AdvertListener
{
    protected override void OnStarted() => Host.Keep();

    protected override void OnAdFinishedEventHandler(bool isComplete) =>
        Log.Info($"VTAdvertisementListener: OnAdFinishedEventHandler: isComplete: {isComplete}");

    protected override void OnAdStartedEventHandler() => Log.Info("VTAdvertisementListener: OnAdStartedEventHandler");

    protected override void OnAdReadyEventHandler(bool state) => Log.Info($"VTAdvertisementListener: OnAdReadyEventHandler: state: {state}");
}
