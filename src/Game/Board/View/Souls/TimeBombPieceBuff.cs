/*
 * Shows the countdown and defuse count of a time bomb on its piece, and plays its threat and its
 * burst. Process rereads the soul after moves, builds and revivals and refreshes label, bar and
 * animator. A lost game sets m_isAboutToBurst and starts an endless tremble; a revival then calms
 * the bomb, while a refused offer calms it and bursts it. Tremble and burst share m_burstId, so
 * Calm, which kills all tweens of that id, has to run before Burst.
 */
namespace TavinWendle;

/// <summary>A bomb with its countdown and what defuses it.</summary>
public class TimeBombPieceBuff : PieceBuff
{
    private const float SecondsToFadeBar = 0.3f;
    private const float SecondsToSwell = 0.4f;
    private const float SecondsToVanish = 0.15f;
    private const float Swollen = 1.4f;
    private const float Threatening = 1.2f;
    private const float SecondsOfTremble = 0.09f;
    private const float DegreesOfTremble = 5;

    private static readonly Vector3 s_sizeOfArrival = new(0.5f);

    /// <summary>
    /// Kept apart from m_burstId so that restarting the icon's pulse does not stop a tremble.
    /// </summary>
    private readonly string m_bulbAnimationId = UniqueAnimationId.Get();
    private readonly string m_burstId = UniqueAnimationId.Get();
    /// <summary>
    /// Moves left as last taken over from the soul, or one step above that after help; -1 until
    /// Init has found a bomb. Process compares it with the present number to see whether moves were
    /// gained.
    /// </summary>
    private int m_lastCachedProgress = -1;
    private bool m_isAboutToBurst;

    [Required, Doc("Counts the moves.")]
    public TargetUIObjectBuffDuration Duration { get; set; } = null!;

    [Required, Doc("How many of the wanted pieces are built.")]
    public Text TargetLabel { get; set; } = null!;

    [Required, Doc("The wanted piece.")]
    public Image TargetIcon { get; set; } = null!;

    [Required, Doc("Its shadow.")]
    public Image TargetIconOutline { get; set; } = null!;

    [Required, Doc("Carries the countdown.")]
    public CanvasGroup ProgressBarGroup { get; set; } = null!;

    private static GameBoardRenderer Board => GameManager.Instance.GameBoardRenderer;

    public override void Init(Piece piece)
    {
        base.Init(piece);
        m_isAboutToBurst = false;
        if (GetCurrentSoul<TimeBombBuffSoul>() is not { } bomb)
        {
            return;
        }
        ShowAmount(bomb);
        // The bar takes moves used, not moves left: 5 in all with 3 remaining gives 2 of 5.
        Duration.Init(bomb.TargetDuration - bomb.RemainMoves, bomb.TargetDuration);
        m_lastCachedProgress = bomb.RemainMoves;
        Sprite? icon = IconManager.Instance.GetSpriteById(Piece.GetTextureOfType(bomb.TargetPieceType));
        TargetIcon.Sprite = icon;
        TargetIconOutline.Sprite = icon;
    }

    public override void Process()
    {
        base.Process();
        if (GetCurrentSoul<TimeBombBuffSoul>() is not { } bomb)
        {
            return;
        }
        ShowAmount(bomb);
        int left = bomb.RemainMoves;
        Duration.UpdateProgress(bomb.TargetDuration - left, bomb.TargetDuration);
        // More moves left than remembered means that the bomb was helped. With 3 remembered and 4
        // left, the bar is hidden and 4 remembered; the next call with 4 left no longer counts as
        // helped and fades the bar back in.
        bool isHelped = m_lastCachedProgress < left;
        if (!isHelped)
        {
            // Only a bar less than or just half visible is faded in, so a visible one does not
            // restart with each move. The kill removes an earlier fade that is still below half.
            if (ProgressBarGroup.Alpha <= 0.5f)
            {
                Tweens.Kill(ProgressBarGroup);
                ProgressBarGroup.FadeTo(1, SecondsToFadeBar);
            }
            m_lastCachedProgress = left;
        }
        else if (ProgressBarGroup.Alpha > 0.5f)
        {
            ProgressBarGroup.Alpha = 0;
            m_lastCachedProgress++;
        }
        ToDamagedState(isHelped);
    }

    /// <summary>
    /// Does nothing without a piece or an Animator.
    /// </summary>
    public virtual void ToDamagedState(bool isDamaged) => CurrentPiece?.Host.Find<Animator>()?.Set("IsDamaged", isDamaged);

    protected override void OnEnabled()
    {
        this.HearWhileOn<MoveMadeEvent>(OnMoveMade, ListnerPriority.Low);
        this.HearWhileOn<PieceBuildedEvent>(OnPieceBuilded, ListnerPriority.Low);
        this.HearWhileOn<ReviveEvent>(OnRevive, ListnerPriority.Low);
        this.HearWhileOn<GameOverEvent>(OnGameOver);
        this.HearWhileOn<DialogChangedStateEvent>(OnDialogChangedState);
    }

    private void OnMoveMade(MoveMadeEvent e) => Process();

    /// <summary>Whoever pulls the fuse finds the piece as it was.</summary>
    private void OnRevive(ReviveEvent e)
    {
        if (m_isAboutToBurst)
        {
            Calm();
        }
        Process();
    }

    /// <summary>The bomb's moves have run out, and the fuse can still be pulled: it swells and trembles until the player has answered.</summary>
    private void OnGameOver(GameOverEvent e)
    {
        // The flag keeps a second game over from stacking another swell and tremble. Comparing
        // with true makes a missing soul count as not ready.
        if (e.Result == GameOverResult.Fail && !m_isAboutToBurst && GetCurrentSoul<TimeBombBuffSoul>()?.IsReadyToDetonate() == true && CurrentPiece is { } piece)
        {
            m_isAboutToBurst = true;
            SceneObject thing = piece.Host;
            // Carries the burst id so that Calm can stop the swelling together with the tremble.
            thing.ScaleTo(piece.DefaultScale * Threatening, SecondsToSwell).Ease(Ease.OutBack).Id(m_burstId);
            // The turns of 5, -10 and 5 degrees add up to 0, so the loop of 0.36 seconds can
            // repeat without the piece drifting round.
            Tweens.Sequence(m_burstId)
                .Then(thing.TurnBy(DegreesOfTremble, SecondsOfTremble))
                .Then(thing.TurnBy(-2 * DegreesOfTremble, 2 * SecondsOfTremble))
                .Then(thing.TurnBy(DegreesOfTremble, SecondsOfTremble))
                .Loops(Tween.Endless);
        }
    }

    /// <summary>The bomb bursts while the refused offer leaves, before the next window covers it.</summary>
    private void OnDialogChangedState(DialogChangedStateEvent e)
    {
        // Either sign may come: the shop starts to close with the loss accepted, or the window for
        // the failed level starts to open. Calm clears the flag, so a second sign starts no second
        // burst.
        bool isRefused = e.Self is DialogShop { IsLossAccepted: true, CurrentDialogState: DialogState.StartHideAnimation }
            or DialogLevelFailed { CurrentDialogState: DialogState.StartShowAnimation };
        if (m_isAboutToBurst && isRefused && CurrentPiece is { } piece && piece.Exists())
        {
            // Must come first: it would kill the burst if called after it. It also restores size
            // and rotation, so the burst grows from the default.
            Calm();
            Burst(piece);
        }
    }

    private void Calm()
    {
        m_isAboutToBurst = false;
        Tweens.Kill(m_burstId);
        // The piece may be gone already; the flag and tweens are cleared regardless.
        if (CurrentPiece.Exists())
        {
            (CurrentPiece.Host.Scale, CurrentPiece.Host.Rotation) = (CurrentPiece.DefaultScale, Vector3.Zero);
        }
    }

    private void Burst(Piece piece)
    {
        SceneObject thing = piece.Host;
        Tweens.Sequence(m_burstId)
            .Then(thing.ScaleTo(piece.DefaultScale * Swollen, SecondsToSwell).Ease(Ease.InQuad))
            .Then(() =>
            {
                // Read inside the callback, so the effects play where the piece is after swelling,
                // not where it was when the sequence was built.
                Vector3 middle = thing.Position with { Z = 0 } + Piece.ToMiddle;
                ParticleFactory.Instance.Play(ParticleNames.BigFlash, middle);
                ParticleFactory.Instance.Play(ParticleNames.E2DestructionEffectLastStage, middle);
                GameSoundManager.PlayBombExplosionEffect();
                Board.RemoveFilledCell(Board.GetCellPointForPiece(piece), animated: true);
                Board.Shake.OrNone()?.ShakeCamera();
            })
            .Then(thing.ScaleTo(0, SecondsToVanish));
    }

    private void OnPieceBuilded(PieceBuildedEvent e)
    {
        // The pattern binds tighter than the &&, so both Storage and Respawn count only if John
        // moved the soul. Such a piece was carried rather than newly built, and neither flies to
        // the icon nor triggers Process.
        bool wasCarried = e.PieceDragSource is PieceDragSource.Storage or PieceDragSource.Respawn && e.PieceSoul?.IsMovedByJohn == true;
        if (wasCarried || GetCurrentSoul<TimeBombBuffSoul>() is not { } bomb)
        {
            return;
        }
        if (e.PieceType == bomb.TargetPieceType)
        {
            FlyToIcon(bomb.TargetPieceType, e.Point ?? default);
        }
        Process();
    }

    private void ShowAmount(TimeBombBuffSoul bomb) => TargetLabel.Value = $"{bomb.CurrentAmountToDefuse}/{bomb.TargetAmountToDefuse}";

    private void FlyToIcon(PieceType type, CellPoint from)
    {
        AnimatePieceFlyEvent flight = new()
        {
            PieceType = type,
            SourcePoint = from,
            TargetPosition = TargetIcon.Host.Position,
            TargetScale = s_sizeOfArrival,
        };
        EventDispatcher.Instance.Raise(flight);
        // The pulse waits for the computed flight time, so the icon swells as the piece is due to
        // arrive.
        Tweens.After(GameManager.Instance.GameBoardRenderer.CalculateFlyPieceAnimationDuration(flight), () =>
        {
            // A second arrival during a pulse replaces it; the new one also ends at scale 1, so
            // the icon cannot stay enlarged.
            Tweens.Kill(m_bulbAnimationId);
            Tweens.Sequence(m_bulbAnimationId)
                .Then(TargetIcon.Host.ScaleTo(1.3f, 0.1f)).With(TargetIconOutline.Host.ScaleTo(1.3f, 0.1f))
                .Then(TargetIcon.Host.ScaleTo(1, 0.2f)).With(TargetIconOutline.Host.ScaleTo(1, 0.2f));
        });
    }
}
