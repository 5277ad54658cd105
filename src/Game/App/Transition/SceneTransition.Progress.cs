namespace TavinWendle;

// The way to the new scene, and the bar that shows it.
public sealed partial class SceneTransition
{
    private const int MIN_PROGRESSBAR_SIZE = 40;
    private const int MAX_PROGRESSBAR_SIZE = 400;
    private const int FullProgress = 100;
    private const float PollInterval = 0.05f;
    private const float EmulationTime = 30;
    private const float LongestSetUp = 20;

    private CustomBundleLoadingProgressBar? m_bundleLoadingProgress;

    public SceneTransitionLoadingMode LoadingMode { get; private set; }

    /// <summary>Loads the scene behind the screen. It takes its place when it is ready and the delay is over.</summary>
    public void OnLoadScene(SceneTransitionLoadSceneEvent e)
    {
        Tweens.Kill(m_animProgressbar);
        Tweens.Kill(m_loadId);
        Tweens.Kill(m_setUpId);
        SceneLoad load = Scene.Load($"{e.Scene}");
        load.MayActivate = false;
        float waited = 0;
        Tweens.Sequence(m_loadId).Then(Poll).Delay(PollInterval).Loops(int.MaxValue);

        void Poll()
        {
            if (load.Done)
            {
                SetProgress(FullProgress);
                Tweens.Kill(m_loadId);
                ScenesManager.Instance.OnLoadComplete();
                ExpectToHide(e.Scene);
                return;
            }
            if (load.Failed)
            {
                Tweens.Kill(m_loadId);
                if (!load.IsReplaced)
                {
                    ScenesManager.Instance.OnLoadFailed(e.Scene);
                }
                return;
            }
            SetProgress((int)(load.Progress * FullProgress));
            waited += PollInterval;
            load.MayActivate |= waited >= e.DelayBeforeSceneSwap;
        }
    }

    /// <summary>A scene that never comes to its first picture would leave the player before this screen for ever.</summary>
    private void ExpectToHide(Scenes scene)
    {
        if (scene != Scenes.Main && m_shownAt != 0)
        {
            Tweens.After(LongestSetUp, () =>
            {
                Log.Error($"{scene} is loaded, but can't be set up");
                ScenesManager.Instance.OnLoadFailed(scene);
            }).Id(m_setUpId);
        }
    }

    public void ToggleProgressBar(bool isEnabled, bool isSimulateLoading)
    {
        ProgressBarHost.Active = isEnabled;
        if (!isEnabled)
        {
            Tweens.Kill(m_animProgressbar);
        }
        SetProgress(isEnabled ? 0 : FullProgress);
        if (isEnabled && isSimulateLoading)
        {
            StartEmulationOfProgress(EmulationTime);
        }
    }

    public void SetProgress(int value)
    {
        float share = Math.Clamp(value / (float)FullProgress, 0, 1);
        ProgressBarGauge.Size = new Vector2(MIN_PROGRESSBAR_SIZE + (MAX_PROGRESSBAR_SIZE - MIN_PROGRESSBAR_SIZE) * share, ProgressBarGauge.Size.Y);
        if (SceneTransitionEventGame is { Host.IsActive: true } eventGame)
        {
            eventGame.SetLoadingProgress(value);
        }
    }

    /// <summary>Moves the bar for a wait that nobody can measure. It slows down and never arrives.</summary>
    public void StartEmulationOfProgress(float time)
    {
        const int firstSteps = 5;
        Sequence steps = Tweens.Sequence(m_animProgressbar);
        for (int i = 0; i < firstSteps; i++)
        {
            int progress = 10 * (i + 1);
            steps.Delay(i).Then(() => SetProgress(progress));
        }
        float rest = time - firstSteps - 1;
        for (int n = firstSteps + 1; n < rest; n++)
        {
            int progress = (int)(50 + 50 / rest * n);
            steps.Delay(n).Then(() => SetProgress(progress));
        }
    }

    /// <summary>Shows the download of a pack group in place of the screen's own bar.</summary>
    public void SetLoadingModeToBundle(string packId)
    {
        LoadingMode = SceneTransitionLoadingMode.BundleDownload;
        if (m_bundleLoadingProgress.Exists())
        {
            Log.Warning($"SceneTransition: SetLoadingModeToBundle({packId}): m_bundleLoadingProgress already initialized!");
            m_bundleLoadingProgress.Host.Destroy();
        }
        m_bundleLoadingProgress = ResourcesManager.Instance.Load<SceneObject>("Dialogs/BundleLoadingProgressSceneTransition")!
            .Copy(BundleLoadingProgressHost).GetComponent<CustomBundleLoadingProgressBar>()!;
        m_bundleLoadingProgress.SetKey(packId);
        ShowOwnBar(false);
    }

    public void SetLoadingModeToNormal()
    {
        LoadingMode = SceneTransitionLoadingMode.Normal;
        m_bundleLoadingProgress.OrNone()?.Host.Destroy();
        m_bundleLoadingProgress = null;
        ShowOwnBar(true);
    }

    private void ShowOwnBar(bool isShown)
    {
        ProgressBarHost.Active = isShown;
        ((Component)Label).Host.Active = isShown;
    }
}
