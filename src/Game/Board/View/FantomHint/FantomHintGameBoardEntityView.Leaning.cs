namespace TavinWendle;

// The pieces that would merge lean towards the ghost and glow.
public partial class FantomHintGameBoardEntityView
{
    private const float MOVE_INTERVAL_AFTER = 1.5f;
    private const float MOVE_TIME = 0.375f;
    private const float MOVE_AMOUNT = 0.05f;
    private const int MOVE_COUNT_IN_CYCLE = 4;
    private const float ThereAndBack = MOVE_TIME * 2;
    private const float SecondsToReturn = 0.12f;
    private const float FullGlow = 112f / 255;
    private const int Endless = int.MaxValue - 1;

    private readonly Dictionary<CellPoint, VazaOverlay> m_overlays = [];
    private double m_leaningSince = -1;
    private bool m_pendingMoveAnimation;

    public void StartFantomMoveAnimation()
    {
        if (IsUsed)
        {
            return;
        }
        if (m_leaningSince >= 0)
        {
            // If they are about to stop, they begin anew when they stand on their places.
            m_pendingMoveAnimation = true;
            return;
        }
        Tweens.Complete(MOVE_HIGHLIGHT_ANIMATION_ID);
        Later(MOVE_TIME, () =>
        {
            if (IsUsed || m_leaningSince >= 0 || m_hideAnimationInprogress)
            {
                return;
            }
            m_leaningSince = Clock.Time;
            foreach (CellPoint cell in m_fantomHintData!.AffectedPoints)
            {
                if (View.GetPieceAt(cell) is { } piece)
                {
                    Lean(cell, piece);
                }
            }
        });
    }

    /// <summary>At once, or when the pieces are back on their places.</summary>
    public void StopFantomMoveAnimation(bool force)
    {
        m_pendingMoveAnimation = false;
        if (force)
        {
            Tweens.Complete(MOVE_HIGHLIGHT_ANIMATION_ID);
            RestorePiecesAfterMoveHighlight();
        }
        else
        {
            Later(CalculateSafeMoveStopTime(), RestorePiecesAfterMoveHighlight);
        }
    }

    private float CalculateSafeMoveStopTime() =>
        m_leaningSince < 0 ? 0 : ThereAndBack - (float)((Clock.Time - m_leaningSince) % ThereAndBack);

    private void Lean(CellPoint cell, Piece piece)
    {
        Vector2 way = (View.GetCellPositionInUnits(m_fantomHintData!.Point) - View.GetCellPositionInUnits(cell)) * MOVE_AMOUNT;
        Vector3 home = View.GetPositionForPieceTypeInCell(cell, piece);
        piece.Host.MoveLocalTo(home + new Vector3(way, 0), MOVE_TIME, Axes.Plane)
            .Ease(Ease.InOutSine).Loops(Endless, backAndForth: true).Id(MOVE_HIGHLIGHT_ANIMATION_ID);

        VazaOverlay glow = VazaOverlay.FastInstantiate();
        glow.Host.Position = new Vector3(View.GetCellWorldPositionInUnits(cell), piece.Host.Position.Z - 0.0005f);
        SpriteRenderer light = glow.GetComponent<SpriteRenderer>()!;
        light.Alpha = 0;
        m_overlays[cell] = glow;
        Tweens.Sequence(MOVE_HIGHLIGHT_ANIMATION_ID)
            .Then(light.FadeTo(FullGlow, MOVE_TIME).Ease(Ease.InOutSine).Loops(MOVE_COUNT_IN_CYCLE, backAndForth: true))
            .Delay(MOVE_INTERVAL_AFTER)
            .Loops(Endless);
    }

    private void RestorePiecesAfterMoveHighlight()
    {
        Tweens.Kill(MOVE_HIGHLIGHT_ANIMATION_ID);
        m_leaningSince = -1;
        foreach ((CellPoint cell, VazaOverlay glow) in m_overlays)
        {
            if (View.GetPieceAt(cell) is { } piece)
            {
                Vector3 home = View.GetPositionForPieceTypeInCell(cell, piece);
                piece.Host.MoveLocalTo(home, SecondsToReturn, Axes.Plane).Ease(Ease.OutSine).Id(MOVE_HIGHLIGHT_ANIMATION_ID);
            }
            if (glow.Exists())
            {
                glow.GetComponent<SpriteRenderer>()!.FadeTo(0.01f, SecondsToReturn).Id(MOVE_HIGHLIGHT_ANIMATION_ID).OnEnd(glow.FastDestroy);
            }
        }
        m_overlays.Clear();
        if (m_pendingMoveAnimation)
        {
            m_pendingMoveAnimation = false;
            StartFantomMoveAnimation();
        }
    }
}
