namespace TavinWendle;

/// <summary>What lies under and over the pieces: marks on the ground and fog.</summary>
internal sealed class CellMarks(GameBoardRenderer board)
{
    private const float DepthOfFilledCell = -1.5f;
    private const float DepthOfModifier = -8.5f;

    private readonly Dictionary<CellModifierType, SceneObject?> m_cellModifierPrefabs = [];
    private readonly Dictionary<CellPoint, CellGreen> m_filledCells = [];
    private readonly Dictionary<CellPoint, List<CellModifier>> m_modifiers = [];

    private SceneObject? m_filledCell;

    private SceneObject FilledCell => m_filledCell ??= GameBoardRenderer.Template("GameBoard/CellGreen");

    public void AddFilledCell(CellPoint point, bool animated)
    {
        if (m_filledCells.ContainsKey(point))
        {
            return;
        }
        SceneObject made = board.InstantiatePrefabOnTheField(FilledCell, point.x, point.y, board.GetZOrderForCell(point) + DepthOfFilledCell);
        CellGreen mark = made.GetComponent<CellGreen>()!;
        made.LocalPosition += new Vector3(mark.Offset, 0);
        m_filledCells.Add(point, mark);
        made.Active = !IsUnderFog(point);
        if (animated)
        {
            mark.ToggleVisibility(false, animated: false);
        }
        mark.ToggleVisibility(true, animated);
    }

    public void RemoveFilledCell(CellPoint point, bool animated)
    {
        if (m_filledCells.Remove(point, out CellGreen? mark))
        {
            mark.ToggleVisibility(false, animated, () =>
            {
                if (mark.Exists())
                {
                    mark.FastDestroy();
                }
            });
        }
    }

    public SceneObject AddModifierToBoard(CellModifierType modifier, CellPoint point)
    {
        Vector3 position = new(board.GetCellPositionInUnits(point), board.GetZOrderForCell(point) + DepthOfModifier);
        SceneObject made = Pool.Of(PrefabOf(modifier)!).Take(board.Host, position);
        made.Name = $"{modifier}{point}";
        CellModifier view = made.GetComponent<CellModifier>()!;
        ModifiersOf(point).Add(view);
        (view as FogCellModifier)?.Shape(point);
        CoverWithFog(point);
        return made;
    }

    public CellModifier? RemoveModifierFromBoard(CellModifierType modifier, CellPoint point, bool destroy)
    {
        if (GetModifierAtByType(point, modifier) is not { } view)
        {
            return null;
        }
        m_modifiers[point].Remove(view);
        CoverWithFog(point);
        if (destroy)
        {
            Pool.GiveBack(view.Host);
            return null;
        }
        return view;
    }

    public CellModifier? MoveModifierByMatrix(CellModifierType modifier, CellPoint source, CellPoint target)
    {
        CellModifier? view = RemoveModifierFromBoard(modifier, source, destroy: false);
        if (view is not null)
        {
            ModifiersOf(target).Add(view);
        }
        return view;
    }

    public void DestroyGameBoardElement(SceneObject element)
    {
        if (element.GetComponent<CellModifier>() is not null)
        {
            Pool.GiveBack(element);
        }
    }

    public List<CellModifier> GetModifiersAt(CellPoint point) => m_modifiers.GetValueOrDefault(point) ?? [];

    public CellModifier? GetModifierAtByType(CellPoint point, CellModifierType type) =>
        m_modifiers.GetValueOrDefault(point)?.Find(view => view.CurrentType == type);

    public bool IsUnderFog(CellPoint point) => GetModifierAtByType(point, CellModifierType.FogOfWar) is not null;

    /// <summary>Nothing of what stands under fog may look out of it.</summary>
    private void CoverWithFog(CellPoint point)
    {
        bool isSeen = !IsUnderFog(point);
        board.GetPieceAt(point)?.Host.Active = isSeen;
        m_filledCells.GetValueOrDefault(point)?.Host.Active = isSeen;
        for (int x = point.x - 1; x <= point.x; x++)
        {
            for (int y = point.y; y <= point.y + 1; y++)
            {
                (GetModifierAtByType(new CellPoint(x, y), CellModifierType.FogOfWar) as FogCellModifier)?.Join(
                    IsUnderFog(new CellPoint(x + 1, y)), IsUnderFog(new CellPoint(x, y - 1)), IsUnderFog(new CellPoint(x + 1, y - 1)));
            }
        }
    }

    private List<CellModifier> ModifiersOf(CellPoint point)
    {
        if (!m_modifiers.TryGetValue(point, out List<CellModifier>? views))
        {
            m_modifiers.Add(point, views = []);
        }
        return views;
    }

    private SceneObject? PrefabOf(CellModifierType modifier)
    {
        if (!m_cellModifierPrefabs.TryGetValue(modifier, out SceneObject? template))
        {
            template = modifier == CellModifierType.FogOfWar ? GameBoardRenderer.Template("Modifiers/Cloud") : null;
            m_cellModifierPrefabs.Add(modifier, template);
        }
        return template;
    }
}
