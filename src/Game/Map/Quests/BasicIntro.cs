using Config;

namespace TavinWendle;

/// <summary>
/// The scene with which a land begins when the player first comes there. It starts as soon as the loading screen is
/// gone, and is due again until it has come to its end.
/// </summary>
public abstract class BasicIntro : Component
{
    private Key<bool>? m_flag;
    private bool m_isIntroInProgress;

    /// <summary>One plays at the moment: the camera belongs to it.</summary>
    public static bool IsIntro
    {
        get => RunningGame.Single<State>().IsIntro;
        set => RunningGame.Single<State>().IsIntro = value;
    }

    public abstract void StartIntro();

    /// <summary>The player has seen it.</summary>
    public virtual void CompleteIntro()
    {
        m_isIntroInProgress = false;
        IsIntro = false;
        if (m_flag is { } flag && !IsCurrentTutorialCompleted())
        {
            UserManager.Instance.SetValue(flag, true);
            SignalpostEvents.SendChapterStart();
        }
    }

    public bool IsCurrentTutorialCompleted() => m_flag is { } flag && UserManager.Instance.GetValue(flag, false);

    /// <summary>The intro begins as soon as the loading screen is gone: what must not be seen before goes away.</summary>
    protected virtual void Prepare()
    {
    }

    protected override void OnStarted() => Run(Decide());

    protected override void OnDestroyed()
    {
        if (m_isIntroInProgress)
        {
            IsIntro = false;
        }
    }

    private static Key<bool> FlagOf(Scenes map) => map switch
    {
        Scenes.MapEngland => UMFields.MAP_IS_INTRO_COMPLETED,
        Scenes.MapFrance => UMFields.MAP_IS_FRANCE_INTRO_COMPLETED,
        Scenes.MapWorld3 => UMFields.MAP_IS_WORLD_3_INTRO_COMPLETED,
        Scenes.MapWorld4 => UMFields.MAP_IS_WORLD_4_INTRO_COMPLETED,
        Scenes.MapWorld5 => UMFields.MAP_IS_WORLD_5_INTRO_COMPLETED,
        Scenes.MapWorld6 => UMFields.MAP_IS_WORLD_6_INTRO_COMPLETED,
        Scenes.MapWorld7 => UMFields.MAP_IS_WORLD_7_INTRO_COMPLETED,
        Scenes.MapWorld8 => UMFields.MAP_IS_WORLD_8_INTRO_COMPLETED,
        _ => throw new ArgumentOutOfRangeException(nameof(map), "Please update switch in BasicIntro"),
    };

    private IEnumerable<Wait> Decide()
    {
        yield return Wait.EndOfFrame;
        m_flag = FlagOf(ScenesManager.Instance.GetCurrentMapScene());
        if (IsCurrentTutorialCompleted())
        {
            yield break;
        }
        IsIntro = true;
        m_isIntroInProgress = true;
        this.Hear<SceneTransitionEndedEvent>(OnSceneTransitionEnded, ListnerPriority.Low);
        Prepare();
    }

    private void OnSceneTransitionEnded(SceneTransitionEndedEvent e)
    {
        if (m_isIntroInProgress && e.State == SceneTransitionState.Hided)
        {
            StartIntro();
        }
    }

    private sealed class State
    {
        public bool IsIntro { get; set; }
    }
}

/// <summary>A land that begins without a scene: the camera just shows the hero.</summary>
public sealed class Intro : BasicIntro
{
    public override void StartIntro()
    {
        if (MapController.Instance is { } map)
        {
            EventDispatcher.Instance.Raise(new ScrollMapToTransformEvent { Transform = map.PlayerAvatar.Host });
        }
        CompleteIntro();
    }
}
