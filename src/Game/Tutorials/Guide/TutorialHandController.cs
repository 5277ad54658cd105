namespace TavinWendle;

public enum TutorialHandAction
{
    None = 0,
    Kill = 1,
    Show = 2,
    Hide = 3,
}

public enum TutorialHandState
{
    Unknown = 0,
    Normal = 1,
    Touch = 2,
    Drag = 3,
}

/// <summary>
/// The hand of a lesson: it takes the next piece, drags it to a place, lets go, and begins again, until the player takes a
/// piece himself. Requests wait in a queue, so that a hand which still fades out is not torn back.
/// </summary>
public sealed class TutorialHandController : CommonBehaviour
{
    private const float SecondsToShow = 0.2f;
    private const float SecondsToHide = 0.1f;
    private const float SecondsBetween = 0.1f;
    private const float SecondsOfDrag = 1;
    private const float SecondsOfExit = 0.2f;
    private const float Depth = -17;
    private const int Endless = 999999;

    private static readonly Vector3 s_outOfSight = new(10000, 10000, Depth);

    private readonly Vector3 m_offset = new(90, -100, -8.5f);
    private readonly string ANIMATION_ID_MOVE_HAND = UniqueAnimationId.Get();
    private readonly string ANIMATION_ID_KILL = UniqueAnimationId.Get();
    private readonly Queue<TutorialHandAction> m_actions = new();
    private readonly List<IDisposable> m_heard = [];
    private TutorialHandAction m_lastAction;
    private TutorialHandAction m_newestAction;
    private bool m_isActionInProgress;
    private bool m_isLevitationInProgress;
    private PlaceOnBoard m_startPoint;
    private PlaceOnBoard m_finishPoint;

    [Required, Doc("What moves.")] public SceneObject Hand { get; set; } = null!;
    [Required, Doc("The piece that the hand takes along.")] public SpriteRenderer HandSprite { get; set; } = null!;
    [Required, Doc("The hand with its finger.")] public SpriteRenderer FingerSprite { get; set; } = null!;
    [Required, Doc("Loads the finger.")] public SpriteLoader FingerSpriteLoader { get; set; } = null!;

    /// <summary>The player can see it, or will in a moment.</summary>
    public bool IsShown => m_lastAction == TutorialHandAction.Show;

    /// <summary>The hand shows what comes next, or begins anew in a moment.</summary>
    public bool IsPointing => Host.IsActive && m_newestAction == TutorialHandAction.Show;

    /// <summary>In the world. A new place counts from the next loop on that begins.</summary>
    public Vector2 StartPoint { get => m_startPoint.Now; set => m_startPoint = new PlaceOnBoard(value); }

    public Vector2 FinishPoint { get => m_finishPoint.Now; set => m_finishPoint = new PlaceOnBoard(value); }

    public void ShowHand() => AddAction(TutorialHandAction.Show);

    public void HideHand() => AddAction(TutorialHandAction.Hide);

    public void Enable() => Host.Active = true;

    /// <summary>Away at once, with all that waits. The next <see cref="ShowHand"/> begins anew.</summary>
    public void Disable()
    {
        m_actions.Clear();
        m_lastAction = TutorialHandAction.Hide;
        HandSprite.Alpha = FingerSprite.Alpha = 0;
        m_isActionInProgress = false;
        Tweens.Kill(ANIMATION_ID_MOVE_HAND);
        Tweens.Kill(ANIMATION_ID_KILL);
        Host.Active = false;
    }

    public void OverrideLaer(string layerName, int order)
    {
        HandSprite.Layer = FingerSprite.Layer = layerName;
        HandSprite.Order = FingerSprite.Order = order;
    }

    /// <summary>Where the player would take the piece if he did the same.</summary>
    public RegionForPiece? FindSource()
    {
        GameBoard board = GameManager.Instance.GameBoard;
        return ((List<RegionForPiece?>)[board.Respawn, board.Storage, .. board.GetInventoryItems()]).Find(region => region.Exists()
            && region.GetContainedPiece() is not null && Vector2.Distance(new Vector2(region.Host.Position.X, region.Host.Position.Y), StartPoint) < 1);
    }

    public void ResetDrag()
    {
        if (!m_isLevitationInProgress)
        {
            ShowHand();
        }
    }

    public void AddListeners()
    {
        m_heard.Add(this.Hear<PieceDragStartEvent>(_ => HideHand()));
        m_heard.Add(this.Hear<TapGameBoardWhenPieceSelectedEvent>(_ => HideHand(), ListnerPriority.High));
        m_heard.Add(this.Hear<LevitatePieceEvent>(OnLevitatePieceEvent));
        m_heard.Add(this.Hear<MoveMadeEvent>(OnMoveMadeEvent));
        m_heard.Add(this.Hear<EndPieceLevitation>(_ => m_isLevitationInProgress = false));
        m_heard.Add(this.Hear<PieceDragDropEvent>(_ => ResetDrag()));
        m_heard.Add(this.Hear<ResetDragSourcesEvent>(_ => ResetDrag()));
        m_heard.Add(this.Hear<PieceDragCancelEvent>(OnPieceDragCancelEvent));
    }

    /// <summary>From now on the hand goes on whatever the player does.</summary>
    public void RemoveListeners()
    {
        m_heard.ForEach(static one => one.Dispose());
        m_heard.Clear();
    }

    protected override void OnStarted()
    {
        AddListeners();
        Host.LocalPosition = m_offset;
    }

    protected override void OnFrame()
    {
        if (!m_isActionInProgress)
        {
            NextAction();
        }
    }

    private void AddAction(TutorialHandAction action)
    {
        if (m_actions.Count == 0 || m_newestAction != action)
        {
            m_actions.Enqueue(action);
            m_newestAction = action;
        }
    }

    private void NextAction()
    {
        if (!m_actions.TryDequeue(out TutorialHandAction action) || action == m_lastAction)
        {
            return;
        }
        m_isActionInProgress = true;
        m_lastAction = action;
        switch (action)
        {
            case TutorialHandAction.Show:
                StartLoop();
                Fade(1, SecondsToShow, ANIMATION_ID_MOVE_HAND);
                m_isActionInProgress = false;
                break;
            case TutorialHandAction.Hide:
                Fade(0, SecondsToHide, ANIMATION_ID_KILL);
                InTurn(ANIMATION_ID_KILL).Delay(SecondsToHide).OnEnd(() =>
                {
                    Tweens.Kill(ANIMATION_ID_MOVE_HAND);
                    m_isActionInProgress = false;
                });
                break;
            case TutorialHandAction.Kill:
                Disable();
                Host.Destroy();
                break;
        }
    }

    private void StartLoop()
    {
        Tweens.Kill(ANIMATION_ID_MOVE_HAND);
        Show(TutorialHandState.Normal);
        MoveTo(StartPoint);
        HandSprite.Alpha = FingerSprite.Alpha = 0;
        InTurn(ANIMATION_ID_MOVE_HAND)
            .Delay(SecondsBetween)
            .Then(() => MoveTo(StartPoint))
            .Then(FingerSprite.FadeTo(1, SecondsBetween))
            .Then(() => Show(TutorialHandState.Touch))
            .Delay(SecondsBetween)
            .Then(() => Show(TutorialHandState.Drag))
            .Then(Tweens.Value(0f, 1f, SecondsOfDrag, share => MoveTo(Vector2.Lerp(StartPoint, FinishPoint, share))).Ease(Ease.InOutQuart))
            .Then(() => Show(TutorialHandState.Normal))
            .Delay(SecondsBetween)
            .Then(FingerSprite.FadeTo(0, SecondsOfExit))
            .With(HandSprite.FadeTo(0, SecondsOfExit))
            .Then(() => Hand.Position = s_outOfSight)
            .Loops(Endless);
    }

    /// <summary>The tip of the finger is there.</summary>
    private void MoveTo(Vector2 place) => Hand.Position = new Vector3(place, 0) + (m_offset with { Z = Depth });

    private void Fade(float alpha, float seconds, string id)
    {
        Color color = Color.White with { A = alpha };
        HandSprite.TintTo(color, seconds).Id(id);
        FingerSprite.TintTo(color, seconds).Id(id);
    }

    private void Show(TutorialHandState state)
    {
        FingerSpriteLoader.TexturePath = state switch
        {
            TutorialHandState.Normal => "Tutorial/Finger",
            TutorialHandState.Touch => "Tutorial/FingerClick",
            TutorialHandState.Drag => "Tutorial/FingerDrag",
            _ => throw new ArgumentOutOfRangeException(nameof(state), state, null),
        };
        if (state == TutorialHandState.Drag && FindSource()?.GetContainedPieceType() is { } piece)
        {
            HandSprite.GetComponent<SpriteLoader>()!.TexturePath = Piece.GetTextureOfType(piece);
            HandSprite.Alpha = 1;
        }
    }

    private void OnLevitatePieceEvent(LevitatePieceEvent e)
    {
        m_isLevitationInProgress = true;
        HideHand();
    }

    private void OnMoveMadeEvent(MoveMadeEvent e) => m_isLevitationInProgress |= e.LevitationStarted;

    private void OnPieceDragCancelEvent(PieceDragCancelEvent e)
    {
        if (m_isLevitationInProgress)
        {
            return;
        }
        if (e.Source is PieceDragSource.Shop or PieceDragSource.Inventory)
        {
            HideHand();
        }
        ShowHand();
    }
}
