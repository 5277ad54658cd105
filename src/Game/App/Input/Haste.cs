namespace TavinWendle;

/// <summary>
/// Who taps on while a level or a map only shows something sees it in quick time: its beginning, a merge, a flight, the
/// hero's walk. As soon as the player can act, time runs as always, and also while somebody speaks in a level or a win is celebrated: there a tap has a
/// meaning of its own.
/// </summary>
public sealed class Haste : Component
{
    private const float Speed = 4;
    private const double SecondsOfOneTap = 1;

    private double m_lastPress = double.NegativeInfinity;
    private double m_pressesSince;
    private double m_until;
    private bool m_isOn;

    private static bool IsOnlyShowing => !IsCheering && (IsOnWayToLevel || IsLevelShowing || IsMapShowing);

    private static bool IsOnWayToLevel => SceneTransition.Instanse is { IsLoadedFromGameBoard: true, BlockingLayer.Active: true };

    private static bool IsLevelShowing =>
        ScenesManager.Instance.CurrentScene == Scenes.Game && !UserInput.IsSomebodySpeaking
        && (!InputController.Instance.InputEnabled || IsWon || DialogsController.Instance.GetLastDialog() is DialogLevelTarget
            || GameManager.Instance.GameBoard.OrNone()?.GetComponent<UserInput>() is { IsMerging: true });

    /// <summary>Also a window that is coming or leaving.</summary>
    private static bool IsMapShowing =>
        MapController.Instance is not null
        && (!InputController.Instance.InputEnabled
            || DialogsController.Instance.GetLastDialog() is { CurrentDialogState: DialogState.StartShowAnimation or DialogState.StartHideAnimation });

    private static bool IsWon => GameManager.Instance.MissionController.Status == MissionStatus.Success;

    private static bool IsCheering => DialogsController.Instance.GetLastDialog() is PassingDialog or DialogQuestReward;

    /// <summary>There is one, and it outlives all scenes.</summary>
    public static void Begin()
    {
        if (!RunningGame.HasSingle<Haste>())
        {
            SceneObject host = new(nameof(Haste));
            host.Keep();
            RunningGame.SetSingle(host.Add<Haste>());
        }
    }

    /// <summary>The tap was an answer, no sign of impatience.</summary>
    public static void Forgive()
    {
        if (RunningGame.HasSingle<Haste>())
        {
            RunningGame.Single<Haste>().m_until = 0;
        }
    }

    protected override void OnFrame()
    {
        bool isOnlyShowing = IsOnlyShowing;
        if (Input.HasPressed)
        {
            HearPress(isOnlyShowing);
        }
        bool isHasty = isOnlyShowing && (Clock.RealTime < m_until || EarlyTap.Waiting is TapOnCell);
        // Somebody else may have slowed the time down.
        if (isHasty != m_isOn && (m_isOn || Clock.Scale == 1))
        {
            m_isOn = isHasty;
            Clock.Scale = isHasty ? Speed : 1;
        }
    }

    /// <summary>The second half of a double click is no impatience yet.</summary>
    private void HearPress(bool isOnlyShowing)
    {
        double now = Clock.RealTime;
        m_pressesSince = now - m_lastPress > SecondsOfOneTap ? now : m_pressesSince;
        m_lastPress = now;
        if (isOnlyShowing && (now - m_pressesSince > SecondsOfOneTap || Input.Touches is [{ Phase: TouchPhase.Began }, ..]))
        {
            m_until = now + SecondsOfOneTap;
        }
    }

    protected override void OnDestroyed()
    {
        if (m_isOn)
        {
            Clock.Scale = 1;
        }
    }
}
