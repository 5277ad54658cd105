using Config;

namespace TavinWendle;

/// <summary>
/// Where the helicopter rests between two uses. Every move charges it; when it has lifted a piece, the pad shows that piece
/// until it is placed.
/// </summary>
public class Helipad : RegionForPiece
{
    private const int HELICOPTER_DELAY = 30;
    private const int DelayInTutorial = 4;
    private const float SecondsBeforeHiding = 0.1f;
    private const float FullBar = 100;

    private static readonly Vector3 s_outOfSight = new(-10000, 0, 0);

    [Doc("Moves the pad.")]
    public Animator? Animator { get; set; }

    [Doc("Wanders over the pad while it is on.")]
    public SceneObject? ShineMove { get; set; }

    [Doc("Shows the charge. What it hangs below goes out of sight when there is nothing to show.")]
    public Image? ProgressBar { get; set; }

    /// <summary>The helicopter is charged.</summary>
    public bool IsHelicopterAvailable { get; private set; }

    private static Container Progress => UserManager.Instance;

    private bool IsAsleep => !IsHelicopterAvailable && GetContainedPieceType() == PieceType.Helicopter;

    public Piece? GetPiece() => m_piece;

    public override void OnTouchBegan(Vector3 touchPosition)
    {
        HideArrow();
        if (!IsAsleep)
        {
            base.OnTouchBegan(touchPosition);
        }
    }

    public override void OnTouchMoved(Vector3 touchPosition)
    {
        if (!IsAsleep)
        {
            base.OnTouchMoved(touchPosition);
        }
    }

    public override void OnTouchEnded(Vector3 touchPosition)
    {
    }

    public override void Toggle(bool enabled, bool animated)
    {
        base.Toggle(enabled, animated);
        Animator?.Enabled = enabled;
        ShineMove?.Active = enabled;
        HelicopterOf(m_piece)?.Animator?.Speed = enabled ? 1 : 0;
    }

    public void SetToggle(bool enabled, bool animated) => base.Toggle(enabled, animated);

    public override void SetPiece(PieceType type, Vector3 position, int skin, bool inShop)
    {
        base.SetPiece(type, position, skin, inShop);
        if (type == PieceType.Helicopter)
        {
            DeselectPiece(PieceDeselectReason.Custom);
        }
    }

    public void SpawnHelicopter(HelicopterState state)
    {
        SetPiece(PieceType.Helicopter, GetDefaultSpritePosition(), 0, false);
        HelicopterOf(m_piece)?.SetState(state);
        m_piece?.Host.Scale = new Vector3(PieceScale);
    }

    /// <summary>The moves that a charge takes.</summary>
    public int GetRealProgressHelipad() =>
        GameManager.Instance is { CurrentLevel.Id: "13", CurrentStage: 1 } course && course.TutorialController?.GetCurrentTutorial() is TutorialJohn
            ? DelayInTutorial
            : HELICOPTER_DELAY;

    public void UpdateProgressBar(float progress)
    {
        float value = IsHelicopterAvailable ? FullBar : progress / GetRealProgressHelipad();
        if (ProgressBar is { } bar)
        {
            bar.Fill = Math.Min(value, 1);
            bar.Host.Parent!.LocalPosition = value >= FullBar ? s_outOfSight : Vector3.Zero;
        }
    }

    public void ResetProgressBar()
    {
        if (ProgressBar is { } bar)
        {
            bar.Fill = 0;
            bar.Host.Parent!.LocalPosition = s_outOfSight;
        }
    }

    public void SaveCurrentPieceToConfig() => Progress.SetValue(UMFields.HELIPAD_PIECE, GetContainedPieceType());

    protected override void OnStarted()
    {
        base.OnStarted();
        if (GameManager.Instance.CurrentLevel?.Id != "0" && !Progress.GetValue(UMFields.MAP_IS_HELIPAD_UNLOCKED))
        {
            Host.Destroy();
            return;
        }
        m_dragSource = PieceDragSource.Helipad;
        int progress = Progress.GetValue(UMFields.HELIPAD_PROGRESS);
        IsHelicopterAvailable = progress == 0 && Progress.GetValue(UMFields.HELIPAD_PIECE) == PieceType.Helicopter;
        SpawnHelicopter(IsHelicopterAvailable ? HelicopterState.Active : HelicopterState.Sleep);
        UpdateProgressBar(progress);
        this.Hear<MoveMadeEvent>(OnMoveMadeEvent);
        this.Hear<UpdateHelipadPieceEvent>(OnUpdateHelipadPieceEvent, ListnerPriority.High);
        this.Hear<ChangeHelipadAnimationState>(OnChangeHelipadAnimationState);
        this.Hear<PieceDragStartEvent>(OnPieceDragStartEvent);
    }

    private void OnMoveMadeEvent(MoveMadeEvent e)
    {
        if (e.PiecePlacedFromLevitation || !IsAsleep)
        {
            return;
        }
        int progress = Progress.GetValue(UMFields.HELIPAD_PROGRESS) + 1;
        if (progress >= GetRealProgressHelipad())
        {
            IsHelicopterAvailable = true;
            HelicopterOf(m_piece)?.SetState(HelicopterState.ActiveAfterSleep);
            m_piece!.Host.Scale = new Vector3(PieceScale);
            progress = 0;
        }
        Progress.SetValue(UMFields.HELIPAD_PROGRESS, progress);
        UpdateProgressBar(progress);
        SaveCurrentPieceToConfig();
    }

    private void OnUpdateHelipadPieceEvent(UpdateHelipadPieceEvent e)
    {
        IsHelicopterAvailable = e.pieceToSet == PieceType.Helicopter;
        if (e.pieceToSet == PieceType.None)
        {
            SpawnHelicopter(HelicopterState.Sleep);
            Tweens.After(SecondsBeforeHiding, static () =>
                EventDispatcher.Instance.Raise(new ChangeHelipadAnimationState { State = HelipadAnimationState.Hide }));
            Animator?.ResetTrigger(nameof(HelipadAnimationState.Jump));
            Animator?.ResetTrigger(nameof(HelipadAnimationState.Hide));
        }
        else
        {
            ShowPiece(e.pieceToSet, e.Skin);
        }
        SaveCurrentPieceToConfig();
        ResetProgressBar();
    }

    private void ShowPiece(PieceType type, int skin)
    {
        if (type == PieceType.Helicopter)
        {
            SpawnHelicopter(HelicopterState.Active);
        }
        else
        {
            SetPiece(type, GetDefaultSpritePosition(), skin, false);
        }
        LetPieceArrive(isLifted: type != PieceType.Helicopter);
    }

    private void OnChangeHelipadAnimationState(ChangeHelipadAnimationState e)
    {
        if (Animator is not { IsReady: true } animator)
        {
            return;
        }
        animator.ResetTrigger(nameof(HelipadAnimationState.Show));
        animator.ResetTrigger(nameof(HelipadAnimationState.Hide));
        animator.ResetTrigger(nameof(HelipadAnimationState.Jump));
        animator.SetTrigger(e.State.ToString());
    }

    private void OnPieceDragStartEvent(PieceDragStartEvent e)
    {
        if (m_piece is not { } piece)
        {
            return;
        }
        bool isFromHere = e.source == PieceDragSource.Helipad;
        HelipadAnimationState state = (HelicopterOf(piece)?.GetState(), isFromHere) switch
        {
            (null, true) when piece.CurrentType != PieceType.Helicopter => HelipadAnimationState.Show,
            (null, false) when piece.CurrentType != PieceType.Helicopter => HelipadAnimationState.Hide,
            (HelicopterState.Hand or HelicopterState.Active, true) => HelipadAnimationState.Show,
            (HelicopterState.Active, false) when piece.CurrentType != PieceType.Helicopter => HelipadAnimationState.Hide,
            _ => HelipadAnimationState.Unknown,
        };
        if (state != HelipadAnimationState.Unknown)
        {
            EventDispatcher.Instance.Raise(new ChangeHelipadAnimationState { State = state });
        }
    }

    private static Helicopter? HelicopterOf(Piece? piece) => piece?.GetComponent<Helicopter>();
}
