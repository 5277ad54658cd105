namespace TavinWendle;

/// <summary>Stands between two stages of the event game and leads to the next one.</summary>
public sealed class UISceneTransitionEventGame : Component
{
    [Required, Doc("Fades the whole screen.")]
    public CanvasGroup ViewCanvas { get; set; } = null!;

    [Required, Doc("Its width shows the progress.")]
    public UiRect ProgressBarGauge { get; set; } = null!;

    public void Init(Canvas rootCanvas) => Host.SetParent(rootCanvas.Host, keepPlace: false);

    public void Show(bool isAnimate, bool isEventCompleted) => Host.Active = true;

    public void Hide(bool isAnimate) => Host.Active = false;

    /// <summary>The board behind the screen is ready.</summary>
    public void SceneLoadingComplete() =>
        EventDispatcher.Instance.Raise(new StartSceneTransitionEvent
        {
            State = SceneTransitionState.Hided, Animated = true, EventToRaise = new LevelLoadedEvent(),
        });

    public void SetLoadingProgress(int percent) =>
        ProgressBarGauge.Size = new Vector2(40 + 360 * Math.Clamp(percent / 100f, 0, 1), ProgressBarGauge.Size.Y);
}
