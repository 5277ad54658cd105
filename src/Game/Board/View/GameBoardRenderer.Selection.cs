namespace TavinWendle;

// Shows where the dragged piece would land, and where a crystal merges best.
public partial class GameBoardRenderer
{
    private const float SecondsOfFlash = 0.6f;

    private static readonly CellPoint s_nowhere = new(-1, -1);

    private readonly Dictionary<CellPoint, SelectedCellScript> m_selectedCells = [];
    private ParticleSystem? m_trail;

    public SceneObject? AddSelectedCell(CellPoint point, bool hideWithoutAnimation)
    {
        if (m_selectedCells.ContainsKey(point))
        {
            return null;
        }
        SceneObject made = InstantiatePrefabOnTheField(SelectedCell, point.x, point.y, DepthOfSelection);
        SelectedCellScript mark = made.GetComponent<SelectedCellScript>()!;
        made.LocalPosition += new Vector3(mark.Offset, 0);
        m_selectedCells.Add(point, mark);
        mark.SetAlphaForActiveCell(new SelectedCellAnimationDef { AnimationType = AnimationCellTypeEnum.Hide, Instant = hideWithoutAnimation });
        made.Name = $"SelectedCell [{point.x},{point.y}]";
        return made;
    }

    /// <summary>Marks the cell under the finger, if the piece may land there, and shows what it would merge.</summary>
    public void ShowSelectCell(CellPoint point, Piece? dragged)
    {
        HideCellSelection();
        if (IsAllowed(point, dragged))
        {
            if (DialogsController.Instance.GetCountDialogs() == 0 && m_selectedCells.TryGetValue(point, out SelectedCellScript? mark))
            {
                mark.Host.Active = true;
                mark.SetAlphaForActiveCell(new SelectedCellAnimationDef { AnimationType = AnimationCellTypeEnum.Show });
            }
            if (dragged is not null)
            {
                MoveHighlightAnimator?.Animate(point, dragged);
                return;
            }
        }
        if (MoveHighlightAnimator is not { } highlight)
        {
            return;
        }
        if (highlight.CurrentAnimationCell == s_nowhere || highlight.LastPoint != point)
        {
            highlight.StopCurrentAnimation(false);
            highlight.ResetPoints();
        }
        highlight.StopCurrentAnimationHint();
    }

    /// <summary>Lights every cell on which the piece may land, for a moment.</summary>
    public void FlashCellsFor(Piece piece)
    {
        HideCellSelection();
        foreach ((CellPoint point, SelectedCellScript mark) in m_selectedCells)
        {
            if (IsAllowed(point, piece))
            {
                mark.Host.Active = true;
                mark.SetAlphaForActiveCell(new SelectedCellAnimationDef { AnimationType = AnimationCellTypeEnum.Show });
            }
        }
        Tweens.Kill(m_selectedCells);
        Tweens.After(SecondsOfFlash, () => this.OrNone()?.HideCellSelection()).Id(m_selectedCells);
    }

    public void HideCellSelection()
    {
        foreach (SelectedCellScript mark in m_selectedCells.Values)
        {
            if (mark.Host.Active && mark.AnimationCellType != AnimationCellTypeEnum.None)
            {
                mark.SetAlphaForActiveCell(new SelectedCellAnimationDef
                {
                    AnimationType = AnimationCellTypeEnum.Hide,
                    Callback = () =>
                    {
                        mark.Host.Active = false;
                        mark.AnimationCellType = AnimationCellTypeEnum.None;
                    },
                });
            }
        }
    }

    /// <summary>There is one trail of sparks. It follows the piece that was named last.</summary>
    public void AnimateTrail(Piece? piece, bool isShow)
    {
        if (TrailParticle is null)
        {
            return;
        }
        if (!m_trail.Exists())
        {
            m_trail = TrailParticle.Host.Copy().GetComponent<ParticleSystem>()!;
        }
        SceneObject trail = m_trail.Host;
        if (piece is not null && isShow)
        {
            trail.Scale = Vector3.One;
            trail.SetParent(piece.Host, keepPlace: true);
            trail.Position = piece.Host.Position;
            trail.Active = true;
            m_trail.Play();
        }
        else if (piece is null || trail.Parent == piece.Host)
        {
            trail.SetParent(EffectsContainer, keepPlace: true);
            m_trail.Stop();
        }
    }

    private bool IsAllowed(CellPoint point, Piece? dragged)
    {
        GameBoard board = CurrentGameBoard;
        PieceType present = board.GetPieceAtCell(point);
        if (board.IsCellLocked(point))
        {
            return false;
        }
        if (dragged is null)
        {
            return present != PieceType.Wall;
        }
        return Fits(dragged.DropTarget, present)
            && (!board.GetCellModifiers(point).HasFlag(CellModifierType.FogOfWar) || dragged.CurrentType == PieceType.Saw)
            && IsUsable(dragged.CurrentType, point)
            && !LogicProcessor.GetLogicProcessesByType<ICellBlockProcess>(point, board.Souls).Exists(process => process.IsCellBlocked(dragged.CurrentType));
    }

    private static bool Fits(PieceDropTarget target, PieceType present) => target switch
    {
        PieceDropTarget.FreeCell => present == PieceType.Free,
        PieceDropTarget.OccupiedCell => present is not (PieceType.Free or PieceType.Wall),
        PieceDropTarget.FreeOrOccupiedCell => present != PieceType.Wall,
        PieceDropTarget.NotSet or PieceDropTarget.Any => false,
        _ => throw new ArgumentOutOfRangeException(nameof(target), target, "no such target"),
    };

    private bool IsUsable(PieceType type, CellPoint point) =>
        !BoostersUtils.IsBooster(type)
        || LogicProcessor.GetBoosterBehaviourByType(type) is not { } booster
        || booster.IsCanUseBoosterAtPoint(
            LogicProcessor, point, CurrentGameBoard.LogicMatrix, CurrentGameBoard.ModifiersMatrix, CurrentGameBoard.Souls);

    private void OnGameBoardHoverEnter()
    {
    }

    private void OnGameBoardHoverMove(CellPoint point, Piece? dragged) => ShowSelectCell(point, dragged);

    private void OnGameBoardHoverLeave() => HideCellSelection();

    private void OnMoveMadeEvent(MoveMadeEvent e) => TutorialCellsController!.ClearAllCrystalCells();

    private void OnPieceDragStartEvent(PieceDragStartEvent e)
    {
        if (e.piece is not { CurrentType: PieceType.Crystal })
        {
            TutorialCellsController!.ClearAllCrystalCells();
            return;
        }
        List<(PieceType Result, CellPoint Point)> merges = [];
        foreach (CellPoint point in CellsForCrystal())
        {
            if (!CurrentGameBoard.IsCellLocked(point) && BestMergeOfCrystal(point) is var result and not PieceType.None)
            {
                merges.Add((result, point));
            }
        }
        if (merges.Count == 0)
        {
            return;
        }
        PieceType best = PieceTypeUtils.APieces.LastOrDefault(piece => merges.Exists(merge => merge.Result == piece), merges[^1].Result);
        foreach ((PieceType result, CellPoint point) in merges)
        {
            if (result == best)
            {
                TutorialCellsController!.HighlightCrystalCell(point);
            }
        }
    }

    // While the player is being shown a good place, only that one is lit.
    private List<CellPoint> CellsForCrystal() =>
        CurrentGameBoard.Level.LevelConfig.FantomHintDef is not null
        && Scene.Find<FantomHintGameBoardEntityView>()?.FantomHintData is { IsUsed: false } hint
            ? [hint.Point]
            : LogicProcessor.FindAllCellsWithType(PieceType.Free);

    private PieceType BestMergeOfCrystal(CellPoint point)
    {
        GameBoard board = CurrentGameBoard;
        LogicProcessor.FindBestMatchForCrystal(point, LogicProcessor.LogicMatrix, LogicProcessor.Souls, out _, out PieceType result, out _);
        return result != PieceType.None && LogicProcessor.IsCanMatchUsingCrystalAtPoint(point, board.LogicMatrix, board.ModifiersMatrix, board.Souls)
            ? result
            : PieceType.None;
    }
}
