/*
 * Keeps the one component that stands for the player's session on the social platform. OnStarted
 * registers the first instance and calls Initialize, which polls the SDK beside a timer that
 * reports a long wait. Once the SDK is ready, WaitForScene polls for a fitting scene, and only
 * then is IsInitialized set and RaveInitializedEvent raised. Until that moment the player counts
 * as a guest.
 */
using QVNSDK;

namespace TavinWendle;

/// <summary>The social platform is ready, and a screen stands that can react to it.</summary>
public sealed class RaveInitializedEvent : GameEvent;

/// <summary>The social platform takes too long.</summary>
public sealed class RaveInitializationStuckEvent : GameEvent;

public sealed class RaveLogInEvent : GameEvent;

public sealed class RaveLogInErrorEvent : GameEvent
{
    public string Error = "";
}

public sealed class RaveLogInCanceled : GameEvent;

public sealed class RaveLogOutEvent : GameEvent;

public enum RaveCallbackResult { RaveResultSuccessful, RaveResultCanceled, RaveResultError }

/// <summary>
/// A null error means that it worked.
/// </summary>
public delegate void RaveCompletionCallback(string? anError);

/// <summary>The player's session on the social platform. It tells once that the platform is ready.</summary>
public sealed partial class RaveController : Component
{
    private const float StuckAfterSeconds = 21;
    private const float ReadyCheckSeconds = 0.1f;
    private const float SceneCheckSeconds = 0.05f;
    private const string Device = "com.quorvanegames.qvnplinthandroid.qvnRavePlinthWrapperTavinWendle";

    public delegate void RaveLoginCallback(RaveCallbackResult result, string? error);

    public static RaveController? Instance => RunningGame.Single<Holder>().Controller.OrNone();

    public bool IsInitialized { get; private set; }

    public bool IsGuest => !IsInitialized || !qvnRave.isAuthenticated();

    /// <summary>
    /// The exact opposite of IsGuest. Before IsInitialized neither asks the SDK.
    /// </summary>
    public bool IsLoggedIn => IsInitialized && qvnRave.isAuthenticated();

    public string? CurrentRaveId => qvnRave.currentRaveId();

    public string? CurrentRaveDisplayName => qvnRave.currentRaveDisplayName();

    /// <summary>Proves to the backend whose account it is. Nobody else may see it.</summary>
    public string CurrentRaveKey => DeviceBridge.Call<string>(Device, "CurrentRaveKey");

    public string? CurrentRaveEmail => DeviceBridge.Call<string?>(Device, "CurrentRaveEmail");

    public string? CurrentFacebookId => DeviceBridge.Call<string?>(Device, "CurrentFacebookId");

    protected override void OnStarted()
    {
        // A later copy removes only itself. It returns before Initialize, as a second round of
        // polling would raise the events twice.
        if (Instance.Exists() && Instance != this)
        {
            Host.Active = false;
            Host.Destroy();
            return;
        }
        Host.Keep();
        Host.Name = "[RaveController]";
        RunningGame.Single<Holder>().Controller = this;
        Initialize();
    }

    private void Initialize()
    {
        object stuckTimer = UniqueAnimationId.Get();
        object readyCheck = UniqueAnimationId.Get();
        // Only announces the delay. The ready check goes on, so RaveInitializedEvent can still
        // follow.
        Tweens.After(StuckAfterSeconds, static () => EventDispatcher.Instance.Raise(new RaveInitializationStuckEvent())).Id(stuckTimer);
        Tweens.Sequence(readyCheck).Delay(ReadyCheckSeconds).Then(() =>
        {
            if (!IsInitialized && !qvnRave.isRaveInitialized())
            {
                return;
            }
            // Both must stop before the wait for a scene begins: the check loops endlessly and
            // would start another wait every 0.1 seconds. With the timer gone, time spent waiting
            // for a scene doesn't count as stuck.
            Tweens.Kill(stuckTimer);
            Tweens.Kill(readyCheck);
            if (!IsInitialized)
            {
                WaitForScene();
            }
        }).Loops(Tween.Endless);
    }

    private void WaitForScene()
    {
        object check = UniqueAnimationId.Get();
        // The check stands before the delay here, so a fitting scene is noticed without waiting
        // 0.05 seconds first.
        Tweens.Sequence(check).Then(() =>
        {
            Scenes scene = ScenesManager.Instance.CurrentScene;
            // Players never come to a level first, but whoever works on one does.
            if ((scene is Scenes.Main or Scenes.Game || ScenesManager.IsSceneIsMap(scene)) && ApplicationController.Instance.Exists())
            {
                Tweens.Kill(check);
                // Set before the event, so that its listeners already get the real answer from
                // IsLoggedIn.
                IsInitialized = true;
                EventDispatcher.Instance.Raise(new RaveInitializedEvent());
            }
        }).Delay(SceneCheckSeconds).Loops(Tween.Endless);
    }

    private sealed class Holder
    {
        public RaveController? Controller { get; set; }
    }
}
