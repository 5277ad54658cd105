using Config;

namespace TavinWendle;

/// <summary>The hero on the map. He stands at the level that he has reached and never goes back.</summary>
public partial class PlayerAvatar : Component
{
    private const float VISIBILITY_TIME = 0.6f;
    private const float SpawnEffectSeconds = 2;

    private readonly string m_showHideAnimationId = UniqueAnimationId.Get();
    private readonly Dictionary<string, LevelButton> m_playerPoints = [];
    private SceneObject? m_pos;

    [Required, Doc("Above his head: bubbles hang here.")]
    public SceneObject DialogPoint { get; set; } = null!;

    [Required, Doc("He walks sideways.")]
    public ClipPlayer AnimationMoveSide { get; set; } = null!;

    [Required, Doc("He walks away.")]
    public ClipPlayer AnimationMoveUp { get; set; } = null!;

    [Required, Doc("He comes nearer.")]
    public ClipPlayer AnimationMoveDown { get; set; } = null!;

    /// <summary>Id of the level at which he stands.</summary>
    public string CurrentPosition { get; private set; } = "";

    public IReadOnlyDictionary<string, LevelButton> PlayerPoints => m_playerPoints;

    public bool IsVisible { get; set; } = true;

    /// <summary>What he covers of the map, from head to foot.</summary>
    public Rect Body => BodyAt(Host.Position);

    /// <summary>What nothing may cover.</summary>
    public Rect Face => new(Host.Position.X - 40, Host.Position.Y + 35, 80, 80);

    private static Container Progress => UserManager.Instance;

    private static LevelsControllerEngine Levels => LevelsController.Instance;

    /// <summary>The same where he will stand.</summary>
    public static Rect BodyAt(Vector3 feet) => new(feet.X - 45, feet.Y - 10, 90, 140);

    /// <summary>Remembers that he stands there, unless the story keeps that level closed.</summary>
    public static void SetPositionInConfig(string position)
    {
        if (MapController.Instance is not null
            && (MapController.GetFirstBlockedLevelId() is not { } blocked || !LevelUtils.CompareLevelsPositions(position, blocked, LevelComparsionResult.AfterOrSame)))
        {
            Progress.SetValue(UMFields.CURRENT_MAP_AVATAR_POSITION(), position);
        }
    }

    /// <summary>Puts him where he was last.</summary>
    public void SetInitialPosition()
    {
        LoadPoints(isSettingPosition: true);
        DoDefaultState();
        if (m_pos is not null)
        {
            Host.SetParent(m_pos, keepPlace: false);
            Host.LocalPosition = Vector3.Zero;
        }
    }

    /// <summary>Walks on to the next pin.</summary>
    public void ChangePosition(string levelId, Action onComplete)
    {
        string old = CurrentPosition;
        EventDispatcher.Instance.Raise(new MoveAvatarEvent { OldPosition = old, NewPosition = levelId, Started = true });
        LoadPoints(isSettingPosition: false);
        if (Levels.GetLevelById(old)?.NextInBranch is { } next && m_playerPoints.TryGetValue(old, out LevelButton? from) && m_playerPoints.TryGetValue(next.Id, out LevelButton? to))
        {
            Walk(from.PlayerPointOut, to.PlayerPointIn, End, to.Bend == default ? null : to.Host.Position + new Vector3(to.Bend, 0));
            CurrentPosition = LevelUtils.CompareLevelsPositions(old, levelId, LevelComparsionResult.AfterOrSame) ? old : levelId;
            Progress.SetValue(UMFields.CURRENT_MAP_AVATAR_POSITION(), CurrentPosition);
            return;
        }
        Log.Error($"PlayerAvatar: ChangePosition error there is no way from {old}");
        End();
        DoDefaultState();

        void End()
        {
            onComplete();
            EventDispatcher.Instance.Raise(new MoveAvatarEvent { OldPosition = old, NewPosition = levelId, Ended = true });
        }
    }

    public void ToggleVisibility(bool isVisible, bool animated, Action? onCompleted, bool showParticle)
    {
        IsVisible = isVisible;
        float alpha = isVisible ? 1 : 0;
        Tweens.Kill(m_showHideAnimationId);
        if (showParticle)
        {
            ShowSpawnEffect(Host.Position);
        }
        foreach (Renderer part in Host.FindAll<Renderer>(inactive: true))
        {
            if (animated)
            {
                part.FadeTo(alpha, VISIBILITY_TIME).Ease(Ease.Linear).Id(m_showHideAnimationId);
            }
            else
            {
                part.SetAlpha(alpha);
            }
        }
        if (!animated)
        {
            onCompleted?.Invoke();
        }
        else if (onCompleted is not null)
        {
            Later(VISIBILITY_TIME, onCompleted);
        }
    }

    /// <summary>The camera and everything else stop listening while he is in a scene.</summary>
    public virtual void SetTouchAndScrollState(bool state)
    {
        MapController.Instance?.TouchCameraControl.IsTouchEnable = state;
        InputController.Instance.ToggleInput(state, this);
    }

    protected override void OnCreated() => SetInitialPosition();

    private static void ShowSpawnEffect(Vector3 at)
    {
        if (ResourcesManager.Instance.Load<SceneObject>("Common/Particles/fx.spawn") is { } effect)
        {
            MapController.ParticleEffectAtPos(effect, at, SpawnEffectSeconds);
        }
        GameSoundManager.PlayCharAppearEffect();
    }

    private void LoadPoints(bool isSettingPosition)
    {
        string pending = Progress.GetValue(UMFields.PENDING_AVATAR_MOVE_LEVEL, "");
        if (pending.Length > 0)
        {
            Log.Warning("PlayerAvatar: Restore position to PENDING_AVATAR_MOVE_LEVEL: " + pending);
            Progress.Remove(UMFields.PENDING_AVATAR_MOVE_LEVEL);
            Progress.SetValue(UMFields.CURRENT_MAP_AVATAR_POSITION(), pending);
        }
        CurrentPosition = Progress.GetValue(UMFields.CURRENT_MAP_AVATAR_POSITION(), Levels.GetFirstLevelIndex);
        m_playerPoints.Clear();
        Dictionary<string, LevelButton> pins = [];
        foreach (LevelButton pin in Scene.Tops.SelectMany(static top => top.FindAll<LevelButton>(inactive: true)))
        {
            pins.TryAdd(pin.Level, pin);
        }
        for (LevelData? level = Levels.GetFirstLevel(); level is not null; level = level.Next)
        {
            if (!pins.TryGetValue(level.Id, out LevelButton? pin))
            {
                continue;
            }
            m_playerPoints[level.Id] = pin;
            if (isSettingPosition && level.Id == CurrentPosition)
            {
                m_pos = Levels.GetLastCompletedStageForLevel(level.Id) > 0 ? pin.PlayerPointOut : pin.PlayerPointIn;
            }
        }
    }
}
