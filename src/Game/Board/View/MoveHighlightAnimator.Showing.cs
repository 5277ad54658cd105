namespace TavinWendle;

// How the preview looks: pieces that sway under a pulsing glow, and the score that follows the hand.
public partial class MoveHighlightAnimator
{
    private const float ShareOfWay = 0.25f;
    private const float ShareOfProposal = 0.08f;
    private const float SecondsOfSway = 0.25f;
    private const float SecondsOfProposal = 0.6f;
    private const float FaintGlow = 1f / 255;
    private const float FullGlow = 112f / 255;
    private const float GlowOfProposal = 0.16f;
    private const float GlowWhenGone = 0.01f;
    private const int Endless = 9999;
    private const float ScoreAbovePiece = 50;
    private const float SecondsBeforeScore = 0.15f;
    private const float SecondsToShowScore = 0.15f;
    private const float SecondsOfScore = 6;
    private const float SecondsToFadeScore = 0.3f;
    private const float SecondsToHideScore = 0.1f;

    private readonly string MOVE_HIGHLIGHT_ANIMATION_ID = UniqueAnimationId.Get();
    private readonly string STOP_HIGHLIGHT_ANIMATION_ID = UniqueAnimationId.Get();
    private readonly string SHOW_ANIMATION_ID = UniqueAnimationId.Get();

    private readonly IText? m_scoreText;
    private Tween? m_start;
    private Piece? m_followed;
    private bool m_isFollowing;

    /// <summary>The score follows the dragged piece.</summary>
    public bool IsAnimate { get; set; }

    private CanvasGroup? Hint => m_gameboardRenderer.HintScoreEffect;

    /// <summary>The swaying pieces go back to their places. Answers how long that takes.</summary>
    public float StopCurrentAnimation(bool forceMove)
    {
        if (m_start is not null)
        {
            m_start.Kill();
            m_start = null;
        }
        if (CurrentAnimationCell == s_nowhere)
        {
            Tweens.Complete(MOVE_HIGHLIGHT_ANIMATION_ID);
            return SecondsToReturn;
        }
        Tweens.Kill(MOVE_HIGHLIGHT_ANIMATION_ID);
        // What still goes back belongs to another cell.
        Tweens.Complete(STOP_HIGHLIGHT_ANIMATION_ID, runCalls: true);
        foreach (CellPoint cell in m_cache.GetValueOrDefault(CurrentAnimationCell)?.Merging ?? [])
        {
            if (m_gameboardRenderer.GetPieceAt(cell) is { } piece)
            {
                piece.Host.MoveLocalTo(PlaceOf(piece, cell), SecondsToReturn, Axes.Plane).Ease(Ease.InSine).Id(STOP_HIGHLIGHT_ANIMATION_ID);
                RemoveGlow(piece);
            }
        }
        return SecondsToReturn;
    }

    public void StopCurrentAnimationHint()
    {
        IsAnimate = false;
        Tweens.Kill(SHOW_ANIMATION_ID);
        GameSoundManager.StopHintForMatchEffect();
        if (Hint is { Alpha: > 0 } hint)
        {
            hint.FadeTo(0, SecondsToHideScore).Id(SHOW_ANIMATION_ID);
        }
    }

    private void StartAnimation(List<CellPoint> merging, CellPoint point, bool isProposal)
    {
        if (!isProposal)
        {
            GameSoundManager.PlayHintForMatchEffect();
        }
        float seconds = isProposal ? SecondsOfProposal : SecondsOfSway;
        Tweens.Kill(MOVE_HIGHLIGHT_ANIMATION_ID);
        Vector2 target = m_gameboardRenderer.GetCellPositionInUnits(point);
        foreach (CellPoint cell in merging)
        {
            if (m_gameboardRenderer.GetPieceAt(cell) is not { } piece)
            {
                continue;
            }
            Vector3 home = PlaceOf(piece, cell);
            Vector2 way = (target - m_gameboardRenderer.GetCellPositionInUnits(cell)) * (isProposal ? ShareOfProposal : ShareOfWay);
            piece.Host.LocalPosition = home;
            piece.Host.MoveLocalTo(home + new Vector3(way, 0), seconds, Axes.Plane)
                .Ease(Ease.InOutSine).Loops(Endless, backAndForth: true).Id(MOVE_HIGHLIGHT_ANIMATION_ID);
            AddGlow(piece, isProposal ? GlowOfProposal : FullGlow, seconds);
        }
    }

    private Vector3 PlaceOf(Piece piece, CellPoint cell) => m_gameboardRenderer.GetPositionForPieceTypeInCell(cell, piece);

    private void AddGlow(Piece piece, float brightest, float seconds)
    {
        if (piece.Host.Find<VazaOverlay>() is not { } glow)
        {
            glow = VazaOverlay.FastInstantiate();
            Tweens.Kill(glow.Host);
            glow.Host.SetParent(piece.Host, keepPlace: false);
            // Around the piece, not around its foot.
            glow.Host.LocalPosition = -piece.GameBoardPositionOffset;
        }
        if (glow.GetComponent<SpriteRenderer>() is { } light)
        {
            Tweens.Kill(light);
            light.Alpha = FaintGlow;
            light.FadeTo(brightest, seconds).Ease(Ease.InOutSine).Loops(Endless, backAndForth: true).Id(MOVE_HIGHLIGHT_ANIMATION_ID);
        }
    }

    private void RemoveGlow(Piece piece)
    {
        if (piece.Host.Find<VazaOverlay>() is { } glow && glow.GetComponent<SpriteRenderer>() is { } light)
        {
            Tweens.Kill(light);
            light.FadeTo(GlowWhenGone, SecondsToReturn).Id(STOP_HIGHLIGHT_ANIMATION_ID).OnEnd(() =>
            {
                if (glow.Exists())
                {
                    glow.FastDestroy();
                }
            });
        }
    }

    private void AnimateHint(Piece draggingObject)
    {
        if (Hint is not { } hint)
        {
            return;
        }
        IsAnimate = true;
        m_followed = draggingObject;
        if (!m_isFollowing)
        {
            m_isFollowing = true;
            CoroutineExecuter.Execute(Follow(hint));
        }
        Tweens.Kill(SHOW_ANIMATION_ID);
        Tweens.Sequence(SHOW_ANIMATION_ID)
            .Delay(SecondsBeforeScore)
            .Then(hint.FadeTo(1, SecondsToShowScore))
            .Delay(SecondsOfScore)
            .Then(hint.FadeTo(0, SecondsToFadeScore));
    }

    private IEnumerable<Wait> Follow(CanvasGroup hint)
    {
        while (IsAnimate && m_followed.Exists() && hint.Exists())
        {
            yield return Wait.EndOfFrame;
            Vector3 place = m_followed.Host.Position;
            hint.Host.Position = new Vector3(place.X, place.Y + ScoreAbovePiece, 0);
            yield return Wait.Frame;
        }
        m_isFollowing = false;
    }
}
