namespace TavinWendle;

// What lies under and over the pieces: marks on the ground and fog.
public partial class GameBoardRenderer
{
    private readonly Dictionary<CellPoint, CellGreen> m_filledCells = [];
    private readonly Dictionary<CellPoint, List<CellModifier>> m_modifiers = [];

    public void AddFilledCell(CellPoint point, bool animated)
    {
        if (m_filledCells.ContainsKey(point))
        {
            return;
        }
        SceneObject made = InstantiatePrefabOnTheField(FilledCell, point.x, point.y, GetZOrderForCell(point) + DepthOfFilledCell);
        CellGreen mark = made.GetComponent<CellGreen>()!;
        made.LocalPosition += new Vector3(mark.Offset, 0);
        m_filledCells.Add(point, mark);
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

    public virtual SceneObject AddModifierToBoard(CellModifierType modifier, CellPoint point)
    {
        Vector3 position = new(GetCellPositionInUnits(point), GetZOrderForCell(point) + DepthOfModifier);
        SceneObject made = Pool.Of(PrefabOf(modifier)!).Take(Host, position);
        made.Name = $"{modifier}{point}";
        ModifiersOf(point).Add(made.GetComponent<CellModifier>()!);
        return made;
    }

    /// <summary>Answers the view, unless it is destroyed.</summary>
    public virtual CellModifier? RemoveModifierFromBoard(CellModifierType modifier, CellPoint point, bool destroy)
    {
        if (GetModifierAtByType(point, modifier) is not { } view)
        {
            return null;
        }
        m_modifiers[point].Remove(view);
        if (destroy)
        {
            Pool.GiveBack(view.Host);
            return null;
        }
        return view;
    }

    public virtual CellModifier? MoveModifierByMatrix(CellModifierType modifier, CellPoint source, CellPoint target)
    {
        CellModifier? view = RemoveModifierFromBoard(modifier, source, destroy: false);
        if (view is not null)
        {
            ModifiersOf(target).Add(view);
        }
        return view;
    }

    public virtual void DestroyGameBoardElement(SceneObject element)
    {
        if (element.GetComponent<CellModifier>() is not null)
        {
            Pool.GiveBack(element);
        }
    }

    public virtual List<CellModifier> GetModifiersAt(CellPoint point) => m_modifiers.GetValueOrDefault(point) ?? [];

    public virtual CellModifier? GetModifierAtByType(CellPoint point, CellModifierType type) =>
        m_modifiers.GetValueOrDefault(point)?.Find(view => view.CurrentType == type);

    private List<CellModifier> ModifiersOf(CellPoint point)
    {
        if (!m_modifiers.TryGetValue(point, out List<CellModifier>? views))
        {
            m_modifiers.Add(point, views = []);
        }
        return views;
    }
}
