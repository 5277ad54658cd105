namespace TavinWendle;

// How the hint comes, dims while a piece is dragged, and goes.
public partial class FantomHintGameBoardEntityView
{
    private const float FADE_IN_ANIMATION_TIME = 0.5f;
    private const float FADE_OUT_ANIMATION_TIME = 0.5f;
    private const float HALF_ALPHA = 0.33f;
    private const float DepthOfPieces = -6;
    private const float DepthOfFrame = -4;

    private readonly Dictionary<CellPoint, SpriteRenderer> m_tutorialCells = [];
    private IReadOnlyList<ParticleSystem> m_particlesOnPiece = [];
    private Piece? m_piece;
    private SpriteRenderer? m_pieceMask;
    private SpriteRenderer? m_pieceHighlight;
    private bool m_showAnimationInProgress;
    private bool m_hideAnimationInprogress;
    private bool m_pendingShowAnimation;

    public void Show(bool animated)
    {
        Tweens.Kill(ANIMATION_DELAYED_HIDE);
        if (IsUsed || m_showAnimationInProgress || m_pendingShowAnimation || m_piece is null)
        {
            return;
        }
        if (m_hideAnimationInprogress)
        {
            m_pendingShowAnimation = true;
            return;
        }
        Tweens.Kill(ANIMATION_ID);
        ToggleParticlesOnPiece(true);
        Button.Active = true;
        ToggleCellsHighlight(true, animated, false);
        Fade(HALF_ALPHA, 1, 1, animated ? FADE_IN_ANIMATION_TIME : 0);
        if (animated)
        {
            m_showAnimationInProgress = true;
            Later(FADE_IN_ANIMATION_TIME, () => m_showAnimationInProgress = false).Id(ANIMATION_ID);
            StartFantomMoveAnimation();
        }
    }

    /// <summary>Partly: it stays as a shadow of itself while the player drags something.</summary>
    public void Hide(bool animated, bool partial)
    {
        if (IsUsed || (m_hideAnimationInprogress && animated))
        {
            return;
        }
        float left = partial ? HALF_ALPHA : 0;
        Tweens.Kill(ANIMATION_ID);
        m_showAnimationInProgress = false;
        Button.Active = false;
        ToggleCellsHighlight(false, animated, partial);
        Fade(left, 0, left, animated ? FADE_OUT_ANIMATION_TIME : 0);
        if (animated)
        {
            m_hideAnimationInprogress = true;
            Later(FADE_OUT_ANIMATION_TIME, () =>
            {
                m_hideAnimationInprogress = false;
                if (m_pendingShowAnimation)
                {
                    m_pendingShowAnimation = false;
                    Show(true);
                }
            }).Id(ANIMATION_ID);
        }
        m_pieceMask?.Alpha = 0;
        ToggleParticlesOnPiece(false);
        StopFantomMoveAnimation(!animated);
    }

    public void ToggleParticlesOnPiece(bool enable)
    {
        foreach (ParticleSystem glitter in m_particlesOnPiece)
        {
            glitter.Host.Active = enable;
        }
    }

    public void ToggleCellsHighlight(bool enable, bool animated, bool partial)
    {
        if (!enable)
        {
            foreach (SpriteRenderer frame in m_tutorialCells.Values)
            {
                FadeOne(frame, partial ? HALF_ALPHA : 0, animated ? FADE_OUT_ANIMATION_TIME : 0);
            }
            return;
        }
        HighlightCell(m_fantomHintData!.Point, animated);
        m_fantomHintData.AffectedPoints.ForEach(cell => HighlightCell(cell, animated));
    }

    private void InitGraphics()
    {
        CellPoint cell = m_fantomHintData!.Point;
        m_piece = View.AddDummyPieceToBoard(cell, PieceType.Crystal, false, 0);
        m_particlesOnPiece = m_piece.Host.FindAll<ParticleSystem>(inactive: true);
        float depth = View.GetZOrderForCell(new CellPoint(Board.Settings.FieldWidth - 1, 0)) + DepthOfPieces;
        Vector3 place = m_piece.Host.Position;
        m_piece.Host.Position = place with { Z = depth - 0.005f };

        SceneObject mask = new("FantomPieceMask", m_piece.Host.Parent);
        m_pieceMask = mask.Add<SpriteRenderer>();
        mask.Add<SpriteLoader>().TexturePath = "gem_mask";
        m_pieceMask.Zoom = m_piece.GetComponent<SpriteRenderer>()?.Zoom ?? 1;
        mask.Position = place with { Z = depth - 0.004f };

        ParticleFactory.Instance.Play(ParticleNames.Flash, place with { Z = depth - 0.003f }, true, true);
        SceneObject glow = PieceHighlightPrefab.Copy(m_piece.Host.Parent);
        glow.Position = new Vector3(View.GetCellWorldPositionInUnits(cell), depth - 0.003f);
        m_pieceHighlight = glow.GetComponent<SpriteRenderer>();
        if (IsCrystalInInventory())
        {
            Sale.Active = false;
        }
    }

    private void HighlightCell(CellPoint cell, bool animated)
    {
        if (!m_tutorialCells.TryGetValue(cell, out SpriteRenderer? frame))
        {
            TutorialCellPrefab ??= ResourcesManager.Instance.Load<SceneObject>("GameBoard/SelectCell")!;
            SceneObject made = TutorialCellPrefab.Copy(View.Host);
            Vector2 offset = made.GetComponent<SelectedCellScript>()?.Offset ?? Vector2.Zero;
            made.Position = new Vector3(View.GetCellWorldPositionInUnits(cell) + offset, DepthOfFrame);
            frame = made.GetComponent<SpriteRenderer>()!;
            frame.Alpha = 0;
            m_tutorialCells.Add(cell, frame);
        }
        FadeOne(frame, 1, animated ? FADE_IN_ANIMATION_TIME : 0);
    }

    private void Fade(float ghost, float light, float ui, float seconds)
    {
        if (m_piece.Exists())
        {
            if (seconds > 0)
            {
                m_piece.FadeTo(ghost, seconds).Ease(Ease.Linear).Id(ANIMATION_ID);
            }
            else
            {
                m_piece.Alpha = ghost;
            }
            FadeOne(m_pieceHighlight!, light, seconds);
            FadeOne(m_pieceMask!, light, seconds);
        }
        if (seconds > 0)
        {
            UiCanvasGroup.FadeTo(ui, seconds).Ease(Ease.Linear).Id(ANIMATION_ID);
        }
        else
        {
            UiCanvasGroup.Alpha = ui;
        }
    }

    private void FadeOne(SpriteRenderer picture, float alpha, float seconds)
    {
        if (seconds > 0)
        {
            picture.FadeTo(alpha, seconds).Ease(Ease.Linear).Id(ANIMATION_ID);
        }
        else
        {
            picture.Alpha = alpha;
        }
    }
}
