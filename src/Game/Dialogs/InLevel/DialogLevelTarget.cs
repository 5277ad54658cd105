using System.Globalization;
using Tarnwick.Core;

namespace TavinWendle;

/// <summary>Tells what to reach, for a moment, and then lets the player begin.</summary>
public sealed class DialogLevelTarget : DialogGeneric2
{
    private readonly string m_animationId = UniqueAnimationId.Get();
    private readonly Sight m_way = Sight.ToCome;

    // Since when it is in the picture.
    private readonly Sight m_sight = new();

    // There the player has tapped to send them away.
    private Vector2? m_tappedAt;

    private float m_delayBeforeHide;
    private Action? m_onHided;
    private Action? m_onShowed;
    private List<Mission>? m_missionsList;

    [Required, Doc("The headline.")] public Text Label { get; set; } = null!;
    [Required, Doc("The score to reach.")] public Text TextMissionScore { get; set; } = null!;
    [Required, Doc("The piece to build.")] public ImageLoader PieceMissionIco { get; set; } = null!;
    [Required, Doc("How many of it.")] public Text PieceMissionText { get; set; } = null!;

    /// <summary>
    /// The player hasn't seen his first piece yet. Wherever he taps first, he only wants to begin, until he can have seen the goals leave. With another
    /// place he means the field.
    /// </summary>
    internal override bool IsMeantBy(Vector2 pixel) => m_tappedAt is { } place ? Input.IsPointerAt(place) : !m_way.WasSeen(Sight.OfLight);

    /// <summary>Whoever taps sooner has seen only the field, and wants to begin there.</summary>
    internal bool IsSeen => m_sight.WasSeen(Sight.OfThing);

    /// <summary>Without a list it shows all goals of the level.</summary>
    public static DialogLevelTarget CreateAndShow(float delayBeforeHide, List<Mission>? missions = null, Action? onShowed = null, Action? onHided = null)
    {
        DialogLevelTarget dialog = CreateCanvasAndCreateDialog("Dialogs/LevelTargetPrefab").Find<DialogLevelTarget>()!;
        dialog.m_delayBeforeHide = delayBeforeHide;
        dialog.m_missionsList = missions;
        dialog.m_onShowed = onShowed;
        dialog.m_onHided = onHided;
        return dialog.AddCallbackOnEvent(DialogState.EndHideAnimation, static () => EventDispatcher.Instance.Raise(
            new ToggleRegionsForPieceEvent { Enabled = true, Animated = true, Sources = ToggleRegionsForPieceEvent.SourcesBelowBoard }));
    }

    public void HideDialog()
    {
        Tweens.Kill(m_animationId);
        CloseDialog();
    }

    public static void SetActiveHost(SceneObject host) => host.Active = true;

    protected override void OnStarted()
    {
        // Who was impatient until now may still want to know them.
        Haste.Forgive();
        Label.Value = Translate("levelTarget.message");
        m_missionsList ??= GameManager.Instance.MissionController.GetAllMissionsWithFilter(null);
        m_missionsList.ForEach(Show);
        if (LevelsController.Instance.CurrentWorldName == nameof(Scenes.Infinite)
            && GameManager.Instance.GameBoard.Level.LevelConfig.SpecialEventDef is { } definition
            && SpecialEventsUtils.GetDataForActiveEvent() is { } active && definition.GetActiveMission(active.Uid) is { } mission
            && !m_missionsList.Contains(mission))
        {
            Show(mission);
        }
    }

    protected override void OnFrame()
    {
        if (CurrentDialogState == DialogState.StartShowAnimation && !new Rect(0, 0, Screen.Size.X, Screen.Size.Y).Contains(Camera.Main.ToScreen(Host.Position)))
        {
            m_sight.Begin();
        }
        if (!IsOnWayOut && Input.Touches is [{ Phase: TouchPhase.Began } touch, ..])
        {
            m_tappedAt ??= touch.Position;
        }
    }

    protected override void CompleteStartShowAnimationCallback()
    {
        base.CompleteStartShowAnimationCallback();
        m_onShowed?.Invoke();
        Tweens.After(m_delayBeforeHide, CloseDialog).Id(m_animationId);
    }

    protected override void StartHideСertainAnimation()
    {
        m_way.Begin();
        Departures.Add(Host.Rect!.WorldBox, StandartAnimations!.DurationAnimationHide + Sight.OfThing, m_tappedAt);
        base.StartHideСertainAnimation();
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        m_onHided?.Invoke();
    }

    private void Show(Mission mission)
    {
        if (mission.MissionType == MissionName.Score)
        {
            SetActiveHost(TextMissionScore.Host.Parent!);
            TextMissionScore.Value = mission.TargetValue.ToString(CultureInfo.InvariantCulture);
        }
        else if (GameBoardCommonMissionView.IconOf(mission) is { } icon && !GamePlayTopPanel.IsShownByBuilding(mission))
        {
            SceneObject card = PieceMissionIco.Host.Parent!;
            if (card.Active)
            {
                // A copy goes on telling the goal before.
                card.Copy(card.Parent).Index = card.Index;
            }
            SetActiveHost(card);
            PieceMissionIco.TexturePath = icon;
            PieceMissionText.Value = $"x{mission.TargetValue}";
        }
    }
}
