/*
 * Runs through the splash pictures by time or by tap, then starts the first scene as soon as the
 * main packs are loaded. OnFrame counts the time of the present picture, ShowNextSplash moves the
 * index on, and UpdateCurrentSplash fades the pictures to match it. Complete may be called many
 * times but starts the scene once. The second component sizes a picture to the height of its
 * parent.
 */
namespace TavinWendle;

/// <summary>Shows the splash pictures one after the other, and leaves for the main screen once its packs are loaded.</summary>
public class UISplashController : Component
{
    [Doc("The pictures in their order.")]
    public List<CanvasGroup> Splashes { get; set; } = [];

    [Doc("Seconds that each picture stands.")]
    public List<float> TargetShowTime { get; set; } = [];

    [Doc("Seconds in which a picture fades.")]
    public float FadeTime { get; set; } = 0.5f;

    private float m_currentShowTime;
    private int m_currentSplashIndex;
    private bool m_isComplete;

    /// <summary>A tap on the splash.</summary>
    public virtual void SkipSplash()
    {
        if (Enabled)
        {
            ShowNextSplash();
        }
    }

    protected override void OnStarted()
    {
        m_isComplete = false;
        m_currentSplashIndex = 0;
        UpdateCurrentSplash();
    }

    protected override void OnFrame()
    {
        // Once the index is past the listed times, Complete is tried again in each frame, which is
        // how the splash waits for the packs. With fewer times than pictures, the pictures without
        // a time are not waited for.
        if (m_currentSplashIndex >= TargetShowTime.Count)
        {
            Complete();
        }
        else if (m_currentShowTime < TargetShowTime[m_currentSplashIndex])
        {
            m_currentShowTime += Clock.Step;
            if (m_currentShowTime >= TargetShowTime[m_currentSplashIndex])
            {
                ShowNextSplash();
            }
        }
    }

    protected virtual void ShowNextSplash()
    {
        m_currentShowTime = 0;
        m_currentSplashIndex++;
        // After the last picture the fades aren't updated, so that picture stays in view while the
        // packs are still loading.
        if (m_currentSplashIndex < Splashes.Count)
        {
            UpdateCurrentSplash();
        }
        else
        {
            Complete();
        }
    }

    protected virtual void Complete()
    {
        // The flag is set only when the loader is there and ready; a call that comes too early
        // changes nothing and can be repeated.
        if (!m_isComplete && VariantLoader.Instance is { IsMainLoaded: true } loader)
        {
            m_isComplete = true;
            loader.Run(ScenesManager.Instance.LoadFirstScene());
        }
    }

    protected virtual void UpdateCurrentSplash()
    {
        for (int i = 0; i < Splashes.Count; i++)
        {
            CanvasGroup splash = Splashes[i];
            if (i == m_currentSplashIndex)
            {
                splash.Host.Active = true;
                // The first picture stands at full strength at once; later ones start at 0 and
                // fade in over the one that goes.
                splash.Alpha = i == 0 ? 1 : 0;
                // Stops a fade-out still running from an earlier change, which would pull the
                // alpha down and then switch the picture off.
                Tweens.Kill(splash);
                if (i > 0)
                {
                    splash.FadeTo(1, FadeTime).Id(splash);
                }
            }
            else if (splash.Host.Active)
            {
                Tweens.Kill(splash);
                // The object is switched off only after the fade, or the picture would vanish at
                // once.
                splash.FadeTo(0, FadeTime).Id(splash).OnEnd(() => splash.Host.Active = false);
            }
        }
    }
}

/// <summary>Keeps a splash picture in its shape and as high as the screen; a wide one shows more of the land beside it.</summary>
public sealed class SplashAspectController : Component
{
    private static readonly Vector2 s_reference = new(1152, 2048);

    [Required, Doc("The picture's box.")]
    public UiRect Rect { get; set; } = null!;

    [Required, Doc("The box around it.")]
    public UiRect ParentRect { get; set; } = null!;

    /// <summary>
    /// Worked out in each frame, so the picture follows a changed window. A parent 1024 high gives
    /// the factor 0.5 and a size of 576 by 1024.
    /// </summary>
    protected override void OnFrame() => Rect.Size = s_reference * (ParentRect.Box.Size.Y / s_reference.Y);
}
