namespace TavinWendle;

/// <summary>The frames of the cells: they show where the dragged piece would land, and what it would merge.</summary>
internal sealed class CellFrames(GameBoardRenderer board)
{
    private const string Template = "GameBoard/SelectCell";
    private const float DepthOfSelection = -2;
    private const float SecondsOfFlash = 0.6f;

    private static readonly CellPoint s_nowhere = new(-1, -1);

    private readonly Dictionary<CellPoint, SelectedCellScript> m_frames = [];
    private SceneObject? m_template;

    public SceneObject? Add(CellPoint point, bool hideWithoutAnimation)
    {
        if (m_frames.ContainsKey(point))
        {
            return null;
        }
        SceneObject made = board.InstantiatePrefabOnTheField(m_template ??= GameBoardRenderer.Template(Template), point.x, point.y, DepthOfSelection);
        SelectedCellScript mark = made.GetComponent<SelectedCellScript>()!;
        made.LocalPosition += new Vector3(mark.Offset, 0);
        m_frames.Add(point, mark);
        mark.SetAlphaForActiveCell(new SelectedCellAnimationDef { AnimationType = AnimationCellTypeEnum.Hide, Instant = hideWithoutAnimation });
        made.Name = $"SelectedCell [{point.x},{point.y}]";
        return made;
    }

    /// <summary>Marks the cell under the finger, if the piece may land there, and shows what it would merge.</summary>
    public void Show(CellPoint point, Piece? dragged)
    {
        Hide();
        if (IsAllowed(point, dragged))
        {
            if (DialogsController.Instance.GetCountDialogs() == 0 && m_frames.TryGetValue(point, out SelectedCellScript? mark))
            {
                mark.Host.Active = true;
                mark.SetAlphaForActiveCell(new SelectedCellAnimationDef { AnimationType = AnimationCellTypeEnum.Show });
            }
            if (dragged is not null)
            {
                board.MoveHighlightAnimator?.Animate(point, dragged);
                return;
            }
        }
        if (board.MoveHighlightAnimator is not { } highlight)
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
    public void FlashFor(Piece piece)
    {
        Hide();
        foreach ((CellPoint point, SelectedCellScript mark) in m_frames)
        {
            if (IsAllowed(point, piece))
            {
                mark.Host.Active = true;
                mark.SetAlphaForActiveCell(new SelectedCellAnimationDef { AnimationType = AnimationCellTypeEnum.Show });
            }
        }
        Tweens.Kill(m_frames);
        Tweens.After(SecondsOfFlash, () => Hide()).Id(m_frames);
    }

    public void Hide()
    {
        foreach (SelectedCellScript mark in m_frames.Values)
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

    /// <summary>The piece may land there, and a booster is of use there.</summary>
    public bool IsAllowed(CellPoint point, Piece? dragged)
    {
        GameBoard field = board.CurrentGameBoard;
        return dragged is null ? !field.IsCellLocked(point) && field.GetPieceAtCell(point) != PieceType.Wall : field.Fits(dragged, point);
    }
}
